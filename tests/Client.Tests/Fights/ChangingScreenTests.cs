/*
 * Drives the real client against a server in the same process and compares what the views show
 * with what was changed on either side. The tests open views through the Lua bridge, push raw
 * input or set attributes on the server's player, then step the world until the picture follows.
 * Put, Tap and Bind are the shared means for filling skill slots, pressing a key until it works,
 * and rebinding the first skill. The tests share one running game, so they close the views they
 * opened and put back the language and the key they changed.
 */
extern alias server;

using Orvex;
using Orvex.Utility.Localization;
using Orvex.ZGame;
using Orvex.ZInput;
using Orvex.ZUi;
using VeltEngine;
using static Client.Tests.Encounter;
using static Client.Tests.Views;
using ServerSlots = server::Zproto.SlotData;

namespace Client.Tests;

/// <summary>What the fight's screen shows follows at once what the player has, uses and looks at.</summary>
[Collection(nameof(RunningGame))]
public sealed class ChangingScreenTests(RunningGame game)
{
    const int Charge = 1102, Bolt = 1103, Pad = 5, StoneOnPass = 13;
    const string Ring = "combat/second/body/cooldown";

    /// <summary>
    /// The ring's object stays in the view; its transparency tells whether a cooldown runs.
    /// </summary>
    static bool IsWaiting => Find<CanvasGroup>(Ring).Alpha > 0;

    [Fact]
    public void No_old_ring_stays_on_a_button()
    {
        game.Until(() => !StageMgr.Instance.IsLoading);
        // The world has a block of its own because it must be gone before the next player signs
        // in, while both views stay open across the change. Here the server takes its time from
        // the system's clock.
        using (var world = new LocalWorld(new() { Clock = new WallClock() }))
        {
            var player = SignIn(world);
            CallLuaBridge.OpenUI("combat");
            CallLuaBridge.OpenUI("character");
            Meet(world, player, Wolf);
            world.StepUntil(() => Exists("combat/second/body/icon"));
            Assert.False(IsWaiting);
            Tap(world, KeyCode.T, () => IsWaiting);
            // A full wait is eight seconds, and a few frames may pass before the label is read.
            // The invariant culture keeps the machine's decimal sign out of the parsing.
            Assert.InRange(float.Parse(Text(Ring + "/seconds"), System.Globalization.CultureInfo.InvariantCulture), 6, 8);

            // The bolt has cost energy, which the fight shows.
            world.StepUntil(() => Find<ZSlicedFilledImage>("character/fight/energy/amount").fillAmount < 0.9f);

            // The bolt is still cooling down on the server while the charge, which has not been
            // used, lies in its slot. The ring has to follow the skill in the slot, not the
            // button.
            Put(player, Charge);
            world.StepUntil(() => !IsWaiting && Find<ZImage>("combat/second/body/icon").Sprite?.Name == "charge");
            // Back in its slot, the bolt must show the rest of the same wait. These steps
            // therefore have to be done before its eight seconds are over.
            Put(player, Bolt);
            world.StepUntil(() => IsWaiting);

            // Another profession has nothing there.
            player.Set(server::Zproto.EAttrType.AttrProfessionId, 2);
            // Skill 0 leaves the slot empty: neither ring nor icon may remain.
            Put(player, 0);
            world.StepUntil(() => !IsWaiting && Find<CanvasGroup>("combat/second/body/icon").Alpha == 0);
            player.Set(server::Zproto.EAttrType.AttrProfessionId, 1);
            Put(player, Bolt);
            world.StepUntil(() => IsWaiting);

            // It goes on in another land, and after a fall.
            world.Show(player, StoneOnPass);
            LuaAsyncBridge.ClientReqSwitchSceneByTransfer(102, StoneOnPass);
            world.StepUntil(() => SceneMgr.Instance.SceneId == 102 && !SceneSwitchController.Instance.IsRunning);
            // The first wait has to run out, or the next line would be content with the old ring.
            // The new one is still running when this world ends, which is what the next player
            // must not see.
            world.StepUntil(() => !IsWaiting);
            Tap(world, KeyCode.T, () => IsWaiting);
            // Leaves a value in the Lua module that the next sign-in has to clear; the same field
            // is asserted to be empty below.
            LuaClient.GetMainState().Run("require('play.way').place = Vector3.zero", "@test");
        }

        // Somebody else signs in meanwhile.
        using var next = new LocalWorld();
        var other = next.SignIn("eve");
        CallLuaBridge.OpenUI("combat");
        next.StepUntil(() => other.IsInScene && !StageMgr.Instance.IsLoading && Exists("combat/second/body/icon") && !IsWaiting);
        Assert.Equal((0, 0), (ZWorld.Instance.LockTargetUuid, DBMMgr.Instance.DbmInfoDict.Count));
        LuaClient.GetMainState().Run("assert(not require('play.way').place)", "@test");
        CallLuaBridge.CloseUI("combat");
        CallLuaBridge.CloseUI("character");
    }

    [Fact]
    public void Buttons_name_the_keys_that_work_now()
    {
        game.Until(() => !StageMgr.Instance.IsLoading);
        using var world = new LocalWorld();
        SignIn(world);
        var (input, languages) = (ZInputManager.Instance, LocalizationMgr.Instance);
        CallLuaBridge.OpenUI("combat");
        CallLuaBridge.OpenUI("battle_hit");
        world.StepUntil(() => Exists("combat/first/key/letter") && Exists("battle_hit/combo/word") && Key == "E");

        // Binding U and then E tries the change in both directions and ends with the key the test
        // began with.
        Bind(world, KeyCode.U);
        Assert.Equal("U", Key);
        Bind(world, KeyCode.E);
        Assert.Equal("E", Key);

        Input.Push(new(InputKind.PadAdded, Pad, 0, 0, 0, "Xbox pad"));
        var settled = Time.Now + 1;
        world.StepUntil(() => Time.Now > settled);
        // The button goes up and down with the parity of the frame number, so that fresh presses
        // keep coming until the watcher takes the pad for the device in use.
        world.StepUntil(() =>
        {
            Input.Push(new(InputKind.PadButton, Pad, 5, Time.FrameCount % 2, 0));
            return input.InputDeviceWatcher.InputDeviceType == EInputDeviceType.Joystick;
        });
        EngineHost.Step(0.01f);
        Assert.Equal("", Key);
        // The picture may come later than the letter goes, so it is waited for rather than
        // asserted after one frame.
        world.StepUntil(() => Find<ZImage>("combat/first/key/picture") is { Enabled: true, Sprite: not null });
        Input.Push(new(InputKind.PadRemoved, Pad, 0, 0, 0));
        // With the pad gone, a key stroke tells the game that the keyboard is in use again, and
        // the letter has to return.
        Input.Push(new(InputKind.KeyDown, 0, (int)KeyCode.F9, 0, 0));
        Input.Push(new(InputKind.KeyUp, 0, (int)KeyCode.F9, 0, 0));
        world.StepUntil(() => Key == "E");

        var (old, word) = (languages.GetCurrentLanguage(), Text("battle_hit/combo/word"));
        // The world hears of it before the screens.
        string? shown = null;
        // Notes what the label says at the moment the world's event is raised. It must still be
        // the old word, while one frame later it must be another. Since shown starts as null, the
        // comparison also fails if the event never comes.
        var told = new ZEventHandler(() => shown = Text("battle_hit/combo/word"));
        ZWorld.Instance.RegWorldEvent(EEventLocalType.LanguageChange, told);
        languages.SetLanguage((int)LanguageType.ja, true);
        ZWorld.Instance.UnregWorldEvent(EEventLocalType.LanguageChange, told);
        Assert.Equal(word, shown);
        EngineHost.Step(0.01f);
        Assert.NotEqual(word, Text("battle_hit/combo/word"));
        languages.SetLanguage(old, true);
        EngineHost.Step(0.01f);
        Assert.Equal(word, Text("battle_hit/combo/word"));
        CallLuaBridge.CloseUI("combat");
        CallLuaBridge.CloseUI("battle_hit");

    }

    /// <summary>Each fault says so once at most, and spoils nothing else.</summary>
    [Fact]
    public void Strange_news_leave_the_rest_of_the_screen_as_it_is()
    {
        game.Until(() => !StageMgr.Instance.IsLoading);
        using var world = new LocalWorld();
        var player = SignIn(world);
        string[] views = ["combat", "buffs", "target", "boss", "minimap", "character"];
        foreach (var view in views)
            CallLuaBridge.OpenUI(view);
        var (wolf, _) = Meet(world, player, Wolf);
        world.StepUntil(() => Exists("combat/first/body/icon") && Exists("boss/mechanics"));
        var faults = new List<string>();
        Application.LogReceivedThreaded += Note;
        var now = Orvex.Utility.ZServerTime.Instance.GetServerTime();

        Announce(99999, 5, now);                      // an unknown deed
        Announce(1203, 0, 0);                         // over for ages
        Announce(1203, 10, now + 1_000_000_000);      // far ahead
        CallLuaBridge.DispatchEvent("ON_UPDATE_BOSSUI", 99999L, true, true);
        Put(player, 99999);
        // With both values at zero, the wolf's share of health would be 0 / 0.
        wolf.Set(server::Zproto.EAttrType.AttrMaxHp, 0L);
        wolf.Set(server::Zproto.EAttrType.AttrHp, 0L);
        var frames = 0;
        // Gives the views a hundred frames in which a fault that comes back with each frame would
        // be logged again and again.
        world.StepUntil(() => frames++ == 100);
        Application.LogReceivedThreaded -= Note;

        // A message logged twice makes the distinct count smaller than the whole, so this fails on
        // repetition.
        Assert.True(faults.Distinct().Count() == faults.Count, string.Join('\n', faults.Distinct()));
        // At least one fault has to be reported, since news that is swallowed silently would help
        // nobody.
        Assert.InRange(faults.Count, 1, 5);
        // The known skill keeps its icon, while the button that was given the unknown one stays
        // empty.
        Assert.True(Find<ZImage>("combat/first/body/icon").Sprite && Find<CanvasGroup>("combat/second/body/icon").Alpha == 0, string.Join('\n', faults));
        Assert.Matches("^[0-9]+ / [0-9]+$", Text("character/health/amount"));
        foreach (var view in views)
            CallLuaBridge.CloseUI(view);

        void Note(LogKind kind, string message, string stack)
        {
            // Lines of the game begin with their time.
            if (kind is LogKind.Error or LogKind.Exception)
                faults.Add(message.StartsWith("20", StringComparison.Ordinal) ? message[26..] : message + '\n' + stack);
        }

        static void Announce(int deed, int seconds, long begin)
        {
            // The order of the numbers matters to the receiver: the deed, its length in seconds,
            // then 1. The begin travels beside them as an argument of its own.
            var numbers = Zproto.RepeatedField<int>.Rent();
            foreach (var number in new[] { deed, seconds, 1 })
                numbers.Add(number);
            ZWorld.Instance.FireWorldEvent(EEventLocalType.DBMDatacChanged, numbers, begin);
        }
    }

    /// <summary>Of the first skill, as its button names it.</summary>
    internal static string Key => Text("combat/first/key/letter");

    /// <summary>
    /// Gives the first skill another key by the way a player would take: the game listens, a key is
    /// pressed, the binding is reported. It returns after the screens have had a frame to show the
    /// new letter.
    /// </summary>
    internal static void Bind(LocalWorld world, KeyCode key)
    {
        var isBound = false;
        Assert.True(ZInputManager.Instance.StartListening(InputControlSchemeIds.Play, InputActionIds.Skill1, 0, 0, null, null, () => isBound = true, null, false));
        world.StepUntil(() =>
        {
            // Alternates press and release, because listening may begin later than the first
            // press. Whichever came last, the release below leaves the key up.
            Input.Push(new(Time.FrameCount % 2 == 0 ? InputKind.KeyDown : InputKind.KeyUp, 0, (int)key, 0, 0));
            return isBound;
        });
        Input.Push(new(InputKind.KeyUp, 0, (int)key, 0, 0));
        CallLuaBridge.DispatchEvent("SETTINGS_CHANGED");
        EngineHost.Step(0.01f);
    }

    /// <summary>The player turns round in front of a wolf that he keeps an eye on.</summary>
    [Fact]
    public void The_pointer_leads_to_the_locked_enemy_from_each_side()
    {
        game.Until(() => !StageMgr.Instance.IsLoading);
        using var world = new LocalWorld();
        var player = SignIn(world);
        CallLuaBridge.OpenUI("pointers");
        CallLuaBridge.OpenUI("target");
        var (wolf, _) = Meet(world, player, Wolf);
        // Locking, letting go and locking again shows that the pointer and the small bar also come
        // back after a lock has ended.
        Look(at: wolf.Uuid);
        Look(at: 0);
        Look(at: wolf.Uuid);
        world.StepUntil(() => Exists("pointers/target") && Exists("target/bar"));
        // He has a small bar meanwhile.
        world.StepUntil(() => Find<CanvasGroup>("target/bar").Alpha == 1 && Text("target/bar/name").Length > 0 && Find<ZSlicedFilledImage>("target/bar/health").fillAmount == 1);

        var (pointer, camera) = (Find<LockTargetPosPointer>("pointers/target"), CameraManager.Instance.MainCamera!);
        var (group, rect) = (pointer.GetComponent<CanvasGroup>()!, (RectTransform)pointer.Transform);
        var (place, rotation) = (camera.Transform.Position, camera.Transform.Rotation);
        ZEntityMgr.Instance.GetEntity(wolf.Uuid)!.Model!.ModelGoComp!.TryBindTransform("ep_buff01_point", ref mount);
        // No frame is stepped inside this loop, so nothing of the game moves the camera between
        // placing it and reading the pointer. That is also why the pointer is updated by hand.
        for (var turn = 0; turn < 360; turn += 15)
        {
            // The camera keeps its place six metres from the wolf and turns on the spot, so the
            // wolf wanders out of the picture and comes to lie behind it at 180 degrees.
            camera.Transform.Position = mount.Position + new Vector3(0, 1.5f, -6);
            camera.Transform.Rotation = Quaternion.Euler(5, turn, 0);
            pointer.UpdatePointerByUuid(wolf.Uuid);
            var seen = camera.Transform.InverseTransformPoint(mount.Position);
            // In front of the player there is nothing to lead to.
            var aside = MathF.Abs(Mathf.DeltaAngle(0, turn));
            // Looking straight at the wolf, the pointer has to be hidden. Up to 45 degrees aside
            // it may be hidden or shown; if shown, its direction is checked like the rest. Turned
            // by 345, the wolf is 15 degrees aside, so a hidden pointer passes.
            if (group.Alpha == 0 ? aside <= 45 : aside == 0)
            {
                Assert.Equal(0, group.Alpha);
                continue;
            }
            var wanted = MathF.Atan2(seen.Y, seen.X) * Mathf.Rad2Deg;
            var shown = MathF.Atan2(rect.AnchoredPosition.Y, rect.AnchoredPosition.X) * Mathf.Rad2Deg;
            // DeltaAngle compares round the circle: 179 and -180 are one degree apart, not 359.
            Assert.True(MathF.Abs(Mathf.DeltaAngle(wanted, shown)) < 2, $"turned by {turn}: {shown} instead of {wanted}");
        }
        mount.Unbind();
        (camera.Transform.Position, camera.Transform.Rotation) = (place, rotation);
        CallLuaBridge.CloseUI("pointers");
        CallLuaBridge.CloseUI("target");

        void Look(long at)
        {
            var frame = 0;
            world.StepUntil(() =>
            {
                // The middle button goes down in one frame and up in the next, then 38 frames pass
                // before another try. The same button locks and lets go, so pressing it faster
                // could undo a lock that has not shown yet. Once the target is right, counting
                // stops.
                if (ZWorld.Instance.LockTargetUuid != at && frame++ % 40 < 2)
                    Input.Push(new(frame % 40 == 1 ? InputKind.MouseDown : InputKind.MouseUp, 0, 2, 0, 0));
                return ZWorld.Instance.LockTargetUuid == at;
            });
        }
    }

    /// <summary>The system tells of each finger twice: as itself, and as a mouse.</summary>
    [Fact]
    public void A_finger_on_the_stick_steers_and_strikes_nobody()
    {
        game.Until(() => !StageMgr.Instance.IsLoading);
        using var world = new LocalWorld();
        var player = SignIn(world);
        CallLuaBridge.OpenUI("stick");
        var (wolf, shown) = Meet(world, player, Wolf);
        world.StepUntil(() => Exists("stick/move"));
        var (group, middle) = (Find<CanvasGroup>("stick"), Engine.Tests.UiDriver.MiddleOf(Find<ZJoystick>("stick/move")));
        Assert.Equal(0, group.Alpha);
        var health = HealthOf(shown);
        // Each tap also arrives as a left click, which strikes when it comes from a real mouse.
        // Twelve of them and a second's wait leave time for a blow to show in the wolf's health.
        for (var tap = 0; tap < 12; tap++)
        {
            Touch(InputKind.FingerDown, InputKind.MouseDown, middle);
            Pass(0.1f);
            Touch(InputKind.FingerUp, InputKind.MouseUp, middle);
            Pass(0.1f);
        }
        Pass(1);
        Assert.Equal((1, health), (group.Alpha, HealthOf(shown)));

        var from = player.Place;
        Touch(InputKind.FingerDown, InputKind.MouseDown, middle);
        Pass(0.1f);
        // The finger stays down from here through the next checks, so the later steps happen while
        // the stick is held.
        Touch(InputKind.FingerMove, InputKind.MouseMove, middle + new Vector2(0, 90));
        world.StepUntil(() => MathF.Abs(player.Place.X - from.X) + MathF.Abs(player.Place.Z - from.Z) > 2);
        Assert.True(PlayerInputController.Instance.IsUseingJoystick);

        // Who may not walk doesn't dash on either, though his thumb stays where it is.
        var walker = ZEntityMgr.Instance.PlayerEnt!;
        walker.SetLocalAttrDash(true, 0);
        // Movement is forbidden for a tenth of a second and then allowed again; the dash must have
        // ended by then although the stick was never let go.
        ZIgnoreMgr.Instance.SetInputIgnore(EInputMask.Move, true, EIgnoreMaskSource.EAttr, 0);
        Pass(0.1f);
        ZIgnoreMgr.Instance.SetInputIgnore(EInputMask.Move, false, EIgnoreMaskSource.EAttr, 0);
        Assert.False(walker.GetLocalAttrDashIsDashing());

        // The other thumb looks about meanwhile.
        Vector2 free = new(VeltEngine.Screen.Width * 0.6f, VeltEngine.Screen.Height * 0.6f);
        // This finger has the number 1 and comes without mouse events, so it can't be mistaken for
        // the thumb on the stick.
        Input.Push(new(InputKind.FingerDown, 0, 1, free.X, free.Y));
        Pass(0.1f);
        Input.Push(new(InputKind.FingerMove, 0, 1, free.X + 90, free.Y));
        world.StepUntil(() => PlayerInputController.Instance.InputRotateDir.X > 0);
        Input.Push(new(InputKind.FingerUp, 0, 1, free.X + 90, free.Y));

        // Nor does he dash on behind a screen.
        walker.SetLocalAttrDash(true, 0);
        CallLuaBridge.OpenUI("bag");
        Pass(0.1f);
        Assert.False(walker.GetLocalAttrDashIsDashing());
        CallLuaBridge.CloseUI("bag");

        Touch(InputKind.FingerUp, InputKind.MouseUp, middle);
        Pass(0.5f);
        Assert.False(PlayerInputController.Instance.IsUseingJoystick);

        // Near the middle he walks. Let go over the upper end, he runs on until somebody steers.
        var (end, steers) = (Engine.Tests.UiDriver.MiddleOf(Find<ZImage>("stick/move/onwards")), PlayerInputController.Instance);
        Touch(InputKind.FingerDown, InputKind.MouseDown, middle);
        Pass(0.1f);
        // 25 pixels from the middle make him walk.
        Touch(InputKind.FingerMove, InputKind.MouseMove, middle + new Vector2(0, 25));
        Pass(0.1f);
        Assert.Equal(EMoveInputType.Walk, steers.MoveInputType);
        Touch(InputKind.FingerMove, InputKind.MouseMove, end);
        Pass(0.1f);
        // Where the finger is lifted decides: over the upper end he keeps running forward with no
        // finger on the stick.
        Touch(InputKind.FingerUp, InputKind.MouseUp, end);
        Pass(0.1f);
        Assert.Equal((true, new Vector2(0, 1)), (walker.IsAutoRun(), steers.InputDir));
        // A key pressed by hand ends the running on and takes over the direction in the same
        // moment.
        Input.Push(new(InputKind.KeyDown, 0, (int)KeyCode.S, 0, 0));
        Pass(0.1f);
        Assert.Equal((false, new Vector2(0, -1)), (walker.IsAutoRun(), steers.InputDir));
        Input.Push(new(InputKind.KeyUp, 0, (int)KeyCode.S, 0, 0));

        // Aiming has a stick of its own.
        CallLuaBridge.DispatchEvent("OpenSkillRoulette", 4, true);
        Assert.Equal(1, Find<CanvasGroup>("stick/aim").Alpha);
        // Its middle is read after it has opened, and a little time passes before the finger goes
        // down.
        var aim = Engine.Tests.UiDriver.MiddleOf(Find<ZSkillRoulette>("stick/aim"));
        Pass(0.1f);
        Touch(InputKind.FingerDown, InputKind.MouseDown, aim);
        Pass(0.1f);
        Touch(InputKind.FingerMove, InputKind.MouseMove, aim + new Vector2(0, 60));
        Pass(0.1f);
        Assert.InRange(ZTouchManager.Instance.TouchController.GetAxis((int)CustomPadElement.SkillRouletteY), 0.2f, 1);
        Touch(InputKind.FingerUp, InputKind.MouseUp, aim);
        Pass(0.1f);
        // A lifted finger has to bring the axis back to zero, or the aim would go on drifting.
        Assert.Equal(0, ZTouchManager.Instance.TouchController.GetAxis((int)CustomPadElement.SkillRouletteY));
        CallLuaBridge.DispatchEvent("OpenSkillRoulette", 4, false);
        Assert.Equal(0, Find<CanvasGroup>("stick/aim").Alpha);

        // Back to the mouse.
        Input.Push(new(InputKind.MouseDown, 0, 0, 0, 0));
        Input.Push(new(InputKind.MouseUp, 0, 0, 0, 0));
        world.StepUntil(() => group.Alpha == 0);
        CallLuaBridge.CloseUI("stick");

        void Pass(float seconds)
        {
            var end = Time.Now + seconds;
            world.StepUntil(() => Time.Now > end);
        }

        // Sends one gesture as both devices, the mouse first. Button events carry no place here,
        // so the pointer is moved before its button changes; for a movement that first event is
        // enough, and no second one is sent.
        static void Touch(InputKind finger, InputKind mouse, Vector2 at)
        {
            Input.Push(new(InputKind.MouseMove, 0, 0, at.X, at.Y));
            if (mouse != InputKind.MouseMove)
                Input.Push(new(mouse, 0, 0, 0, 0));
            Input.Push(new(finger, 0, 0, at.X, at.Y));
        }
    }

    /// <summary>
    /// Bound to a point of the wolf's model by the pointer test, which also unbinds it. xUnit makes
    /// a new instance for each test, so the others don't share it.
    /// </summary>
    BoneTransformBinder mount;

    /// <summary>
    /// Replaces the whole set of slots rather than changing one: slots 1 and 3 keep their skills,
    /// and slot 4, shown by the second button, takes the one given. Zero empties it.
    /// </summary>
    static void Put(server::VexorServer.World.Player player, int skill)
    {
        var slots = new ServerSlots();
        foreach (var (slot, held) in new[] { (1, 1101), (3, Charge), (4, skill) })
            slots.Slots.Add(slot, new() { Id = slot, SkillId = held });
        player.Set(server::Zproto.EAttrType.AttrSlot, slots);
    }

    /// <summary>
    /// Holds the key for a few frames and tries again, since a press may come too early to count.
    /// It goes down at the first check, up at the fifth, and down again at the fifty-first, until
    /// isDone holds.
    /// </summary>
    static void Tap(LocalWorld world, KeyCode key, Func<bool> isDone)
    {
        var frame = 0;
        world.StepUntil(() =>
        {
            if (frame++ % 50 == 0)
                Input.Push(new(InputKind.KeyDown, 0, (int)key, 0, 0));
            else if (frame % 50 == 5)
                Input.Push(new(InputKind.KeyUp, 0, (int)key, 0, 0));
            return isDone();
        });
        Input.Push(new(InputKind.KeyUp, 0, (int)key, 0, 0));
    }

    /// <summary>
    /// TimeProvider is abstract, and what it does unless overridden is to read the system's clock,
    /// so nothing has to be added.
    /// </summary>
    sealed class WallClock : TimeProvider;
}
