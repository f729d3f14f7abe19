/*
 * Base for UI components, with empty change hooks that subclasses override only as needed.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine.EventSystems;

public abstract class UIBehaviour : VeltBehaviour
{
    protected virtual void OnRectTransformDimensionsChange() { }
    protected virtual void OnCanvasGroupChanged() { }
    protected virtual void OnCanvasHierarchyChanged() { }
    /// <summary>
    /// Also callable from within this assembly, unlike the protected hooks above it.
    /// </summary>
    protected internal virtual void OnDidApplyAnimationProperties() { }
    public virtual bool IsActive() => throw null!;
    public bool IsDestroyed() => throw null!;
}
