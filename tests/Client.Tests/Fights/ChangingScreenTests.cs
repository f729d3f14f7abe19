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
    const int Charge = 1102, Bolt = 1103, Pad = 5;
    const string Ring = "combat/second/body/cooldown";

    static bool IsWaiting => Find<CanvasGroup>(Ring).Alpha > 0;

    [Fact]
    public void No_old_ring_stays_on_a_button()
    {
        game.Until(() => !StageMgr.Instance.IsLoading);
        using (var world = new LocalWorld(new() { Clock = new WallClock() }))
        {
            var player = SignIn(world);
            CallLuaBridge.OpenUI("combat");
            CallLuaBridge.OpenUI("character");
            Meet(world, player, Wolf);
            world.StepUntil(() => Exists("combat/second/body/icon"));
            Assert.False(IsWaiting);
            Tap(world, KeyCode.T, () => IsWaiting);
            Assert.InRange(float.Parse(Text(Ring + "/seconds"), System.Globalization.CultureInfo.InvariantCulture), 6, 8);

            // The bolt has cost energy, which the fight shows.
            world.StepUntil(() => Find<ZSlicedFilledImage>("character/fight/energy/amount").fillAmount < 0.9f);

            Put(player, Charge);
            world.StepUntil(() => !IsWaiting && Find<ZImage>("combat/second/body/icon").Sprite?.Name == "charge");
            Put(player, Bolt);
            world.StepUntil(() => IsWaiting);

            // It goes on in another land, and after a fall.
            LuaAsyncBridge.ClientReqSwitchSceneByTransfer(102, 13);
            world.StepUntil(() => SceneMgr.Instance.SceneId == 102 && !SceneSwitchController.Instance.IsRunning);
            world.StepUntil(() => !IsWaiting);
            Tap(world, KeyCode.T, () => IsWaiting);
        }

        // Somebody else signs in meanwhile.
        using var next = new LocalWorld();
        var other = next.SignIn("eve");
        CallLuaBridge.OpenUI("combat");
        next.StepUntil(() => other.IsInScene && !StageMgr.Instance.IsLoading && Exists("combat/second/body/icon") && !IsWaiting);
        Assert.Equal((0, 0), (ZWorld.Instance.LockTargetUuid, DBMMgr.Instance.DbmInfoDict.Count));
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

        Bind(KeyCode.J);
        Assert.Equal("J", Key);
        Bind(KeyCode.E);
        Assert.Equal("E", Key);

        Input.Push(new(InputKind.PadAdded, Pad, 0, 0, 0, "Xbox pad"));
        world.Until(() => true, 1);
        world.StepUntil(() =>
        {
            Input.Push(new(InputKind.PadButton, Pad, 5, Time.FrameCount % 2, 0));
            return input.InputDeviceWatcher.InputDeviceType == EInputDeviceType.Joystick;
        });
        EngineHost.Step(0.01f);
        Assert.Equal("", Key);
        world.StepUntil(() => Find<ZImage>("combat/first/key/picture") is { Enabled: true, Sprite: not null });
        Input.Push(new(InputKind.PadRemoved, Pad, 0, 0, 0));
        Input.Push(new(InputKind.KeyDown, 0, (int)KeyCode.F9, 0, 0));
        Input.Push(new(InputKind.KeyUp, 0, (int)KeyCode.F9, 0, 0));
        world.StepUntil(() => Key == "E");

        var (old, word) = (languages.GetCurrentLanguage(), Text("battle_hit/combo/word"));
        languages.SetLanguage((int)LanguageType.ja, true);
        EngineHost.Step(0.01f);
        Assert.NotEqual(word, Text("battle_hit/combo/word"));
        languages.SetLanguage(old, true);
        EngineHost.Step(0.01f);
        Assert.Equal(word, Text("battle_hit/combo/word"));
        CallLuaBridge.CloseUI("combat");
        CallLuaBridge.CloseUI("battle_hit");

        void Bind(KeyCode key)
        {
            var isBound = false;
            Assert.True(input.StartListening(InputControlSchemeIds.Play, InputActionIds.Skill1, 0, 0, null, null, () => isBound = true, null, false));
            world.StepUntil(() =>
            {
                Input.Push(new(Time.FrameCount % 2 == 0 ? InputKind.KeyDown : InputKind.KeyUp, 0, (int)key, 0, 0));
                return isBound;
            });
            Input.Push(new(InputKind.KeyUp, 0, (int)key, 0, 0));
            CallLuaBridge.DispatchEvent("SETTINGS_CHANGED");
            EngineHost.Step(0.01f);
        }
    }

    static string Key => Text("combat/first/key/letter");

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
        var pressed = 0;
        world.StepUntil(() =>
        {
            if (ZWorld.Instance.LockTargetUuid == 0 && pressed++ % 40 < 2)
                Input.Push(new(pressed % 40 == 1 ? InputKind.MouseDown : InputKind.MouseUp, 0, 2, 0, 0));
            return ZWorld.Instance.LockTargetUuid == wolf.Uuid && Exists("pointers/target") && Exists("target/bar");
        });
        // He has a small bar meanwhile.
        world.StepUntil(() => Find<CanvasGroup>("target/bar").Alpha == 1 && Text("target/bar/name").Length > 0 && Find<ZSlicedFilledImage>("target/bar/health").fillAmount == 1);

        var (pointer, camera) = (Find<LockTargetPosPointer>("pointers/target"), CameraManager.Instance.MainCamera!);
        var (group, rect) = (pointer.GetComponent<CanvasGroup>()!, (RectTransform)pointer.Transform);
        var (place, rotation) = (camera.Transform.Position, camera.Transform.Rotation);
        ZEntityMgr.Instance.GetEntity(wolf.Uuid)!.Model!.ModelGoComp!.TryBindTransform("ep_buff01_point", ref mount);
        for (var turn = 0; turn < 360; turn += 15)
        {
            camera.Transform.Position = mount.Position + new Vector3(0, 1.5f, -6);
            camera.Transform.Rotation = Quaternion.Euler(5, turn, 0);
            pointer.UpdatePointerByUuid(wolf.Uuid);
            var seen = camera.Transform.InverseTransformPoint(mount.Position);
            // In front of the player there is nothing to lead to.
            var aside = MathF.Abs(Mathf.DeltaAngle(0, turn));
            if (group.Alpha == 0 ? aside <= 45 : aside == 0)
            {
                Assert.Equal(0, group.Alpha);
                continue;
            }
            var wanted = MathF.Atan2(seen.Y, seen.X) * Mathf.Rad2Deg;
            var shown = MathF.Atan2(rect.AnchoredPosition.Y, rect.AnchoredPosition.X) * Mathf.Rad2Deg;
            Assert.True(MathF.Abs(Mathf.DeltaAngle(wanted, shown)) < 2, $"turned by {turn}: {shown} instead of {wanted}");
        }
        mount.Unbind();
        (camera.Transform.Position, camera.Transform.Rotation) = (place, rotation);
        CallLuaBridge.CloseUI("pointers");
        CallLuaBridge.CloseUI("target");
    }

    BoneTransformBinder mount;

    static void Put(server::VexorServer.World.Player player, int skill)
    {
        var slots = new ServerSlots();
        foreach (var (slot, held) in new[] { (1, 1101), (3, Charge), (4, skill) })
            slots.Slots.Add(slot, new() { Id = slot, SkillId = held });
        player.Set(server::Zproto.EAttrType.AttrSlot, slots);
    }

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

    sealed class WallClock : TimeProvider;
}
