using VeltEngine;

namespace Inputix;

/// <summary>A gamepad. It leaves the list of devices in the frame in which it is gone.</summary>
public sealed class Joystick(ControllerIdentifier identifier) : Controller(identifier)
{
    bool isGone;

    public GamepadTemplate Gamepad { get; } = new();
    public CalibrationMap Calibration { get; } = new();
    public override bool IsConnected => !isGone;
    public bool SupportsVibration => Gamepads.CanRumble(Id);

    /// <summary>Both motors run for the longer of the two times.</summary>
    public void SetVibration(float left, float right, float leftSec, float rightSec) => Gamepads.Rumble(Id, left, right, Math.Max(leftSec, rightSec));

    public void StopVibration() => Gamepads.Rumble(Id, 0, 0, 0);

    public override bool AnyButton() => Gamepad.AnyButton();

    internal void Move(int element, float value) => Gamepad.Move(element, Calibration.Apply(element, value));

    internal void Disconnect()
    {
        isGone = true;
        Gamepad.Rest();
    }
}
