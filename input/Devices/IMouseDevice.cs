namespace Orvex.ZInput;

public interface IMouseDevice : IInputDevice
{
    Vector2 GetMousePosition();
    Vector2 GetMouseScreenPosDelta();

    /// <summary>To the side, and up.</summary>
    Vector2 GetScrollWheel();
}
