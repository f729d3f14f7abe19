/*
 * Gives interface components hooks for changes of size, canvas group, canvas hierarchy and
 * animated fields. Tell turns a UIEvent into the matching hook on one component, and TellBelow
 * does so for an active object and its active descendants, parents first. Switching a component on
 * or off touches the canvas tree.
 */
namespace VeltEngine.EventSystems;

/// <summary>
/// Each value needs a case in Tell; one without would be passed over silently.
/// </summary>
internal enum UIEvent { Dimensions, CanvasGroup, CanvasHierarchy, AnimatedProperties }

/// <summary>Base of all parts of the interface.</summary>
[NeedsRect]
public abstract class UIBehaviour : VeltBehaviour
{
    protected virtual void OnRectTransformDimensionsChange() { }
    protected virtual void OnCanvasGroupChanged() { }
    protected virtual void OnCanvasHierarchyChanged() { }
    /// <summary>An animator wrote one of the stored fields.</summary>
    protected internal virtual void OnDidApplyAnimationProperties() { }

    public virtual bool IsActive() => IsActiveAndEnabled;
    /// <summary>
    /// The reference outlives the object, so the conversion to bool is asked and not null.
    /// </summary>
    public bool IsDestroyed() => !this;

    internal void Tell(UIEvent what)
    {
        // A hook that throws is logged, so TellBelow still reaches the remaining components.
        try
        {
            switch (what)
            {
                case UIEvent.Dimensions: OnRectTransformDimensionsChange(); break;
                case UIEvent.CanvasGroup: OnCanvasGroupChanged(); break;
                case UIEvent.CanvasHierarchy: OnCanvasHierarchyChanged(); break;
                case UIEvent.AnimatedProperties: OnDidApplyAnimationProperties(); break;
            }
        }
        catch (Exception e)
        {
            EngineConsole.LogException(e, this);
        }
    }

    /// <summary>Tells all parts of the interface on and below an active object.</summary>
    internal static void TellBelow(Scenode node, UIEvent what)
    {
        // An inactive object ends the walk for everything below it.
        if (!node.ActiveInHierarchy)
            return;
        var components = node.Components;
        for (var i = 1; i < components.Length; i++)
            (components[i] as UIBehaviour)?.Tell(what);
        for (var i = 0; i < node.Transform.ChildCount; i++)
            TellBelow(node.Transform.GetChild(i).Scenode, what);
    }

    /// <summary>
    /// Overrides have to call the base, as DropdownBase does, or the canvas tree is not touched.
    /// </summary>
    private protected override void Switched(bool on) => UI.CanvasTree.Touch(Transform);
}
