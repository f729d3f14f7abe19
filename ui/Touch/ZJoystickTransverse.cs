/*
 * Steers sideways: Follow turns the finger's offset into the MoveX axis and moves the handle
 * along, and ResetJoystick clears the input and centres the handle.
 */
using Orvex.ZInput;

namespace Orvex.ZUi;

/// <summary>A stick that goes to the left and to the right alone.</summary>
public sealed class ZJoystickTransverse : MovementStick
{
    [SerializeField] RectTransform? outHandle_;
    [SerializeField] CanvasGroup? innerHandleCanvasGroup_;

    public string DefaultName => "ZJoystickTransverse";
    public string ShortName => "JoyTransverse";

    public override void ResetJoystick()
    {
        base.ResetJoystick();
        if (PlayerInputController.IsCreated)
            PlayerInputController.Instance.ResetInput();
        innerHandleCanvasGroup_.Show(false);
        Point(outHandle_, default, 0);
    }

    private protected override void Follow(Vector2 offset)
    {
        // Only the direction counts, not the distance: an offset of (30, 40) has the direction
        // (0.6, 0.8) and gives 0.6.
        var aside = StickFrame.Direction(offset).X;
        Point(outHandle_, new(aside, 0), handleRange_.Y);
        Set(CustomPadElement.MoveX, aside);
    }
}
