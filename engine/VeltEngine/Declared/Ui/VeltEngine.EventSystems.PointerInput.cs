/*
 * Overridable source of mouse buttons, position and scroll, which InputModule can hold as its
 * override.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine.EventSystems;

public class PointerInput : UIBehaviour
{
    /// <summary>
    /// The three button queries separate press, release and held state, with b choosing the button.
    /// </summary>
    public virtual bool GetMouseButtonDown(int b) => throw null!;
    public virtual bool GetMouseButtonUp(int b) => throw null!;
    public virtual bool GetMouseButton(int b) => throw null!;
    public virtual Vector2 mousePosition => throw null!;
    public virtual Vector2 mouseScrollDelta => throw null!;
}
