namespace VeltEngine.EventSystems;

/// <summary>Where the event system gets its pointer from. The client puts its own in the place of this one.</summary>
public class PointerInput : UIBehaviour
{
    public virtual bool GetMouseButtonDown(int b) => Input.GetMouseButtonDown(b);
    public virtual bool GetMouseButtonUp(int b) => Input.GetMouseButtonUp(b);
    public virtual bool GetMouseButton(int b) => Input.GetMouseButton(b);
    public virtual Vector2 mousePosition => Input.MousePosition;
    public virtual Vector2 mouseScrollDelta => Input.ScrollDelta;
}
