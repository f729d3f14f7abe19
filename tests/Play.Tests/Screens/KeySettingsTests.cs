/*
 * Drives the key settings through their Lua rows inside the running game and reads the outcome
 * from the C# input manager. The first test clicks a row, feeds key events until the row stops
 * waiting, then compares the keyboard keys of one scheme and action with an expected list. The
 * second only asks which rows there are for gamepad or keyboard. Both share one game and its saved
 * bindings, so these are reset after a case.
 */
using Orvex.ZInput;
using VeltEngine;
using Schemes = Orvex.ZInput.InputControlSchemeIds;
using static Play.Tests.Scripts;

namespace Play.Tests.Screens;

[Collection(nameof(RunningGame))]
public sealed class KeySettingsTests(RunningGame game) : IDisposable
{
    /// <summary>
    /// xUnit makes and disposes one instance per line of data, so a key bound by one case can't
    /// reach the next.
    /// </summary>
    public void Dispose() => ZInputManager.Instance.ResetMapsAndSave();

    /// <summary>
    /// The expected keys stand in binding order. Confirm shows the swap: with Deal on K it has K
    /// and Space, with Jump on H it has F and H, so F is Deal's and Space is Jump's. Deal on Space
    /// then gives Space and F: the two changed places.
    /// </summary>
    [Theory]
    [InlineData("KeysDeal", KeyCode.K, Schemes.UI, InputActionIds.Confirm, KeyCode.K, KeyCode.Space)]
    [InlineData("KeysDeal", KeyCode.Space, Schemes.UI, InputActionIds.Confirm, KeyCode.Space, KeyCode.F)]
    [InlineData("KeysJump", KeyCode.H, Schemes.UI, InputActionIds.Confirm, KeyCode.F, KeyCode.H)]   // mounts come with Space now
    [InlineData("KeysForward", KeyCode.UpArrow, Schemes.TakePhotoCommon, InputActionIds.CameraMove, KeyCode.UpArrow, KeyCode.A, KeyCode.D, KeyCode.S)]
    [InlineData("KeysForward", KeyCode.UpArrow, Schemes.TakePhotoCommon, InputActionIds.CameraLensMove, KeyCode.W, KeyCode.LeftArrow, KeyCode.RightArrow, KeyCode.DownArrow)]
    [InlineData("KeysLetGo", KeyCode.Space, Schemes.Fishing, InputActionIds.CancelMulAct, KeyCode.Space)]
    [InlineData("KeysLetGo", KeyCode.Space, Schemes.Fishing, InputActionIds.FishingClick, KeyCode.X)]
    [InlineData("KeysFishing", KeyCode.X, Schemes.Play, InputActionIds.CancelMulAct, KeyCode.X)]   // only what play has is for everywhere
    [InlineData("KeysSettings", KeyCode.K, Schemes.Default, InputActionIds.ExitUI, KeyCode.Escape)]   // a letter would end what one types
    public void A_new_key_counts_wherever_the_action_had_the_old_one_and_means_nothing_else_there(string row, KeyCode pressed, int scheme, int action, params KeyCode[] keys)
    {
        Run($"for _, row in ipairs(require('settings.keys').rows) do if row.name == '{row}' then row.click() end end");
        game.Until(() =>
        {
            // Down on even frames and up on odd ones, so new presses keep coming until the row
            // takes one.
            Input.Push(new(Time.FrameCount % 2 == 0 ? InputKind.KeyDown : InputKind.KeyUp, 0, (int)pressed, 0, 0));
            return !Eval<bool>("return require('settings.keys').isWaiting()");
        });
        // The wait may end right after a key down; without this the key would stay held for what
        // follows.
        Input.Push(new(InputKind.KeyUp, 0, (int)pressed, 0, 0));
        Assert.Equal(keys, ZInputManager.Instance.GetInputBindingList(scheme, action).SelectMany(way => way.KeyBoardElements)
            .Where(key => key.DeviceType == EInputDeviceType.Keyboard).Select(key => (KeyCode)key.ElementId));
    }

    /// <summary>No key of the keyboard strikes, and the mouse button can't be chosen again.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Only_gamepads_may_strike_with_another_button(bool isOnPad) => Assert.Equal(isOnPad, Eval<bool>($"""
        for _, row in ipairs(require('settings.keys').of({(isOnPad ? "true" : "false")})) do
            if row.name == 'KeysAttack' then return true end
        end
        return false
        """));
}
