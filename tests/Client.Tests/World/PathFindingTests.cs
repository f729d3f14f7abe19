extern alias server;

using Orvex;
using Orvex.ZGame;
using server::VexorServer.World;
using VeltEngine;

namespace Client.Tests;

[Collection(nameof(RunningGame))]
public sealed class PathFindingTests(RunningGame game)
{
    const int Village = 101, Pass = 102;

    /// <summary>A hill behind the houses. No way stone is near.</summary>
    static readonly Vector3 hill = new(262, 0, 652);

    static ZPathFindingMgr Ways => ZPathFindingMgr.Instance;

    static Vector3 Position => ZEntityMgr.Instance.PlayerEnt!.GetLocalAttrVirtualPos();

    [Theory]
    [InlineData(6)]
    [InlineData(10)]
    [InlineData(30)]
    [InlineData(60)]
    [InlineData(240)]
    public void The_character_runs_to_a_place_on_the_map(int framesPerSecond)
    {
        Assert.Equal(VeltTaskStatus.Succeeded, game.Start);
        using var world = new LocalWorld();
        var player = Enter(world);
        player.Teleport(new(400, 48, 434, 0));
        world.StepUntil(() => SceneSwitchController.Instance.IsRunning);
        world.StepUntil(() => !SceneSwitchController.Instance.IsRunning);
        world.Frame = 1f / framesPerSecond;
        Ways.PathFinding(EGoalPosType.Position, Village, 0, hill, null);
        world.StepUntil(() => Ways.CurStage != EPathFindingStage.ERequest);
        Assert.Equal(EPathFindingStage.EMove, Ways.CurStage);
        // How long he stands on the way, at corners or before something.
        var (last, standing, longest, time) = (Position, 0f, 0f, 0f);
        world.StepUntil(() =>
        {
            time += world.Frame;
            standing = (Position - last).Length < 0.2f * world.Frame ? standing + world.Frame : 0;
            (last, longest) = (Position, time > 1 ? Math.Max(longest, standing) : 0);
            Assert.True(standing < 3, $"He stands at {Position}");
            return !Ways.IsPathFinding;
        });
        Assert.True(new Vector2(Position.X - hill.X, Position.Z - hill.Z).Length < 1, $"{Position} after {time} s");
        Assert.True(longest <= (framesPerSecond < 30 ? 0.4f : 0.05f), $"stood {longest} s");
    }

    static Player Enter(LocalWorld world)
    {
        var player = world.SignIn("ada");
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        return player;
    }
}
