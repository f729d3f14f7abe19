/*
 * Checks the two ways of getting about: running along a found path, and travelling to a way stone,
 * which works only for stones already visited. One player goes through it all in order, and the
 * order matters: the forest stone is refused first, then visited, then reached. Travel and Rest
 * wait for the previous move to end before the next is asked for.
 */
extern alias server;

using Orvex;
using Orvex.ZGame;
using static Play.Tests.Scripts;

namespace Play.Tests.Ways;

[Collection(nameof(RunningGame))]
public sealed class WayStoneTests
{
    const int World = 101, Pass = 102, Village = 11, Forest = 12, OnPass = 13;

    static string Tip => Eval<string>("local tips = Z.UIMgr.open.tips return tips and tips.isReady and tips.ui.lab_text.text or ''")!;

    [Fact]
    public void One_walks_short_ways_and_travels_only_where_one_has_been()
    {
        using var world = new LocalWorld();
        var player = world.SignIn("nina");
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        player.Teleport(new(402, 47.8f, 443, 0));
        // The tip naming the place shows that the visit has been noticed.
        world.Until(() => Tip.Contains("Lanternfold"));

        var born = player.Scene.Born;
        Rest();
        Run($"require('play.way').Run({World}, Vector3.New({born.X}, {born.Y}, {born.Z}))");
        world.Until(() => ZPathFindingMgr.Instance.IsPathFinding);
        world.Until(() =>
        {
            // Checked on every round, because a journey that is over by the end would leave him at
            // the same spot.
            Assert.False(SceneSwitchController.Instance.IsRunning, "travels");
            return !ZPathFindingMgr.Instance.IsPathFinding;
        });
        Assert.InRange(player.Place.DistanceTo(born), 0, 3);

        Travel(World, Forest);
        // A refusal brings nothing to wait for, so time is given for a journey to begin and his
        // place is checked afterwards.
        new Walker(world).Pass(2);
        Assert.InRange(player.Place.DistanceTo(born), 0, 3);
        // Where the way from the pier to the forest leads by.
        player.Teleport(new(871, 32.2f, 712.6f, 0));
        world.Until(() => Tip.Contains("Bluepine"));
        Travel(World, Village);
        world.Until(() => player.Place.DistanceTo(new(404, 47.7f, 441, 0)) < 5);
        Travel(World, Forest);
        world.Until(() => player.Place.DistanceTo(new(857, 34.8f, 733, 0)) < 5);
        Travel(Pass, OnPass);
        new Walker(world).Pass(2);
        Assert.Equal(World, player.Scene.Id);

        void Travel(int scene, int stone)
        {
            Rest();
            LuaAsyncBridge.ClientReqSwitchSceneByTransfer(scene, stone);
        }

        void Rest() => world.Until(() => !SceneSwitchController.Instance.IsRunning && Walker.State == Zproto.EActorState.ActorStateDefault);
    }
}
