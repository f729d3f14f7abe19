extern alias server;

using Orvex;
using Orvex.Utility;
using Orvex.ZGame;
using Orvex.ZUi;
using server::VexorServer.Fights;
using VeltEngine;
using static Client.Tests.Encounter;
using static Client.Tests.Views;

namespace Client.Tests;

/// <summary>What a player sees while he fights, held against the server.</summary>
[Collection(nameof(RunningGame))]
public sealed class FightScreenTests(RunningGame game)
{
    const int Slam = 1203;
    const string Hud = "'combat', 'buffs', 'pointers', 'guide'";

    [Fact]
    public void The_golem_is_seen_to_prepare_what_it_does()
    {
        game.Until(() => !StageMgr.Instance.IsLoading);
        for (var guide = 1; guide <= 3; guide++)
            LocalUserDataManager.SetBoolByLua(0, $"GUIDE_{guide}", false);
        using var world = new LocalWorld();
        var player = SignIn(world);
        LuaClient.GetMainState().Run($"for _, view in ipairs({{ {Hud} }}) do Z.UIMgr:Open(view) end", "@test");
        Meet(world, player, Golem);
        var frames = 0;
        world.OnFrame = () =>
        {
            ZServerTime.Instance.ForceSyncServerTime();
            if (frames++ % 100 == 0)
                player.AddBuff(Fighter.Protected, 1, null);
        };
        world.StepUntil(() => Exists("boss/bar") && Text("boss/bar/name") == "Stone Golem");

        // Beginners are shown what to press, one thing after the other.
        world.StepUntil(() => Find<CanvasGroup>("guide").Alpha == 1);
        Assert.True(Distance("guide/frame", "combat/attack") < 0.1f);
        var strike = Striking();
        world.StepUntil(() =>
        {
            strike();
            return Exists("battle_hit") && Distance("guide/frame", "combat/first") < 0.1f;
        });
        Input.Push(new(InputKind.MouseUp, 0, 0, 0, 0));

        // It slams when the countdown says so.
        world.StepUntil(() => DBMMgr.Instance.DbmInfoDict.ContainsKey(Slam));
        var announced = DBMMgr.Instance.DbmInfoDict[Slam];
        Assert.Equal(("Slam", 10), (announced.Name, announced.Duration));
        world.StepUntil(() => DBMMgr.Instance.DbmInfoDict[Slam].BeginTime != announced.BeginTime);
        Assert.InRange(DBMMgr.Instance.DbmInfoDict[Slam].BeginTime - announced.EndTime, 0, 400);

        // Nothing of it is left for who has gone.
        player.Teleport(player.Scene.Born);
        world.StepUntil(() => DBMMgr.Instance.DbmInfoDict.Count == 0 && !Exists("boss") && !Exists("battle_hit") && Find<CanvasGroup>("guide").Alpha == 0);
        LuaClient.GetMainState().Run($"for _, view in ipairs({{ {Hud} }}) do Z.UIMgr:Close(view) end", "@test");
    }

    /// <summary>Eight seconds, and the server would refuse the bolt just as long. Rings follow the clock on the wall.</summary>
    [Fact]
    public void A_ring_runs_as_long_as_the_server_waits()
    {
        game.Until(() => !StageMgr.Instance.IsLoading);
        using var world = new LocalWorld(new() { Clock = new WallClock() });
        var player = SignIn(world);
        CallLuaBridge.OpenUI("combat");
        Meet(world, player, Wolf);
        world.StepUntil(() => Exists("combat/second/body/icon"));
        Input.Push(new(InputKind.KeyDown, 0, (int)KeyCode.T, 0, 0));
        world.StepUntil(() => player.State == server::Zproto.EActorState.ActorStateSkill);
        var used = player.Scene.Now;
        Input.Push(new(InputKind.KeyUp, 0, (int)KeyCode.T, 0, 0));
        var ring = Find<ZImage>("combat/second/body/cooldown/waiting");
        foreach (var passed in new[] { 2000, 5000, 7500 })
        {
            world.StepUntil(() => player.Scene.Now >= used + passed);
            Assert.Equal(8 - (player.Scene.Now - used) / 1000f, ring.FillAmount * 8, 0.1f);
        }
        world.StepUntil(() => Find<CanvasGroup>("combat/second/body/cooldown").Alpha == 0);
        Assert.InRange(player.Scene.Now - used, 7900, 8200);
        CallLuaBridge.CloseUI("combat");
    }

    sealed class WallClock : TimeProvider;

    static float Distance(string one, string other) => Vector3.Distance(Find<RectTransform>(one).Position, Find<RectTransform>(other).Position);
}
