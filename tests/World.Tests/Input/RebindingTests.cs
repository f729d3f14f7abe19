/*
 * Checks that keys can be bound anew and that bindings come through saving, loading, conflicts and
 * damage. Listen starts the wait for a key, a frame is stepped, and a Tap then supplies it; the
 * callbacks count in bound and stopped or add to conflicts. After a conflict the wait stays open
 * until HandelConflict settles it. OnCharEnter loads the saved bindings again, as when the
 * character comes back.
 */
using Orvex.Utility;
using Orvex.ZInput;
using VeltEngine;
using static Orvex.ZGame.EEventLocalType;

namespace World.Tests.Inputs;

public sealed class RebindingTests : IDisposable
{
    const int Play = InputControlSchemeIds.Play;

    readonly Desk desk = new();
    readonly List<ConflictInfo> conflicts = [];
    int bound, stopped;

    public void Dispose() => desk.Dispose();

    /// <summary>
    /// Waits for a key for group 0 of the action in the Play scheme. The assertion covers the start
    /// of the wait alone; how it ends shows later in the counters.
    /// </summary>
    void Listen(int action, int binding = 0) =>
        Assert.True(Desk.Manager.StartListening(Play, action, 0, binding, null, conflicts.Add, () => bound++, () => stopped++, false));

    /// <summary>
    /// A frame follows each change, so that press and release are told separately.
    /// </summary>
    void Tap(KeyCode key)
    {
        Desk.Key(key, true);
        desk.Frame();
        Desk.Key(key, false);
        desk.Frame();
    }

    [Fact]
    public void New_key_holds_also_after_the_character_comes_back()
    {
        // What starts it is no new key yet.
        Desk.Key(KeyCode.Return, true);
        // Steps the engine alone, so Return is already down when listening starts; the manager's
        // update after it must not take Return as the new key.
        EngineHost.Step(0.02f);
        Listen(InputActionIds.Jump);
        Desk.Manager.Update(0.02f);
        Assert.Equal(0, bound);
        desk.Frame();
        Tap(KeyCode.K);
        // A successful binding also ends the wait, so both counters go up.
        Assert.Equal((1, 1), (bound, stopped));
        Desk.Manager.OnCharEnter();
        desk.Heard.Clear();
        Tap(KeyCode.Space);
        Assert.Empty(desk.HeardOf(InputJump));
        Tap(KeyCode.K);
        Assert.Equal([true, false], desk.HeardOf(InputJump));
    }

    /// <summary>The client has learnt something since the bindings were saved.</summary>
    [Fact]
    public void New_actions_have_their_keys_and_changed_ones_stay()
    {
        Listen(InputActionIds.Jump);
        desk.Frame();
        Tap(KeyCode.K);
        var config = Desk.Manager.InputConfigService;
        // Makes the saved data look as if Dash did not exist yet: it goes from the bindings of
        // each scheme and from the definitions.
        foreach (var scheme in config.ConfigData!.ControlSchemes!)
            scheme.ActionBindings!.RemoveAll(action => action.ActionId == InputActionIds.Dash);
        config.ConfigData.ActionDefines!.RemoveAll(action => action.ActionId == InputActionIds.Dash);
        config.Save();
        Desk.Manager.OnCharEnter();
        desk.Heard.Clear();
        Tap(KeyCode.K);
        Tap(KeyCode.LeftShift);
        // Jump keeps K, while Dash is back on LeftShift, its default.
        Assert.Equal([(InputJump, true), (InputJump, false), (InputDash, true), (InputDash, false)], desk.Heard);
    }

    [Fact]
    public void What_counts_beside_screens_for_the_first_time_has_the_key_that_the_player_chose()
    {
        var usual = Keys(InputActionIds.NavigateInteraction);
        Listen(InputActionIds.TakePhoto);
        desk.Frame();
        Tap(KeyCode.K);
        var config = Desk.Manager.InputConfigService;
        // Listen bound K in the Play scheme, and both actions now go from the UI scheme alone, so
        // loading has to fill them in there. TakePhoto takes over K from play, while
        // NavigateInteraction gets its usual keys.
        config.ConfigData!.ControlSchemes!.Find(scheme => scheme.Id == InputControlSchemeIds.UI)!.ActionBindings!
            .RemoveAll(action => action.ActionId is InputActionIds.TakePhoto or InputActionIds.NavigateInteraction);
        config.Save();
        Desk.Manager.OnCharEnter();
        Assert.Equal([(int)KeyCode.K], Keys(InputActionIds.TakePhoto));
        // In play, arrows run.
        Assert.Contains((int)KeyCode.UpArrow, usual);
        Assert.Equal(usual, Keys(InputActionIds.NavigateInteraction));

        static int[] Keys(int action) => [.. Desk.Manager.GetInputBindingList(InputControlSchemeIds.UI, action).SelectMany(bound => bound.KeyBoardElements).Select(key => key.ElementId)];
    }

    [Fact]
    public void Damaged_bindings_give_way_to_the_usual_ones_and_all_hear_of_it_once()
    {
        LocalUserDataManager.SetBytes(LocalUserDataManager.LocalUserDataType.Character, "QJXInputConfigData", [1, 2, 3]);
        var heard = new List<InputConfigChangeType>();
        Desk.Manager.InputConfigService.ConfigChanged += heard.Add;
        Desk.Manager.OnCharEnter();
        // This heard.Add is a new delegate, but delegates with the same target and method are
        // equal, so the earlier one is removed.
        Desk.Manager.InputConfigService.ConfigChanged -= heard.Add;
        Assert.Equal([InputConfigChangeType.AllReset], heard);
        Tap(KeyCode.Space);
        Assert.Equal([true, false], desk.HeardOf(InputJump));
    }

    /// <summary>Every binding of the keyboard can become another key.</summary>
    [Fact]
    public void All_keys_can_be_bound_anew()
    {
        // 22 keys and 11 more make the 33 that the last assertion allows; for one binding beyond
        // that the queue would be empty and Dequeue would throw.
        var free = new Queue<KeyCode>([.. InputBindableElements.KeyBoardElements[36..58], .. InputBindableElements.KeyBoardElements[^11..]]);
        // Copied first, since the bindings change during the loop.
        foreach (var action in Desk.Manager.InputConfigService.GetInputActionIdsByScheme(Play).ToArray())
            foreach (var context in Desk.Manager.GetInputBindingList(Play, action))
                foreach (var single in context.KeyBoardElements.Where(single => single.DeviceType == EInputDeviceType.Keyboard))
                {
                    Assert.True(Desk.Manager.StartListening(Play, action, context.GroupIndex, single.BindingIndex, null, null, () => bound++, null, false));
                    desk.Frame();
                    var key = free.Dequeue();
                    Tap(key);
                    Assert.Contains(Desk.Manager.GetInputBindingList(Play, action).SelectMany(other => other.KeyBoardElements), other => other.ElementId == (int)key);
                }
        Assert.InRange(bound, 20, 33);
    }

    [Fact]
    public void A_key_with_something_to_do_changes_places_if_the_player_wants_it()
    {
        Listen(InputActionIds.Jump);
        desk.Frame();
        Tap(KeyCode.LeftShift);
        Assert.Equal(InputActionIds.Dash, Assert.Single(Assert.Single(conflicts).ConflictingInfos).ActionId);
        Assert.Equal(0, stopped);
        Desk.Manager.HandelConflict(conflicts[0], isSwap: true);
        Assert.Equal((1, 1), (bound, stopped));
        desk.Heard.Clear();
        // After the swap LeftShift jumps and Space dashes; the reset further down gives Space back
        // to Jump.
        Tap(KeyCode.LeftShift);
        Tap(KeyCode.Space);
        Assert.Equal([(InputJump, true), (InputJump, false), (InputDash, true), (InputDash, false)], desk.Heard);
        Desk.Manager.ResetMapsAndSave();
        desk.Heard.Clear();
        Tap(KeyCode.Space);
        Assert.Equal([(InputJump, true), (InputJump, false)], desk.Heard);
    }

    /// <summary>A button reads no stick, but a notch of the wheel.</summary>
    [Fact]
    public void Only_what_can_press_is_offered_to_buttons()
    {
        Listen(InputActionIds.Jump, 1);
        desk.Frame();
        // Neither a full stick nor the shoulder button is taken, so bound stays 0 until Escape
        // ends the wait without a binding.
        Desk.PadAxis(0, 1);
        desk.Frame();
        Desk.PadButton(10, true);   // a modifier
        desk.Frame();
        Assert.Equal(0, bound);
        Tap(KeyCode.Escape);
        Assert.Equal((0, 1), (bound, stopped));

        Listen(InputActionIds.Jump);
        desk.Frame();
        Desk.Push(new(InputKind.Wheel, 0, 0, 0, 1));
        desk.Frame();
        // The wheel zooms already.
        Desk.Manager.HandelConflict(Assert.Single(conflicts), isSwap: true);
        desk.Pass(0.1f);
        desk.Heard.Clear();
        // A notch has no release event of its own, yet the jump that it starts must also end.
        Desk.Push(new(InputKind.Wheel, 0, 0, 0, 1));
        desk.Pass(0.1f);
        Assert.Equal([true, false], desk.HeardOf(InputJump));
    }
}
