/*
 * Lets the client's path finding run the player through a local world and watches him frame by
 * frame. The tests run at several frame rates, between random places, by way stone into another
 * land with a broken connection, and to goals that cannot be reached. A run starts with a call of
 * PathFinding; its stage leaves ERequest once the answer is there, and IsPathFinding turns false
 * when he arrives or gives up. Settle has to pass between requests that follow closely.
 */
extern alias server;

using Orvex;
using Orvex.ZGame;
using server::VexorServer.Paths;
using server::VexorServer.World;
using VeltEngine;
using Xunit.Abstractions;
using Zproto;

namespace Client.Tests;

[Collection(nameof(RunningGame))]
public sealed class PathFindingTests(RunningGame game, ITestOutputHelper output)
{
    const int Village = 101, Pass = 102, StoneOnPass = 13;

    /// <summary>Places in each land; WAYS asks for more.</summary>
    static readonly int ways = int.TryParse(Environment.GetEnvironmentVariable("WAYS"), out var count) ? count : 4;

    /// <summary>A hill behind the houses. No way stone is near, but one stands in the forest.</summary>
    static readonly Vector3 hill = new(262, 0, 652), forest = new(860, 35.08f, 734);

    static ZPathFindingMgr Ways => ZPathFindingMgr.Instance;

    /// <summary>
    /// The place where the client shows him, not the one the server holds.
    /// </summary>
    static Vector3 Position => ZEntityMgr.Instance.PlayerEnt!.GetLocalAttrVirtualPos();

    /// <summary>
    /// From 6 to 240 frames a second, because the way covered in one frame, and with it the risk of
    /// running past a corner, depends on the rate.
    /// </summary>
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
        // First the beginning of the switch is awaited, then its end; the second wait alone would
        // be fulfilled before the teleport had begun.
        world.StepUntil(() => SceneSwitchController.Instance.IsRunning);
        world.StepUntil(() => !SceneSwitchController.Instance.IsRunning);
        // Changed after the setup, so that just the run itself takes place at this rate.
        world.Frame = 1f / framesPerSecond;
        Ways.PathFinding(EGoalPosType.Position, Village, 0, hill, null);
        world.StepUntil(() => Ways.CurStage != EPathFindingStage.ERequest);
        Assert.Equal(EPathFindingStage.EMove, Ways.CurStage);
        // How long he stands on the way, at corners or before something.
        var (last, standing, longest, time) = (Position, 0f, 0f, 0f);
        world.StepUntil(() =>
        {
            time += world.Frame;
            // Less than 0.2 m a second counts as standing; at 30 frames a second that is below
            // 0.0067 m a frame. Any real step sets the time back to 0.
            standing = (Position - last).Length < 0.2f * world.Frame ? standing + world.Frame : 0;
            (last, longest) = (Position, time > 1 ? Math.Max(longest, standing) : 0);
            Assert.True(standing < 3, $"He stands at {Position}");
            return !Ways.IsPathFinding;
        });
        // Compared without height, as the hill is given with height 0.
        Assert.True(new Vector2(Position.X - hill.X, Position.Z - hill.Z).Length < 1, $"{Position} after {time} s");
        // One frame at 6 a second lasts 0.167 s, so 0.4 s allow two frames of standing; at 30 a
        // second 0.05 s allow one.
        Assert.True(longest <= (framesPerSecond < 30 ? 0.4f : 0.05f), $"stood {longest} s");

        Ways.PathFinding(EGoalPosType.Position, Village, 0, forest, null);
        world.StepUntil(() => !Ways.IsPathFinding);
        Assert.True(new Vector2(Position.X - forest.X, Position.Z - forest.Z).Length < 1, $"{Position}");
    }

    /// <summary>From one random place to the next, as far as the server sends him there.</summary>
    [Theory]
    [InlineData(Village, 1536)]
    [InlineData(Pass, 1024)]
    public void Nobody_is_stuck_swims_or_falls_on_the_way(int land, float width)
    {
        Assert.Equal(VeltTaskStatus.Succeeded, game.Start);
        using var world = new LocalWorld { Frame = 1 / 30f };
        var player = Enter(world);
        // The land's number as seed gives the same places in each run, so a failure can be
        // repeated. The grid is the server's own.
        var (random, grid, trouble) = (new Random(land), Ground.Of(land, [])!.Grid, new List<string>());
        for (var way = 0; way < ways; way++)
        {
            // In another land his position means nothing on this grid, so here stays -1 and the
            // check for reachability is left out.
            var (floor, here) = (-1, SceneMgr.Instance.SceneId == land ? grid.Nearest(Position, 3) : -1);
            // Draws until there is floor at the place and, if he is in this land, a way to it.
            while (floor < 0 || here >= 0 && !grid.CanReach(here, floor))
                floor = grid.FloorAt(new(random.NextSingle() * width, 50 + random.NextSingle() * 200, random.NextSingle() * 1024));
            var (from, goal) = (Position, grid.PlaceOf(floor));
            Settle(world);
            Ways.PathFinding(EGoalPosType.Position, land, 0, goal, null);
            world.StepUntil(() => Ways.CurStage != EPathFindingStage.ERequest);
            // No way was given to him, so there is nothing to watch.
            if (!Ways.IsPathFinding)
                continue;
            var (last, standing, ground) = (Position, 0f, Position.Y);
            string? what = null;
            world.StepUntil(() =>
            {
                // A change of scene or a teleport moves him at one stroke, so all measurements
                // begin anew there.
                var body = ZEntityMgr.Instance.PlayerEnt!;
                if (SceneSwitchController.Instance.IsRunning || body.StateMachine.CurrentState == EActorState.ActorStateTelePort)
                    (last, standing, ground) = (Position, 0, Position.Y);
                standing = (Position - last).Length < 0.2f * world.Frame ? standing + world.Frame : 0;
                last = Position;
                // Keeps the height at which he last stood firmly; in the air or while slipping the
                // old value stays, and a drop of more than 1 m below it counts as falling.
                ground = body.PlayerCtrlComp!.CharCtrl is { IsGrounded: true, IsSlipped: false } ? Position.Y : ground;
                what = standing > 3 ? "stuck" : body.StateMachine.CurrentState == EActorState.ActorStateSwim ? "swims" : ground - Position.Y > 1 ? "falls" : null;
                // Stopping the path finding also ends this wait, as its condition asks for that.
                if (what != null)
                    Ways.StopPathFinding(false);
                return !Ways.IsPathFinding;
            });
            // An arch that should have been closed.
            world.StepUntil(() => !SceneSwitchController.Instance.IsRunning);
            if (what == null && new Vector2(Position.X - goal.X, Position.Z - goal.Z).Length < 1)
                continue;
            // Without a cause found on the way, the run ended by itself in the wrong place.
            trouble.Add($"{what ?? "ends"} at {Position} on way {way} from {from} to {goal}");
            // Stranded in another land, he starts the next way from there.
            if (SceneMgr.Instance.SceneId != land)
                continue;
            // From there on as if he had arrived.
            player.Teleport(new(goal.X, goal.Y, goal.Z, 0));
            world.StepUntil(() => SceneSwitchController.Instance.IsRunning);
            world.StepUntil(() => !SceneSwitchController.Instance.IsRunning);
        }
        // Written out before the assertion can end the test.
        output.WriteLine(string.Join('\n', trouble));
        Assert.Empty(trouble);
    }

    /// <summary>By way stone to the other land, and up to the bell on foot, though the connection breaks on the way.</summary>
    [Fact]
    public void The_way_to_the_Old_Bell_leads_over_a_way_stone()
    {
        var bell = new Vector3(646, 266, 643);
        Assert.Equal(VeltTaskStatus.Succeeded, game.Start);
        using var world = new LocalWorld { Frame = 1 / 30f };
        using var panel = new ReconnectPanel(insists: true);
        var player = Enter(world);
        world.Show(player, StoneOnPass);
        Ways.PathFinding(EGoalPosType.Position, Pass, 0, bell, null);
        world.StepUntil(() => SceneMgr.Instance.SceneId == Pass && !SceneSwitchController.Instance.IsRunning);
        var start = Position;
        // Breaks the connection when he is well on his way on foot, not while he still arrives.
        world.StepUntil(() => (Position - start).Length > 20);
        // Goes over a copy, as closing links may change the collection.
        foreach (var link in world.Server.WorldLinks.ToList())
            link.Close();
        world.StepUntil(() => !Ways.IsPathFinding);
        Assert.True(new Vector2(Position.X - bell.X, Position.Z - bell.Z).Length < 1, $"{Position}");
    }

    [Fact]
    public void What_cannot_be_reached_leaves_the_player_where_he_is_with_his_keys()
    {
        Assert.Equal(VeltTaskStatus.Succeeded, game.Start);
        using var world = new LocalWorld { Frame = 1 / 30f };
        Enter(world);
        var home = Position;
        // An unreachable place, unknown lands and ids, and coordinates that are no numbers or lie
        // far outside: each request has to end with him within 0.1 m of where he stood.
        foreach (var (type, scene, uid, place) in new (EGoalPosType, int, long, Vector3)[]
        {
            (EGoalPosType.Position, Village, 0, new(835, 26, 492)),     // the island
            (EGoalPosType.Position, 999, 0, hill),
            (EGoalPosType.Npc, Village, 12345, default),
            (EGoalPosType.Npc, -1, 1, default),
            (EGoalPosType.Char, Village, 1, default),
            (EGoalPosType.Collection, Village, long.MaxValue, default),
            (EGoalPosType.Position, Village, 0, new(float.NaN, float.PositiveInfinity, 0)),
            (EGoalPosType.Position, Village, 0, new(-5000, 0, 1e30f)),
        })
        {
            Settle(world);
            Ways.PathFinding(type, scene, uid, place, null);
            world.StepUntil(() => !Ways.IsPathFinding);
            Assert.True((Position - home).Length < 0.1f, $"{type} {scene} {uid} {place}: {Position}");
        }
        Settle(world);
        Ways.PathFinding(EGoalPosType.Position, Village, 0, hill, null);
        // He must really be running before the key is pressed, or it would have nothing to end.
        world.StepUntil(() => (Position - home).Length > 3);
        // A step of his own ends it at once.
        Input.Push(new(InputKind.KeyDown, 0, (int)KeyCode.S, 0, 0));
        var frames = 0;
        world.StepUntil(() => frames++ == 0 || !Ways.IsPathFinding);
        Assert.InRange(frames, 1, 2);
        var stopped = Position;
        // The key is still held, so he now walks by it, which shows that the player has control
        // again.
        world.StepUntil(() => (Position - stopped).Length > 3);
        // Released so that the key does not stay down for the tests that follow in the same
        // client.
        Input.Push(new(InputKind.KeyUp, 0, (int)KeyCode.S, 0, 0));
    }

    /// <summary>Asking again has to wait a little.</summary>
    static void Settle(LocalWorld world)
    {
        // Counts the world's own time, not the clock: at 1/30 s a frame about 33 frames pass.
        var time = 0f;
        world.StepUntil(() => (time += world.Frame) > 1.1f);
    }

    /// <summary>
    /// Returns the server's player once both sides are ready, so the tests can order him about at
    /// once.
    /// </summary>
    static Player Enter(LocalWorld world)
    {
        var player = world.SignIn("ada");
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        return player;
    }
}
