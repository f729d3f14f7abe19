/*
 * Checks what the player controller and the world are told when keys, sticks or mouse buttons are
 * held, tapped or interrupted. Tests push events through a Desk, let frames pass, then compare the
 * world events in Heard and the state of Desk.Player with what they expect. Hold presses the same
 * three things on either device, and Interrupt starts or ends a disturbance, so one test body
 * serves several cases. Where a test has a second half, Heard is cleared first so that earlier
 * presses do not count.
 */
using Data.Tests;
using Orvex;
using Orvex.Utility;
using Orvex.ZGame;
using Orvex.ZInput;
using VeltEngine;
using static Orvex.ZGame.EEventLocalType;

namespace World.Tests.Inputs;

public sealed class PlayerInputTests : IDisposable
{
    readonly Desk desk = new();

    public void Dispose() => desk.Dispose();

    public enum Hands { Keys, Pad }

    public enum Interruption { LostFocus, OpenScreen, NewScene, InputOff, LostPad }

    /// <summary>
    /// Forward, dash and jump at once, so that both devices give the same expected values. On the
    /// gamepad, dash is an axis that is read as a button.
    /// </summary>
    static void Hold(Hands hands, bool isDown)
    {
        if (hands == Hands.Keys)
        {
            Desk.Key(KeyCode.W, isDown);
            Desk.Key(KeyCode.LeftShift, isDown);
            Desk.Key(KeyCode.Space, isDown);
            return;
        }
        Desk.PadAxis(1, isDown ? 1 : 0);
        Desk.PadAxis(13, isDown ? 1 : 0);
        Desk.PadButton(4, isDown);
    }

    [Theory]
    [InlineData(Hands.Keys)]
    [InlineData(Hands.Pad)]
    public void Held_keys_are_told_once_and_let_go_once(Hands hands)
    {
        Hold(hands, true);
        desk.Pass(0.2f);
        Assert.Equal((new Vector2(0, 1), EMoveInputType.Run), (Desk.Player.InputDir, Desk.Player.MoveInputType));
        Assert.True(Desk.Player.IsPressingJump() && Desk.Player.IsPressingDash());
        Hold(hands, false);
        desk.Pass(0.2f);
        // Several frames pass with the keys held, yet the world hears of changes alone: one entry
        // for the start and one for the end.
        Assert.Equal([new Vector2(0, 1), Vector2.Zero], desk.HeardOf(InputMove));
        Assert.Equal([true, false], desk.HeardOf(InputJump));
        Assert.Equal([true, false], desk.HeardOf(InputDash));
    }

    [Theory]
    [InlineData(Hands.Keys)]
    [InlineData(Hands.Pad)]
    public void Two_presses_between_two_frames_are_two(Hands hands)
    {
        // All four changes are queued before a frame runs. Looking at the key's last state would
        // find it up and miss both presses.
        foreach (var isDown in (bool[])[true, false, true, false])
            if (hands == Hands.Keys)
                Desk.Key(KeyCode.Space, isDown);
            else
                Desk.PadButton(4, isDown);
        desk.Pass(0.2f);
        Assert.Equal([true, false, true, false], desk.HeardOf(InputJump));
    }

    [Theory]
    [InlineData(Hands.Keys, Interruption.LostFocus)]
    [InlineData(Hands.Keys, Interruption.OpenScreen)]
    [InlineData(Hands.Keys, Interruption.NewScene)]
    [InlineData(Hands.Keys, Interruption.InputOff)]
    [InlineData(Hands.Pad, Interruption.LostFocus)]
    [InlineData(Hands.Pad, Interruption.OpenScreen)]
    [InlineData(Hands.Pad, Interruption.LostPad)]
    public void Nothing_stays_pressed_when_the_player_is_interrupted(Hands hands, Interruption what)
    {
        Hold(hands, true);
        desk.Pass(0.1f);
        Interrupt(what, begins: true);
        desk.Pass(0.1f);
        Assert.Equal(Vector2.Zero, Desk.Player.InputDir);
        Assert.False(Desk.Player.IsPressingJump() || Desk.Player.IsPressingDash());
        // The keys are still held, so the release comes from the interruption, and it comes once.
        Assert.Equal([true, false], desk.HeardOf(InputJump));
        Assert.Equal([true, false], desk.HeardOf(InputDash));

        // The keys go up before the interruption ends, so nothing held is left over and the Hold
        // further down is a fresh press, which must count again.
        Hold(hands, false);
        desk.Pass(0.1f);
        Interrupt(what, begins: false);
        desk.Pass(0.6f);
        desk.Heard.Clear();
        Hold(hands, true);
        desk.Pass(0.1f);
        Assert.Equal(new Vector2(0, 1), Desk.Player.InputDir);
        Assert.Equal([true], desk.HeardOf(InputJump));
        Assert.Equal([true], desk.HeardOf(InputDash));
    }

    static void Interrupt(Interruption what, bool begins)
    {
        switch (what)
        {
            // Focus has a beginning here but no end: with begins false no case matches and nothing
            // is pushed.
            case Interruption.LostFocus when begins: Desk.Push(new(InputKind.FocusLost, 0, 0, 0, 0)); break;
            case Interruption.OpenScreen: ZMouseManager.Instance.SetMouseVisibleSource(EMouseLockSource.UI, begins); break;
            // The flag is turned round, here and for the input: the interruption begins when the
            // stage or the input goes off.
            case Interruption.NewScene: Desk.Player.OnStageChange(!begins); break;
            case Interruption.InputOff: Desk.Manager.EnableInput(!begins, EInputMgrEableSource.Loading); break;
            case Interruption.LostPad: Desk.Push(new(begins ? InputKind.PadRemoved : InputKind.PadAdded, Desk.Pad, 0, 0, 0, "Xbox pad")); break;
        }
    }

    /// <summary>A view may have opened meanwhile.</summary>
    [Fact]
    public void An_attack_ends_wherever_its_button_is_let_go()
    {
        Press(true);
        Assert.True(Desk.Player.IsAttackPress);
        // The screen opens with the button still down, so the release arrives while it is open and
        // must still end the attack.
        Interrupt(Interruption.OpenScreen, true);
        Press(false);
        Assert.False(Desk.Player.IsAttackPress);
        // A press made over an open screen starts no attack. It is let go before the screen
        // closes, so no held button is left for play.
        Press(true);
        Assert.False(Desk.Player.IsAttackPress);
        Press(false);
        Interrupt(Interruption.OpenScreen, false);

        void Press(bool isDown)
        {
            Desk.Push(new(isDown ? InputKind.MouseDown : InputKind.MouseUp, 0, 0, 0, 0));
            desk.Pass(0.1f);
        }
    }

    [Fact]
    public void A_filter_keeps_a_key_from_all_actions()
    {
        var space = new InputKey(EInputDeviceType.Keyboard, (int)KeyCode.Space);
        var filter = new Without(space);
        Desk.Manager.InputStateMachineService.AddInputFilter(filter);
        Desk.Key(KeyCode.Space, true);
        desk.Pass(0.1f);
        Assert.Empty(desk.HeardOf(InputJump));
        // The filter acts between the keys and the actions: polling still lists Space as pressed.
        Assert.Equal([space], Desk.Manager.InputPollingService.GetPressedKeys());

        Desk.Manager.InputStateMachineService.RemoveInputFilter(filter);
        Desk.Key(KeyCode.Space, false);
        desk.Pass(0.1f);
        Desk.Key(KeyCode.Space, true);
        desk.Pass(0.1f);
        // Contains, not an exact list: Space was still down when the filter went, so a jump may
        // have been told before the new press.
        Assert.Contains(true, desk.HeardOf(InputJump));
    }

    [Fact]
    public void A_key_that_is_taken_from_a_scheme_does_nothing_there()
    {
        var (keys, space) = (Desk.Manager.InputStateMachineService, (int)KeyCode.Space);
        Assert.NotNull(keys.GetInputKeyStateMachine(InputControlSchemeIds.Play, EInputDeviceType.Keyboard, space, 0));
        keys.UnregisterInputStateMachine(InputControlSchemeIds.Play, EInputDeviceType.Keyboard, space, 0);
        Assert.Null(keys.GetInputKeyStateMachine(InputControlSchemeIds.Play, EInputDeviceType.Keyboard, space, 0));
        Desk.Key(KeyCode.Space, true);
        desk.Pass(0.1f);
        Assert.Empty(desk.HeardOf(InputJump));
    }

    sealed class Without(InputKey key) : IInputFilter
    {
        public int Priority => 0;

        /// <summary>
        /// True withholds the key, so just the one given to the constructor is affected.
        /// </summary>
        public bool ShouldFilter(InputKey pressed, float currentTime) => pressed == key;
    }

    [Fact]
    public void A_device_that_fails_leaves_the_others_alone()
    {
        var broken = new BrokenPad();
        Desk.Manager.InputDeviceService.AddDevice(broken);
        Hold(Hands.Keys, true);
        desk.Pass(0.1f);
        // Taken out before the assertions, so that a failing one does not leave it in the shared
        // service.
        Desk.Manager.InputDeviceService.RemoveDevice(broken);
        Assert.Equal(new Vector2(0, 1), Desk.Player.InputDir);
        Assert.Equal([true], desk.HeardOf(InputJump));
    }

    /// <summary>
    /// Says that it is connected and enabled, so nothing rules it out beforehand, and then throws
    /// whenever a button or an axis is read.
    /// </summary>
    sealed class BrokenPad : IInputDevice
    {
        public int DeviceId => 9;
        public string DeviceName => "broken";
        public EInputDeviceType DeviceType => EInputDeviceType.Joystick;
        public bool IsConnected => true;
        public bool IsEnable => true;
        public void SetEnable(bool enable) { }
        public bool GetButtonDown(int elementId) => throw new IOException();
        public bool GetButtonUp(int elementId) => throw new IOException();
        public bool GetButton(int elementId) => throw new IOException();
        public float GetAxis(int elementId) => throw new IOException();
        public bool HasAnyInput() => false;
        public bool IsLastActiveController() => false;
    }

    [Fact]
    public void A_tap_within_a_slow_frame_counts()
    {
        Desk.Key(KeyCode.Space, true);
        Desk.Key(KeyCode.Space, false);
        // Both changes fall into one long frame; the second frame gives the release room to follow
        // the press.
        desk.Frame(0.3f);
        desk.Frame();
        Assert.Equal([true, false], desk.HeardOf(InputJump));
    }

    [Fact]
    public void Key_held_while_input_is_off_counts_once_it_is_back()
    {
        Desk.Manager.EnableInput(false, EInputMgrEableSource.Loading);
        Desk.Key(KeyCode.W, true);
        desk.Pass(0.1f);
        Assert.Equal(Vector2.Zero, Desk.Player.InputDir);
        // No new key event comes after this. W counts because it is still held when input returns.
        Desk.Manager.EnableInput(true, EInputMgrEableSource.Loading);
        desk.Frame();
        Assert.Equal(new Vector2(0, 1), Desk.Player.InputDir);
    }

    /// <summary>The mouse gives ways, a stick gives a speed.</summary>
    [Theory]
    [InlineData(30)]
    [InlineData(120)]
    public void View_turns_as_far_at_any_frame_rate(int rate)
    {
        Assert.True(ZMouseManager.Instance.IsMouseLock);
        Desk.PadAxis(2, 0.5f);
        for (var i = 0; i < rate; i++)
            desk.Frame(1f / rate);
        // The loop lasts one second at either rate, and 0.5 * 16 * 60 = 480: about 16 a frame at
        // 30 frames, 4 at 120.
        Assert.Equal(0.5f * 16 * 60, desk.HeardOf(InputRotation).Cast<Vector2>().Sum(way => way.X), 5f);
        Assert.NotEqual(Vector2.Zero, Desk.Player.InputRotateDir);
        Desk.PadAxis(2, 0);
        desk.Pass(0.1f);
        Assert.Equal(Vector2.Zero, Desk.Player.InputRotateDir);

        desk.Heard.Clear();
        for (var i = 0; i < rate; i++)
        {
            // The 1 in third place makes the values a way instead of a place. The steps are 20 at
            // 30 frames and 5 at 120; both add up to 600, so frame time must not enter into it.
            Desk.Push(new(InputKind.MouseMove, 0, 1, 600f / rate, 0));
            desk.Frame(1f / rate);
        }
        desk.Frame();
        Assert.Equal(600, desk.HeardOf(InputRotation).Cast<Vector2>().Sum(way => way.X), 1f);
    }

    /// <summary>A worn stick, and a touchpad on which two fingers lie.</summary>
    [Fact]
    public void What_hardly_moves_does_nothing()
    {
        for (var axis = 0; axis < 4; axis++)
            Desk.PadAxis(axis, 0.14f);
        for (var i = 0; i < 10; i++)
        {
            // Ten turns of 0.04 make 0.4; one by one they are too small, and they must not add up.
            Desk.Push(new(InputKind.Wheel, 0, 0, 0, -0.04f));
            desk.Frame();
        }
        Assert.Empty(desk.Heard);
        Assert.Equal(0, Desk.Manager.InputActionService.GetAction(InputActionIds.Zoom)!.GetAxis());
    }

    [Fact]
    public void Pointer_is_free_for_screens_and_while_its_key_is_held()
    {
        Desk.Key(KeyCode.LeftAlt, true);
        desk.Pass(0.1f);
        // LeftAlt frees the pointer and switches to UI mode, so the move that follows must not
        // turn the view.
        Assert.Equal((false, EInputMode.UI), (ZMouseManager.Instance.IsMouseLock, ZInputMapModeMgr.Instance.InputMode));
        Desk.Push(new(InputKind.MouseMove, 0, 0, 300, 300));
        desk.Pass(0.1f);
        Assert.Empty(desk.HeardOf(InputRotation));
        Desk.Key(KeyCode.LeftAlt, false);
        desk.Pass(0.1f);
        Assert.Equal((true, EInputMode.Player), (ZMouseManager.Instance.IsMouseLock, ZInputMapModeMgr.Instance.InputMode));
    }

    [Fact]
    public void Damaged_bindings_are_told_of_once_and_the_default_ones_hold()
    {
        const string Key = "QJXInputConfigData";
        LocalUserDataManager.SetBytes(LocalUserDataManager.LocalUserDataType.Character, Key, [8, 1, 2, 3]);
        // Loading the damaged data logs one error and falls back to the default bindings; loading
        // again logs none.
        Assert.Contains("配置加载失败: ", Assert.Single(LoggedErrors.During(Desk.Manager.OnCharEnter)));
        Assert.Empty(LoggedErrors.During(Desk.Manager.OnCharEnter));
        Hold(Hands.Keys, true);
        desk.Frame();
        Assert.Equal([true], desk.HeardOf(InputJump));
    }
}
