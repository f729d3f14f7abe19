extern alias server;

using Orvex;
using Orvex.ZGame;
using Play.Tests.Fishing;
using VeltEngine;
using Zproto;
using static Play.Tests.Scripts;

namespace Play.Tests.Ways;

[Collection(nameof(RunningGame))]
public sealed class PierTests
{
    const int Wish = 201, OfTheStag = 202, OfSupper = 203, Beach = 3;
    const uint Quest = 2, Supper = 2002;

    [Theory]
    [InlineData(60)]
    [InlineData(20)]
    public void Who_runs_to_the_fish_from_the_village_can_cast_at_once(int framesPerSecond)
    {
        using var world = new LocalWorld();
        var (player, walker) = (world.SignIn("maya"), new Walker(world));
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        player.Data.QuestList.FinishQuest[1] = true;
        player.Teleport(new(394, 48.2f, 443, 0));
        world.Until(() => (Walker.Place - new Vector3(394, Walker.Place.Y, 443)).Length < 1 && !SceneSwitchController.Instance.IsRunning && Walker.State == EActorState.ActorStateDefault);
        player.EndTalk(Wish);
        player.EndTalk(OfTheStag);
        player.OnZone(Beach, true);
        player.EndTalk(OfSupper);
        world.Until(() => ShownStepOf(Quest) == Supper);
        walker.Pass(1);

        world.Frame = 1f / framesPerSecond;
        walker.Tap(KeyCode.G);
        world.Until(() => ZPathFindingMgr.Instance.CurStage == EPathFindingStage.EMove);
        world.Until(() => !ZPathFindingMgr.Instance.IsPathFinding, 200);
        walker.Pass(1);
        Assert.True(Walker.Place.Y > 20.5f && Walker.State == EActorState.ActorStateDefault, $"{Walker.State} at {Walker.Place}");
        world.Until(() => Fisherman.IsOffered);
        walker.Tap(KeyCode.F);
        world.Until(() => Walker.State == EActorState.ActorStateFishing);
    }
}
