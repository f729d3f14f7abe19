extern alias server;

using Orvex;
using Orvex.ZGame;
using server::VexorServer.World;
using VeltEngine;
using Zproto;

namespace Play.Tests.Moves;

/// <summary>Who is where nobody gets on is brought back, and nobody else.</summary>
[Collection(nameof(RunningGame))]
public sealed class RescueTests : IDisposable
{
    readonly LocalWorld world = new() { Frame = 0.02f };
    readonly Walker walker;
    Player player;

    public RescueTests()
    {
        (player, walker) = (world.SignIn("lorna"), new(world));
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning && Walker.State == EActorState.ActorStateDefault);
    }

    public void Dispose() => world.Dispose();

    /// <param name="gate">the way into homes</param>
    [Theory]
    [InlineData(101, 0, 336, 25, 434)]     // the lake's water goes on there
    [InlineData(101, 0, 837, 5, 492)]      // under the arch to the pass
    [InlineData(102, 0, -30, 150, 190)]
    [InlineData(103, 0, 346, 10, 271)]
    [InlineData(103, 0, -30, 50, 258)]     // the nearest shore is a rock's edge
    [InlineData(104, 501, 700, 5, 500)]    // behind the garden's border there is good ground
    [InlineData(105, 503, 100, 5, 100)]
    [InlineData(105, 503, 100, 15, 100)]   // on the ceiling
    public void Who_has_lost_the_ground_is_back_soon_though_he_signs_out_there(int land, int gate, float x, float y, float z)
    {
        GoTo(land, gate);
        foreach (var signsOut in new[] { false, true })
        {
            player.Teleport(new(x, y, z, 0));
            if (signsOut)
            {
                world.SignOut();
                player = world.SignIn("lorna");
                world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
            }
            else
                walker.Pass(0.5f);
            world.Until(IsSafe, 10);
            walker.Pass(1);
            Assert.True(IsSafe() && player.Scene.Id == land, $"in {player.Scene.Id} at {Walker.Place}");
        }
    }

    [Theory]
    [InlineData(102, 537, 164, 468, false)]
    [InlineData(103, 488, 112, 124, false)]
    [InlineData(102, 90.5f, 261.7f, 160.2f, false)]   // at the bottom one stands firmly
    [InlineData(101, 865.7f, 117.2f, 35.3f, true)]
    public void No_cleft_holds_anybody_who_tries_all_sides(int land, float x, float y, float z, bool jumps)
    {
        const float eachSide = 3, eachJump = 0.4f;
        GoTo(land);
        Put(x, y, z);
        // Turned otherwise he may get out by himself.
        walker.Look(30, 10);
        var (sides, begin, version) = ((KeyCode[])[KeyCode.W, KeyCode.D, KeyCode.S, KeyCode.A], Time.Now, player.MoveVersion);
        world.Until(() =>
        {
            var tried = Time.Now - begin;
            for (var side = 0; side < sides.Length; side++)
                Walker.Hold(sides[side], side == (int)(tried / eachSide) % sides.Length);
            Walker.Hold(KeyCode.Space, jumps && tried % eachJump < eachJump / 2);
            return player.MoveVersion != version;
        }, 60);
        Array.ForEach([KeyCode.Space, .. sides], key => Walker.Hold(key, false));
        world.Until(IsSafe, 5);
    }

    /// <summary>He is warned before.</summary>
    /// <param name="yaw">where he runs to</param>
    [Theory]
    [InlineData(914, 213, 305, 90)]
    [InlineData(931, 271.5f, 897, 90)]   // far from the middle of the border
    [InlineData(597, 231, 104, 180)]
    public void Who_runs_off_the_rim_of_the_pass_is_taken_up_again_from_below_the_clouds(float x, float y, float z, float yaw)
    {
        const float clouds = 120;
        const int turnBack = 100005;
        GoTo(102);
        Put(x, y, z);
        var version = player.MoveVersion;
        walker.Look(yaw, 10);
        Walker.Hold(KeyCode.W, true);
        world.Until(() => Walker.Place.Y < clouds, 20);
        world.Until(() => Scripts.Eval<int>("local tips = Z.UIMgr.open.tips return tips and tips.tip and tips.tip.id or 0") == turnBack, 2);
        world.Until(() => player.MoveVersion != version, 12);
        world.Until(IsSafe, 5);
        Assert.InRange(Walker.Place.Y, clouds, float.PositiveInfinity);
        // He still runs, but away from the rim.
        walker.Pass(6);
        Walker.Hold(KeyCode.W, false);
        Assert.InRange(Walker.Place.Y, clouds, float.PositiveInfinity);
    }

    /// <param name="yaw">where he runs to</param>
    [Theory]
    [InlineData(101, 345, 53, 434, 0)]
    [InlineData(102, 477, 205, 110, 136)]
    [InlineData(101, 970.75f, 25.9f, 403.25f, 70)]   // up slopes where he hangs until he turns round
    [InlineData(103, 451.75f, 73.9f, 186.75f, 79)]
    [InlineData(103, 483.87f, 97.67f, 260, 0)]       // rocks stand behind him too, but not on all sides
    public void Who_runs_against_something_stays_there(int land, float x, float y, float z, float yaw)
    {
        GoTo(land);
        Put(x, y, z);
        var version = player.MoveVersion;
        walker.Look(yaw, 10);
        Walker.Hold(KeyCode.W, true);
        walker.Pass(15);
        Assert.Equal(version, player.MoveVersion);
    }

    [Fact]
    public void Who_stands_below_a_seam_of_the_ceiling_stays_there()
    {
        GoTo(105, 503);
        Put(103, 10, 98.2f);
        var version = player.MoveVersion;
        walker.Pass(5);
        Assert.Equal(version, player.MoveVersion);
    }

    [Fact]
    public void Who_floats_beside_the_land_may_come_back_by_himself()
    {
        player.Teleport(new(-30, 300, 434, 0));
        world.Until(() => Walker.State == EActorState.ActorStateFall);
        var version = player.MoveVersion;
        // One jump right after the other: he may be helped after a second and a half.
        for (var jumps = 0; jumps < 7 && Walker.State != EActorState.ActorStateFlow; jumps++)
            walker.Tap(KeyCode.Space);
        walker.Pass(5);
        Assert.Equal((version, EActorState.ActorStateFlow), (player.MoveVersion, Walker.State));
    }

    void GoTo(int land, int gate = 0)
    {
        if (player.Scene.Id != land)
            player.Order(land, gate);
        world.StepUntil(() => SceneMgr.Instance.SceneId == land && player.IsInScene && !SceneSwitchController.Instance.IsRunning);
    }

    void Put(float x, float y, float z)
    {
        player.Teleport(new(x, y, z, 0));
        walker.Pass(0.5f);
        world.StepUntil(() => !SceneSwitchController.Instance.IsRunning && Walker.State == EActorState.ActorStateDefault);
    }

    /// <summary>He stands where one can walk to the entrance.</summary>
    bool IsSafe()
    {
        if (SceneSwitchController.Instance.IsRunning || Walker.State != EActorState.ActorStateDefault)
            return false;
        if (player.Scene.Ground is not { } ground || player.Scene.House != null)
            return player.Place.DistanceTo(player.Scene.Born) < 2;
        return ground.Grid.Nearest(Walker.Place, 1, ground.FloorNear(player.Scene.Born)) >= 0;
    }
}
