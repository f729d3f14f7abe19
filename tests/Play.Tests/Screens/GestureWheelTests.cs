/*
 * Tests how the gesture wheel chooses with the mouse and with a gamepad's stick. Both tests put
 * the pointer on the same gesture, close the wheel and open it again. With the mouse the gesture
 * is chosen at once; with a gamepad only the stick may choose it.
 */
using Orvex.ZInput;
using VeltEngine;
using static Play.Tests.Scripts;

namespace Play.Tests.Screens;

[Collection(nameof(RunningGame))]
public sealed class GestureWheelTests : IDisposable
{
    const int Pad = 9, RightStickX = 2, Dance = 4;

    readonly Stage stage = new Stage(withServer: true).Player();

    /// <summary>
    /// Gives 0 while the wheel is closed, not ready or without a choice, so 0 stands for nothing
    /// chosen.
    /// </summary>
    static int Chosen => Eval<int>("local wheel = Z.UIMgr.open.gestures return wheel and wheel.isReady and wheel.chosen or 0");

    public void Dispose()
    {
        // Takes the gamepad away again, or it would stay plugged in for later tests in the same
        // game.
        Input.Push(new(InputKind.PadRemoved, Pad, 0, 0, 0));
        Run("Z.UIMgr:Close('gestures')");
        stage.Dispose();
    }

    [Fact]
    public void It_may_open_under_the_pointer()
    {
        Open();
        Input.Push(new(InputKind.KeyDown, 0, (int)KeyCode.F9, 0, 0));
        Input.Push(new(InputKind.KeyUp, 0, (int)KeyCode.F9, 0, 0));
        PointAtDance();
        stage.Until(() => Chosen == Dance);
        Run("Z.UIMgr:Close('gestures')");
        Open();
        // The pointer hasn't moved since the wheel was closed, so the choice comes from where it
        // rests.
        stage.Until(() => Chosen == Dance);
    }

    /// <summary>A mouse that rests chooses nothing for who plays with a gamepad, and hinders no stick.</summary>
    [Fact]
    public void A_stick_chooses_what_the_mouse_rests_on()
    {
        Open();
        PointAtDance();
        Run("Z.UIMgr:Close('gestures')");
        Input.Push(new(InputKind.PadAdded, Pad, 0, 0, 0, "Xbox pad"));
        stage.Until(() =>
        {
            // The frame number's parity presses and releases the button in turn, until the input
            // counts as coming from a gamepad.
            Input.Push(new(InputKind.PadButton, Pad, 5, Time.FrameCount % 2, 0));
            return ZInputManager.Instance.InputDeviceWatcher.InputDeviceType == EInputDeviceType.Joystick;
        });
        Open();
        // Five frames give the resting mouse time to choose, which it must not do.
        for (var i = 0; i < 5; i++)
            EngineHost.Step(0.02f);
        Assert.Equal(0, Chosen);
        Input.Push(new(InputKind.PadAxis, Pad, RightStickX, 1, 0));
        stage.Until(() => Chosen == Dance);
    }

    void Open()
    {
        Run("Z.UIMgr:Open('gestures')");
        stage.Until(() => Eval<bool>("return Z.UIMgr.open.gestures.isReady == true"));
        EngineHost.Step(0.02f);
    }

    static void PointAtDance()
    {
        // 150 pixels to the right of the middle, the same direction in which the stick is pushed.
        Input.Push(new(InputKind.MouseMove, 0, 0, Screen.Width / 2f + 150, Screen.Height / 2f));
        EngineHost.Step(0.02f);
    }
}
