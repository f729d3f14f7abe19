/*
 * Drives screens with nothing but gamepad events: choosing in a list with the cross, and clicking
 * with a pointer that the stick moves. The constructor plugs in a pad and waits until the game
 * takes it for the current device, which the tests rely on. Hold and IsOver only push events into
 * the input queue; the stage has to run frames before they show, which Press and Until see to.
 * Results are read back through scripts.
 */
using Client.Tests;
using Engine.Tests;
using Orvex.ZInput;
using Orvex.ZUi;
using VeltEngine;
using static Play.Tests.Scripts;

namespace Play.Tests.Pads;

/// <summary>Screens for who has nothing but a gamepad in his hands.</summary>
[Collection(nameof(RunningGame))]
public sealed class PadScreenTests : IDisposable
{
    const int Pad = 9, RightStickX = 2, LowerButton = 4, CrossRight = 20, CrossLeft = 22;

    readonly Stage stage = new Stage(withServer: true).Player();

    public PadScreenTests()
    {
        // Keys count only with a HUD.
        Run("Z.UIMgr:Open('character')");
        Input.Push(new(InputKind.PadAdded, Pad, 0, 0, 0, "Xbox pad"));
        stage.Until(() =>
        {
            // The button changes with every frame, so that fresh presses keep coming until the pad
            // is connected and has become the current device.
            Hold(5, Time.FrameCount % 2 == 0);
            return ZJoystickManager.Instance.IsConnected && ZInputManager.Instance.InputDeviceWatcher.InputDeviceType == EInputDeviceType.Joystick;
        });
        Hold(5, false);
    }

    public void Dispose()
    {
        Input.Push(new(InputKind.PadRemoved, Pad, 0, 0, 0));
        Run("Z.UIMgr:CloseAll()");
        // A test here rebinds the dash, and the bindings belong to the whole game.
        ZInputManager.Instance.ResetMapsAndSave();
        stage.Dispose();
    }

    [Fact]
    public void The_cross_chooses_a_mount_and_opens_nothing_meanwhile()
    {
        Open("mounts");
        // The expected values are the place after each press: right to 2, right to 3, and left
        // back to 2.
        foreach (var (side, chosen) in new[] { (CrossRight, 2), (CrossRight, 3), (CrossLeft, 2) })
        {
            Press(side);
            Assert.Equal((chosen, false), (Eval<int>("return Z.UIMgr.open.mounts.chosen"), Eval<bool>("return (Z.UIMgr.open.bag or Z.UIMgr.open.quick_choice) ~= nil")));
        }
    }

    [Fact]
    public void The_button_that_clicks_can_be_given_to_what_the_pointer_rests_on()
    {
        Open("settings");
        Run("Z.UIMgr.open.settings.ui.tags_page:SetTags(5)");
        ZButton? button = null;
        stage.Until(() => (button = Eval<ZButton>("for _, cell in pairs(Z.UIMgr.open.settings.rows.cells) do if cell.item and cell.item.name == 'KeysDash' then return cell.button end end")) != null);
        // Each call steers anew from where the pointer is now, so repeating it closes in on the
        // button.
        stage.Until(() => IsOver(UiDriver.MiddleOf(button!)));
        // The first press clicks and starts the wait for a button, the second is taken as that
        // button and ends the wait, and the third must click again although the button now belongs
        // to the dash.
        foreach (var isWaiting in new[] { true, false, true })
        {
            Press(LowerButton);
            Assert.Equal(isWaiting, Eval<bool>("return require('settings.keys').isWaiting()"));
        }
        Assert.Equal((int)GamepadElement.ActionBottomRow1, ZInputManager.Instance.GetInputBindingList(InputControlSchemeIds.Play, InputActionIds.Dash).Single(way => way.GamePadElements.Count > 0).GamePadElements[0].ElementId);
    }

    /// <summary>Pushes the stick until it is.</summary>
    static bool IsOver(Vector2 place)
    {
        const float near = 10, soon = 40;
        // The stick is pushed in proportion to the distance on each axis: 20 away gives 0.5, and
        // 40 or more gives full tilt. Within 10 both axes get 0, so the pointer has been told to
        // rest when this returns true.
        var way = place - ZMouseManager.Instance.PlayerMousePointer.mousePosition;
        for (var axis = 0; axis < 2; axis++)
            Input.Push(new(InputKind.PadAxis, Pad, RightStickX + axis, way.Length < near ? 0 : Math.Clamp((axis == 0 ? way.X : way.Y) / soon, -1, 1), 0));
        return way.Length < near;
    }

    void Open(string view)
    {
        Run($"Z.UIMgr:Open('{view}')");
        stage.Until(() => Eval<bool>($"return Z.UIMgr.open.{view}.isReady == true"));
        stage.Frames(2);
    }

    void Press(int button)
    {
        Hold(button, true);
        // Frames pass after both the press and the release, so that the game can see each of them
        // and the next press counts as a new one.
        stage.Frames(3);
        Hold(button, false);
        stage.Frames(3);
    }

    static void Hold(int button, bool isDown) => Input.Push(new(InputKind.PadButton, Pad, button, isDown ? 1 : 0, 0));
}
