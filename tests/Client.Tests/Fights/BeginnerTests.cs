extern alias server;

using Orvex;
using Orvex.ZGame;
using server::VexorServer.Fights;
using server::VexorServer.World;
using VeltEngine;
using Xunit.Abstractions;
using Zproto;
using static Client.Tests.Encounter;

namespace Client.Tests;

/// <summary>Who has never fought before sees his enemies and defeats them. What a fight was like stands in the output.</summary>
[Collection(nameof(RunningGame))]
public sealed class BeginnerTests : IDisposable
{
    const int MiddleButton = 2, Tries = 2;
    const float Before = 7;

    readonly ITestOutputHelper output;
    readonly LocalWorld world;
    readonly Player player;

    public BeginnerTests(RunningGame game, ITestOutputHelper output)
    {
        game.Until(() => !StageMgr.Instance.IsLoading);
        this.output = output;
        world = new() { Frame = 1 / 30f };
        player = SignIn(world);
    }

    public void Dispose() => world.Dispose();

    /// <param name="turn">degrees between the view and the enemy at the beginning</param>
    /// <param name="unseen">the greatest share of the time in which the enemy may be outside the picture</param>
    [Theory]
    [InlineData(Wolf, 0, 0.05f)]
    [InlineData(Troll, 0, 0.05f)]
    [InlineData(Golem, 0, 0.05f)]
    [InlineData(Golem, 180, 0.1f)]
    public void A_beginner_sees_whom_he_fights_and_wins(int id, int turn, float unseen)
    {
        for (var i = 1;; i++)
        {
            var report = new Beginner(world, player).Fight(Face(id, turn));
            output.WriteLine($"{report}");
            Assert.InRange(report.Unseen, 0, unseen);
            Assert.InRange(report.UnseenBlows, 0, unseen);
            if (report.HasWon)
                return;
            Assert.True(i < Tries, "He falls again and again.");
            world.Until(() => !player.IsDead && player.Health == player.MaxHealth, 60);
        }
    }

    /// <summary>Where he has seen nobody yet the first press turns the view to where he looks, and the next one locks.</summary>
    [Fact]
    public void A_locked_enemy_stays_in_the_picture()
    {
        var (golem, walker) = (Face(Golem, 180), new Walker(world));
        player.AddBuff(Fighter.Protected, 1, null);
        LuaClient.GetMainState().Run("Z.UIMgr:Open('target')", "@tests");
        walker.Tap(KeyCode.S);
        walker.Tap(KeyCode.S);
        walker.Tap(KeyCode.S);
        Press();
        walker.Pass(1);
        Assert.Equal(0, ZWorld.Instance.LockTargetUuid);
        Press();
        Assert.Equal(golem.Uuid, ZWorld.Instance.LockTargetUuid);
        walker.Pass(1);
        foreach (var key in new[] { KeyCode.D, KeyCode.A, KeyCode.S })
        {
            Input.Push(new(InputKind.KeyDown, 0, (int)key, 0, 0));
            for (var i = 0; i < 60; i++)
            {
                walker.Pass(world.Frame);
                Assert.True(FightReport.Sees(golem), $"with {key} after {i} frames at {Walker.Place}, it at {golem.GetLocalAttrVirtualPos()}");
            }
            Input.Push(new(InputKind.KeyUp, 0, (int)key, 0, 0));
        }

        void Press()
        {
            Input.Push(new(InputKind.MouseDown, 0, MiddleButton, 0, 0));
            walker.Pass(0.1f);
            Input.Push(new(InputKind.MouseUp, 0, MiddleButton, 0, 0));
            walker.Pass(0.4f);
        }
    }

    ZEntity Face(int id, int turn)
    {
        var monster = Find(player, id);
        player.Teleport(monster.Place with { X = monster.Place.X + Before, Dir = 270 + turn });
        world.StepUntil(() => ZEntityMgr.Instance.GetEntity(monster.Uuid)?.Model?.AnimComp is { IsLoadedCompleted: true } && !StageMgr.Instance.IsLoading);
        world.Until(() => Walker.State == EActorState.ActorStateDefault);
        return ZEntityMgr.Instance.GetEntity(monster.Uuid)!;
    }
}
