/*
 * Follows whole fights and checks the views for boss, guide, results and cooldown against the
 * server's fighters, then checks the layout on several screen sizes. Damage, guard and fights are
 * set directly on the server's objects, while keys and clicks go through the client's input;
 * between them the tests step the world until the client has caught up. Views and the player's
 * guide marks outlive a test, because the running game is shared, so the tests reset the marks
 * they depend on and close their views.
 */
extern alias server;

using System.Reflection;
using Orvex;
using Orvex.Utility;
using Orvex.ZGame;
using Orvex.ZGame.Timeline;
using Orvex.ZUi;
using server::VexorServer.Fights;
using VeltEngine;
using Weftwright.Logic;
using Zproto;
using static Client.Tests.Encounter;
using static Client.Tests.Views;

namespace Client.Tests;

/// <summary>What a player sees while he fights, held against the server.</summary>
[Collection(nameof(RunningGame))]
public sealed class FightScreenTests(RunningGame game)
{
    const int Slam = 1203, Greeting = 104, Victory = 3, Blows = 1101;
    /// <summary>
    /// Pasted into Lua source as the inside of a table, so the quotes belong to the value. The same
    /// list opens the views and closes them.
    /// </summary>
    const string Hud = "'combat', 'buffs', 'pointers', 'guide'";

    [Fact]
    public void The_golem_is_seen_to_prepare_what_it_does()
    {
        game.Until(() => !StageMgr.Instance.IsLoading);
        // The marks of what has been learnt are kept in the user's data; one left from an earlier
        // run would make the guide skip its step.
        for (var guide = 1; guide <= 3; guide++)
            LocalUserDataManager.SetBoolByLua(0, $"GUIDE_{guide}", false);
        using var world = new LocalWorld();
        var player = SignIn(world);
        LuaClient.GetMainState().Run($"for _, view in ipairs({{ {Hud} }}) do Z.UIMgr:Open(view) end", "@test");
        var (golem, _) = Meet(world, player, Golem);
        var (frames, isSafe) = (0, true);
        // Takes the place of the callback set by SignIn, so it has to synchronise the server's
        // time itself. Protection is renewed every hundred frames while isSafe holds; clearing
        // that flag lets the golem kill him.
        world.OnFrame = () =>
        {
            ZServerTime.Instance.ForceSyncServerTime();
            if (isSafe && frames++ % 100 == 0)
                player.AddBuff(Fighter.Protected, 1, null);
        };
        world.StepUntil(() => Exists("boss/bar") && Text("boss/bar/name") == "Stone Golem");

        world.StepUntil(() => IsSeen(Find<RectTransform>("boss/bar/hunted")) && Text("boss/bar/hunted/hunted_name") == player.Name);

        // Once its guard is broken, that grows again. After a lost connection the golem is another object to the client.
        typeof(ZUIBossBlood).GetField("bossEntity_", BindingFlags.Instance | BindingFlags.NonPublic)!.SetValue(Find<ZUIBossBlood>("boss/bar"), new MonsterEnt());
        var (guard, again) = (Find<ZSlider>("boss/bar/guard/guard_bar"), Find<ZSlider>("boss/bar/guard/guard_again"));
        golem.Set(server::Zproto.EAttrType.AttrMaxStunned, 100);
        golem.Set(server::Zproto.EAttrType.AttrStunned, 40);
        // 40 of 100 gives a fill of 0.4.
        world.StepUntil(() => IsSeen(guard) && guard.Value == 0.4f);
        golem.Set(server::Zproto.EAttrType.AttrStunned, 0);
        // Caught between 0.4 and 0.6, the second bar is seen to grow from the old value and not to
        // jump to the end.
        world.StepUntil(() => IsSeen(again) && again.Value is > 0.4f and < 0.6f);
        world.StepUntil(() => !IsSeen(again));
        EngineHost.Step(0.01f);
        Assert.Equal((true, 1f), (IsSeen(guard), guard.Value));

        // Beginners are shown what to press, one thing after the other.
        world.StepUntil(() => Find<CanvasGroup>("guide").Alpha == 1);
        // The guide's frame has to lie on the button it speaks of; both positions are compared in
        // world units.
        Assert.True(Distance("guide/frame", "combat/attack") < 0.1f);
        // A talk takes the screen, and gives it back.
        EPFlowFromLuaBridge.StartFlow(Greeting);
        world.StepUntil(() => Exists("talk") && Find<CanvasGroup>("guide").Alpha == 0);
        EPFlowFromLuaBridge.StopFlow(Greeting);
        world.StepUntil(() => !Exists("talk") && Find<CanvasGroup>("guide").Alpha == 1);
        Assert.True(Distance("guide/frame", "combat/attack") < 0.1f);
        // What he does unasked he isn't shown later.
        Press(KeyCode.E, () => LocalUserDataManager.GetBoolByLua(0, "GUIDE_2"));
        // The mark for the charge is set, yet the frame stays on the attack, because the first
        // step isn't done.
        Assert.True(Distance("guide/frame", "combat/attack") < 0.1f);
        var strike = Striking();
        // After the attack the frame goes straight to the dash: the charge between them was
        // already used.
        world.StepUntil(() =>
        {
            strike();
            return Exists("battle_hit") && Distance("guide/frame", "combat/dash") < 0.1f;
        });
        Input.Push(new(InputKind.MouseUp, 0, 0, 0, 0));

        // Who falls goes on there in his next fight.
        isSafe = false;
        // The golem does the killing, once the last protection has run out.
        world.StepUntil(() => player.IsDead);
        world.StepUntil(() => Walker.State == EActorState.ActorStateDead && Find<CanvasGroup>("guide").Alpha == 0);
        world.StepUntil(() => Walker.State == EActorState.ActorStateDefault && !SceneSwitchController.Instance.IsRunning);
        isSafe = true;
        Meet(world, player, Golem);
        world.StepUntil(() => Find<CanvasGroup>("guide").Alpha == 1);
        Assert.True(Distance("guide/frame", "combat/dash") < 0.1f);
        // The dash is the last step, so the guide closes altogether.
        Press(KeyCode.LeftShift, () => !Exists("guide"));

        // It slams when the countdown says so.
        world.StepUntil(() => DBMMgr.Instance.DbmInfoDict.ContainsKey(Slam));
        var announced = DBMMgr.Instance.DbmInfoDict[Slam];
        Assert.Equal(("Slam", 10), (announced.Name, announced.Duration));
        // The next slam replaces the entry, so the one kept in announced still tells the earlier
        // times.
        world.StepUntil(() => DBMMgr.Instance.DbmInfoDict[Slam].BeginTime != announced.BeginTime);
        // What it has begun it ends first.
        Assert.InRange(DBMMgr.Instance.DbmInfoDict[Slam].BeginTime - announced.EndTime, 0, 5000);

        // Nothing of it is left for who has gone.
        player.Teleport(player.Scene.Born);
        // Leaving has to clear the countdowns, the boss's bar, the count of blows and the state of
        // being in combat.
        world.StepUntil(() => DBMMgr.Instance.DbmInfoDict.Count == 0 && !Exists("boss") && !Exists("battle_hit") && !ZEntityMgr.Instance.PlayerEnt!.GetLuaIsInCombat());
        LuaClient.GetMainState().Run($"for _, view in ipairs({{ {Hud} }}) do Z.UIMgr:Close(view) end", "@test");

        // Holds the key down until isDone is true, so a condition that needs the key held is met
        // as well. It presses once and doesn't try again.
        void Press(KeyCode key, Func<bool> isDone)
        {
            Input.Push(new(InputKind.KeyDown, 0, (int)key, 0, 0));
            world.StepUntil(isDone);
            Input.Push(new(InputKind.KeyUp, 0, (int)key, 0, 0));
        }
    }

    [Fact]
    public void Who_opens_a_fight_with_a_charge_is_not_told_to_charge()
    {
        game.Until(() => !StageMgr.Instance.IsLoading);
        LocalUserDataManager.SetBoolByLua(0, "GUIDE_2", false);
        using var world = new LocalWorld();
        SignIn(world);
        LuaClient.GetMainState().Run("Z.UIMgr:Open('combat') Z.UIMgr:Open('guide')", "@test");
        world.StepUntil(() => Exists("guide"));
        // The charge has to begin before the fight does. The state of combat is then set on the
        // client's own entity, with no enemy near, and the guide must count the earlier charge as
        // done.
        Input.Push(new(InputKind.KeyDown, 0, (int)KeyCode.E, 0, 0));
        world.Until(() => Walker.State == EActorState.ActorStateSkill, 2);
        Input.Push(new(InputKind.KeyUp, 0, (int)KeyCode.E, 0, 0));
        ZEntityMgr.Instance.PlayerEnt!.SetAttr(EAttrType.AttrCombatState, 1);
        world.Until(() => LocalUserDataManager.GetBoolByLua(0, "GUIDE_2"), 1);
        LuaClient.GetMainState().Run("Z.UIMgr:Close('combat') Z.UIMgr:Close('guide')", "@test");
    }

    /// <summary>Whoever else was there sees nothing of it.</summary>
    [Fact]
    public void After_the_golem_one_sees_what_one_has_done()
    {
        game.Until(() => !StageMgr.Instance.IsLoading);
        using var world = new LocalWorld();
        var player = SignIn(world);
        CallLuaBridge.OpenUI("character");
        var (golem, _) = Meet(world, player, Golem);
        world.StepUntil(() => Exists("boss/bar") && DamageDataMgr.Instance.IsActive);
        // The wolf is still after him.
        var wolf = Find(player, Wolf);
        // While this fight goes on the results have to wait, which the ten seconds after the
        // golem's death prove.
        player.FightsWith(wolf, true);
        // The first blow wounds and the second kills. Between them the player goes away and comes
        // back, and both blows must still be counted.
        foreach (var damage in new[] { 20, golem.MaxHealth * 2 })
        {
            if (damage > 20)
                LeaveForAMoment();
            golem.Suffer(player, new(0, damage, 0, 0, [], null), server::Zproto.EDamageSource.Skill, Blows, 1, 0, 0, null);
            // The wound has to reach the client before the player leaves, and a dead golem may
            // already be gone there, so its death is asked of the server.
            world.StepUntil(() => golem.IsDead || HealthOf(ZEntityMgr.Instance.GetEntity(golem.Uuid)!) < golem.MaxHealth);
        }
        new Walker(world).Pass(10);
        Assert.False(Exists("results"));
        player.FightsWith(wolf, false);
        world.Until(() => Exists("results/all/blows/value") && CutsceneManager.Instance.IsRunning(Victory), 20);
        Assert.Equal(("Stone Golem has fallen", "2"), (Text("results/all/title"), Text("results/all/blows/value")));
        Assert.True(int.Parse(Text("results/all/damage/value")) > 20);
        world.StepUntil(() =>
        {
            // Presses and releases K in turn until the view takes it and closes.
            Input.Push(new(Time.FrameCount % 2 == 0 ? InputKind.KeyDown : InputKind.KeyUp, 0, (int)KeyCode.K, 0, 0));
            return !Exists("results");
        });
        Assert.False(CutsceneManager.Instance.HasCutscene || DamageDataMgr.Instance.IsActive);

        // Nobody is struck behind it.
        foreach (var danger in (ReadOnlySpan<Action>)[() => player.FightsWith(wolf, true), () => player.Suffer(wolf, new(0, 1, 0, 0, [], null), server::Zproto.EDamageSource.Skill, 0, 1, 0, 0, null)])
        {
            LuaClient.GetMainState().Run("Z.UIMgr:Open('results', { name = '', blows = 1, damage = 1 })", "@test");
            world.StepUntil(() => Exists("results/all") && CutsceneManager.Instance.IsRunning(Victory));
            danger();
            world.Until(() => !Exists("results"), 1);
            // Ends the fight again, or the second way would begin in combat.
            player.FightsWith(wolf, false);
            world.StepUntil(() => !ZEntityMgr.Instance.PlayerEnt!.GetLuaIsInCombat());
        }
        CallLuaBridge.CloseUI("character");

        // Goes sixty metres off and returns, waiting each time until the golem's boss display has
        // followed. A golem the client no longer knows gives null, which equals neither false nor
        // true, so the wait goes on.
        void LeaveForAMoment()
        {
            var place = player.Place;
            foreach (var (x, isNear) in new[] { (place.X - 60, false), (place.X, true) })
            {
                player.Teleport(place with { X = x });
                world.Until(() => ZEntityMgr.Instance.GetEntity(golem.Uuid)?.PureComponents.Get<BossUIComponent>().Enabled == isNear, 2);
            }
        }
    }

    /// <summary>
    /// Two blows are expected when the golem keeps its wound over the player's fall, and one when
    /// it has recovered in between.
    /// </summary>
    [Theory]
    [InlineData(false, "2")]
    [InlineData(true, "1")]
    public void Who_fell_in_the_fight_sees_also_what_he_did_before_unless_the_enemy_has_recovered(bool hasRecovered, string blows)
    {
        game.Until(() => !StageMgr.Instance.IsLoading);
        using var world = new LocalWorld();
        var player = SignIn(world);
        CallLuaBridge.OpenUI("character");
        Strike(20);
        // Twice his full health, dealt in the golem's name, so he falls in this fight and not in
        // another.
        player.Suffer(Find(player, Golem), new(0, player.MaxHealth * 2, 0, 0, [], null), server::Zproto.EDamageSource.Skill, 0, 1, 0, 0, null);
        world.StepUntil(() => Walker.State == EActorState.ActorStateDead);
        world.StepUntil(() => Walker.State == EActorState.ActorStateDefault && !SceneSwitchController.Instance.IsRunning);
        new Walker(world).Pass(10);
        if (hasRecovered)
        {
            var golem = (server::VexorServer.Fights.Monster)Find(player, Golem);
            player.Scene.Remove(golem);
            golem.Return();
            // From afar, so that it is wounded again before its health shows.
            golem.Suffer(player, new(0, 1, 0, 0, [], null), server::Zproto.EDamageSource.Skill, Blows, 1, 0, 0, null);
        }
        Strike(int.MaxValue / 2);
        world.Until(() => Exists("results/all/blows/value"), 20);
        Assert.Equal(blows, Text("results/all/blows/value"));
        CallLuaBridge.CloseUI("results");
        CallLuaBridge.CloseUI("character");

        // Meets the golem anew, since the player has returned elsewhere after his fall and the
        // client may hold another entity for it. The blow waits until damage is being recorded, or
        // it would be missing from the results.
        void Strike(int damage)
        {
            var (golem, shown) = Meet(world, player, Golem);
            world.StepUntil(() => Exists("boss/bar") && DamageDataMgr.Instance.IsActive);
            golem.Suffer(player, new(0, damage, 0, 0, [], null), server::Zproto.EDamageSource.Skill, Blows, 1, 0, 0, null);
            world.StepUntil(() => HealthOf(shown) < golem.MaxHealth);
        }
    }

    /// <summary>Eight seconds, and the server would refuse the bolt just as long.</summary>
    [Fact]
    public void A_ring_runs_as_long_as_the_server_waits()
    {
        game.Until(() => !StageMgr.Instance.IsLoading);
        using var world = new LocalWorld();
        var player = SignIn(world);
        CallLuaBridge.OpenUI("combat");
        Meet(world, player, Wolf);
        world.StepUntil(() => Exists("combat/second/body/icon"));
        Input.Push(new(InputKind.KeyDown, 0, (int)KeyCode.T, 0, 0));
        // Gives the frame in which the server began the skill, as the times at its start and its
        // end; the later bounds allow for both.
        var used = TimeOf(() => player.State == server::Zproto.EActorState.ActorStateSkill);
        Input.Push(new(InputKind.KeyUp, 0, (int)KeyCode.T, 0, 0));
        var ring = Find<ZImage>("combat/second/body/cooldown/waiting");
        foreach (var passed in new[] { 2000, 5000, 7500 })
        {
            var now = TimeOf(() => player.Scene.Now >= used.To + passed);
            // The fill times eight is the seconds left. Used between 1000 and 1020 and read
            // between 3010 and 3030, the wait has lasted 1.99 to 2.03 s, so 5.87 to 6.11 s are
            // accepted with the tenth of a second to spare on both sides.
            Assert.InRange(ring.FillAmount * 8, 7.9f - (now.To - used.From) / 1000f, 8.1f - (now.From - used.To) / 1000f);
        }
        var end = TimeOf(() => Find<CanvasGroup>("combat/second/body/cooldown").Alpha == 0);
        // The shortest wait the frames allow is at most 8.2 s, and the longest at least 7.9 s.
        Assert.True(end.To - used.From >= 7900 && end.From - used.To <= 8200, $"{used} to {end}");
        CallLuaBridge.CloseUI("combat");

        // Whatever happens in a frame may happen at its begin or its end, and some frames are long.
        (long From, long To) TimeOf(Func<bool> condition)
        {
            var frame = (From: 0L, To: player.Scene.Now);
            world.StepUntil(() =>
            {
                // The end of the last frame becomes the begin of this one, so the pair encloses
                // the moment at which the condition came true.
                frame = (frame.To, player.Scene.Now);
                return condition();
            });
            return frame;
        }
    }

    /// <summary>On small, large and wide screens, at once.</summary>
    [Theory]
    [InlineData(1280, 720), InlineData(3840, 2160), InlineData(2560, 1080)]
    public void Nothing_overlaps_or_is_cut_off(int width, int height)
    {
        game.Until(() => !StageMgr.Instance.IsLoading);
        string[] views = ["character", "minimap", "combat", "buffs", "quest_card", "boss"];
        string[] parts = ["character/health", "character/side/quick", "character/side/status", "character/side/buttons", "minimap/frame", "buffs/row", "quest_card/card",
            "boss/bar", "boss/mechanics", "combat/attack", "combat/first", "combat/second", "combat/dash"];
        var (lastWidth, lastHeight) = (Screen.Width, Screen.Height);
        foreach (var view in views)
            CallLuaBridge.OpenUI(view);
        // The quest's card may be missing, so it isn't waited for; the filter below leaves it out
        // if it isn't there.
        game.Until(() => parts.All(part => Views.Exists(part) || part == "quest_card/card"));
        // The size of the screen belongs to the shared game, so it is put back even when a check
        // fails.
        try
        {
            Screen.SetResolution(width, height, false);
            // Two frames let the layout settle at the new size before it is measured.
            EngineHost.Step(0.02f);
            EngineHost.Step(0.02f);
            var areas = parts.Where(Exists).Select(part => (Part: part, Area: AreaOf(Find<RectTransform>(part), part.StartsWith("combat/") ? 0.15f : 0))).ToArray();
            foreach (var (part, area) in areas)
            {
                Assert.True(area.X >= 0 && area.Y >= 0 && area.X + area.Width <= width + 1 && area.Y + area.Height <= height + 1, $"{part} is cut off: {area}");
                // Two areas are apart if one ends before the other begins in either direction,
                // with one pixel allowed for rounding. From 0 to 100 and from 99 to 150 still
                // counts as apart.
                foreach (var (other, its) in areas)
                    Assert.True(part == other || area.X + area.Width <= its.X + 1 || its.X + its.Width <= area.X + 1 || area.Y + area.Height <= its.Y + 1 || its.Y + its.Height <= area.Y + 1,
                        $"{part} at {area} lies over {other} at {its}");
            }
        }
        finally
        {
            Screen.SetResolution(lastWidth, lastHeight, false);
            EngineHost.Step(0.02f);
            foreach (var view in views)
                CallLuaBridge.CloseUI(view);
        }

        // Corners of round buttons are empty.
        static Rect AreaOf(RectTransform rect, float corner)
        {
            var corners = new Vector3[4];
            rect.GetWorldCorners(corners);
            // Corner 0 is the lower left and corner 2 the upper right, so their difference is the
            // size in pixels.
            Vector2 low = ZTransformUtility.WorldToScreenPoint(corners[0], true, null), high = ZTransformUtility.WorldToScreenPoint(corners[2], true, null);
            var size = high - low;
            // Takes the share off at both ends: a button 100 wide with 0.15 begins at 15 and is 70
            // wide.
            return new(low.X + corner * size.X, low.Y + corner * size.Y, (1 - 2 * corner) * size.X, (1 - 2 * corner) * size.Y);
        }
    }

    /// <summary>
    /// Asks for the part's own group to be fully opaque; one that is still fading doesn't count.
    /// </summary>
    static bool IsSeen(Component part) => part.GetComponent<CanvasGroup>()!.Alpha == 1;

    static float Distance(string one, string other) => Vector3.Distance(Find<RectTransform>(one).Position, Find<RectTransform>(other).Position);
}
