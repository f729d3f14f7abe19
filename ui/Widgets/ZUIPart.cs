/*
 * Gives subclasses a cached component search, Look, and one way to show or hide a canvas group,
 * Show.
 */
namespace Orvex.ZUi;

/// <summary>Finds the components beside it once and remembers which are missing.</summary>
public abstract class ZUIPart : VeltBehaviour
{
    private protected byte componentFlag_;
    CanvasGroup? canvasGroup_;
    VeltEngine.UI.LayoutElement? layoutElement_;

    /// <summary>Null when the object has none.</summary>
    public VeltEngine.UI.LayoutElement? LayoutElement => Look(ref layoutElement_, ZUiRoot.LAYOUT_ELEMENT);

    private protected ref CanvasGroup? FoundGroup => ref canvasGroup_;

    private protected T? Look<T>(ref T? found, byte kind, bool isAdded = false) where T : Component
    {
        if (found)
            return found;
        found = null;
        // The bit is set by the first search, found or not, so a later call with isAdded adds
        // nothing until a subclass sets componentFlag_ back to 0.
        if ((componentFlag_ & kind) != 0)
            return null;
        componentFlag_ |= kind;
        return found = GetComponent<T>() ?? (isAdded ? Scenode.AddComponent<T>() : null);
    }

    private protected static void Show(CanvasGroup group, bool visible, bool interactable)
    {
        group.Alpha = visible ? 1 : 0;
        group.Interactable = visible && interactable;
        group.BlocksRaycasts = visible;
    }
}
