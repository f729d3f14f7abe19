namespace Orvex.ZInput;

/// <summary>Actions of the device library itself: what gamepads do to the pointer.</summary>
public static class InputixActionsConst
{
    public const int MouseX = 68, MouseY = 69, MouseLeftButton = 70, MouseWheel = 72, MouseMiddleButton = 73;
}
