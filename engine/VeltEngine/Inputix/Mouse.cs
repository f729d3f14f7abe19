using VeltEngine;

namespace Inputix;

/// <summary>Elements are the way to the right (0) and up (1), the wheel (2), the buttons (3 to 9), and the wheel to the side (10). The system makes a mouse of each finger, which this one is not.</summary>
public sealed class Mouse() : Controller(new(0, ControllerKind.Mouse, default, "Mouse", default))
{
    const int FirstButton = 3, ButtonCount = 7;

    public Vector2 ScreenPosition => Input.MousePosition;
    public Vector2 ScreenPositionDelta => Input.MouseDelta;

    /// <summary>Pixels or notches of this frame.</summary>
    public float GetAxis(int element) => element switch
    {
        _ when IsFinger => 0,
        0 => Input.MouseDelta.X,
        1 => Input.MouseDelta.Y,
        2 => Input.ScrollDelta.Y,
        10 => Input.ScrollDelta.X,
        _ => 0,
    };

    public bool GetButton(int element) => IsButton(element) && Input.GetMouseButton(element - FirstButton);
    public bool GetButtonDown(int element) => IsButton(element) && Input.GetMouseButtonDown(element - FirstButton);
    public bool GetButtonUp(int element) => IsButton(element) && Input.GetMouseButtonUp(element - FirstButton);

    public override bool AnyButton() => !IsFinger && Input.IsAnyHeld(KeyCode.Mouse0, KeyCode.Mouse0 + ButtonCount - 1);

    static bool IsFinger => Input.TouchCount > 0;

    static bool IsButton(int element) => !IsFinger && element is >= FirstButton and < FirstButton + ButtonCount;
}
