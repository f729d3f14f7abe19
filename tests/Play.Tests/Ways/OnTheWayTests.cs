/*
 * Follows the key G, which runs the player to his task, through the cases that interrupt or
 * prolong a way: other places chosen on the map, deeds in progress, mounts, gates, travel and a
 * lost connection. The constructor signs in and waits until scripts know a goal. Put and Travel
 * move the player on the server and wait for the client to settle; RunTo, Choose and Arrive start
 * and finish ways. Commands go to the Lua module play.way, and results are read from
 * ZPathFindingMgr, a singleton.
 */
extern alias server;

using Orvex;
using Orvex.ZAnim;
using Orvex.ZGame;
using server::VexorServer.World;
using VeltEngine;
using Zproto;
using static Play.Tests.Scripts;
using Peer = server::Zproto;

namespace Play.Tests.Ways;

/// <summary>The key that runs to the task goes on where ways used to end.</summary>
[Collection(nameof(RunningGame))]
public sealed class OnTheWayTests : IDisposable
{
    const int Village = 101, Pass = 102, Bay = 103, Garden = 104, Rooms = 105, ToBay = 801, InVillage = 11, InForest = 12, Elder = 5, Golem = 42, Dance = 402, Stag = 301, StagForTwo = 303, Talk = 1, PickUp = 2;

    /// <summary>
    /// The height is 0 because arrival is judged by DistanceTo, which ignores it.
    /// </summary>
    static readonly Vector3 hill = new(262, 0, 652), camp = new(880, 0, 740);

    readonly LocalWorld world = new() { Frame = 1 / 30f };
    readonly Player player;
    readonly Walker walker;

    public OnTheWayTests()
    {
        (player, walker) = (world.SignIn("nora"), new(world));
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning && Walker.State == EActorState.ActorStateDefault);
        // Without a goal the key would have nowhere to lead, so quest data has to arrive first.
        world.Until(() => Eval<bool>("return require('data.quest_data').goal ~= nil"));
    }

    public void Dispose() => world.Dispose();

    static ZPathFindingMgr Ways => ZPathFindingMgr.Instance;

    /// <summary>
    /// The elder exists on the client, hence isClient; the id is built the same way wherever he is
    /// looked up.
    /// </summary>
    static ZEntity ElderHere => ZEntityMgr.Instance.GetEntity(EntityUuid.OfEntity(EEntityType.EntNpc, Elder, isClient: true))!;

    [Fact]
    public void A_place_from_the_map_is_forgotten_by_who_goes_elsewhere()
    {
        RunTo(Village, hill);
        walker.Pass(2);
        // While he runs the key stops him, and pressed again it resumes. The chosen place
        // therefore has to survive the stop.
        walker.Tap(KeyCode.G);
        Assert.False(Ways.IsPathFinding);
        walker.Pass(1);
        walker.Tap(KeyCode.G);
        Assert.Equal(hill.X, Eval<float>("return require('play.way').aim.place.x"));
        walker.Pass(1);
        // Being put elsewhere drops the choice: the next press leads to the elder, the goal of the
        // task, and no longer to the hill.
        Put(new(440, 48, 400, 0));
        walker.Tap(KeyCode.G);
        Arrive();
        Assert.InRange(DistanceTo(ElderHere.GetLocalAttrVirtualPos()), 0, 3);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]   // and runs there after a jump
    public void A_place_chosen_on_the_way_is_forgotten_where_he_arrives(bool jumps)
    {
        walker.Tap(KeyCode.G);
        walker.Pass(2);
        Assert.True(Ways.IsPathFinding);
        if (jumps)
            walker.Tap(KeyCode.Space);
        // Replaces the run to the task with one to a place 12 m ahead while he is still moving, or
        // in the air.
        RunTo(Village, Walker.Place + new Vector3(0, 0, 12));
        Arrive();
        // Cleared on arrival, so that the next press leads to the task again.
        Assert.True(Eval<bool>("return require('play.way').chosen == nil"));
    }

    /// <summary>The island, the lake, the land behind the island's arch, and rooms that have no way stone.</summary>
    [Theory]
    [InlineData(Village, 841, 26, 491)]
    [InlineData(Village, 740, 20, 434)]
    [InlineData(Pass, 412, 210, 320)]
    [InlineData(Rooms, 100, 40, 100)]
    public void A_place_to_which_no_way_leads_is_forgotten(int scene, float x, float y, float z)
    {
        // Choose instead of RunTo, which would wait for a movement that never starts here.
        Choose(scene, new(x, y, z));
        walker.Pass(2);
        Assert.False(Ways.IsPathFinding);
        // The unreachable place must not be tried again: the key leads to the elder at once.
        walker.Tap(KeyCode.G);
        Arrive();
        Assert.InRange(DistanceTo(ElderHere.GetLocalAttrVirtualPos()), 0, 3);
    }

    [Fact]
    public void Whoever_dances_stops_for_it_and_who_has_walked_on_is_found()
    {
        ZAnimActionPlayMgr.Instance.PlayAction(Dance, true);
        world.Until(() => Walker.State == EActorState.ActorStateAction, 1);
        walker.Pass(1);
        walker.Tap(KeyCode.G);
        // The run has to end the dance by itself, without waiting for it to finish.
        world.Until(() => Ways.CurStage == EPathFindingStage.EMove, 3);
        var elder = ElderHere;
        var place = elder.GetLocalAttrVirtualPos() + new Vector3(8, 0, 0);
        world.Until(() =>
        {
            // Set again at every check, so that nothing moves him back. The run is over only when
            // it ends at the new place, 8 m from where he stood at the start.
            elder.SetLocalAttrVirtualPos(place);
            return DistanceTo(place) < 2.5f && !Ways.IsPathFinding;
        }, 60);
    }

    /// <summary>A bolt, a whistle for the fox, a dash, a jump.</summary>
    [Theory]
    [InlineData(KeyCode.T)]
    [InlineData(KeyCode.Z)]
    [InlineData(KeyCode.LeftShift)]
    [InlineData(KeyCode.Space)]
    public void Whoever_is_at_something_runs_as_soon_as_it_is_over(KeyCode deed)
    {
        Begin(deed);
        world.Until(() => Ways.CurStage == EPathFindingStage.EMove, 5);
    }

    [Fact]
    public void Whoever_steers_or_presses_the_key_again_meanwhile_stays()
    {
        // G takes the waiting wish back, and S steers by hand; either must cancel it.
        foreach (var key in (ReadOnlySpan<KeyCode>)[KeyCode.G, KeyCode.S])
        {
            Begin(KeyCode.Z);
            walker.Pass(0.2f);
            Walker.Hold(key, true);
            walker.Pass(0.2f);
            Walker.Hold(key, false);
            // Long enough for the deed to end, after which a wish still waiting would start the
            // run.
            walker.Pass(3);
            // The key is part of the compared value only so that a failure says which of the two
            // it was.
            Assert.Equal((key, false), (key, Ways.IsPathFinding));
            walker.Tap(KeyCode.G);
            Assert.Equal((key, true), (key, Ways.IsPathFinding));
            // Stops the run that proved the key still works, so that the next round starts from
            // rest.
            walker.Tap(KeyCode.G);
            walker.Pass(1);
        }
    }

    /// <summary>
    /// Leaves a wish waiting: the deed must have begun before G is pressed, and the press must not
    /// start a run yet.
    /// </summary>
    void Begin(KeyCode deed)
    {
        walker.Tap(deed);
        world.Until(() => Walker.State != EActorState.ActorStateDefault, 1);
        walker.Tap(KeyCode.G);
        Assert.False(Ways.IsPathFinding);
    }

    [Fact]
    public void Behind_a_way_stone_he_rides_on()
    {
        // Both way stones are made known, so the way to the camp can go by stone.
        world.Show(player, InVillage, InForest);
        Put(new(402, 47.8f, 443, 0));
        Run($"require('play.mounts').Call({Stag})");
        world.Until(() => Walker.Character.GetRideStage() == ERideStage.ERiding);
        walker.Pass(1);
        RunTo(Village, camp);
        // He is off the mount while he travels. Waiting for this first keeps the next line from
        // being met by the ride before the journey.
        world.Until(() => Walker.Character.GetRideStage() == ERideStage.ERideNone);
        world.Until(() => Walker.Character.GetRideStage() == ERideStage.ERiding && Ways.CurStage == EPathFindingStage.EMove, 10);
        Arrive();
        Assert.InRange(DistanceTo(camp), 0, 3);
    }

    /// <summary>In whose saddle nobody can be spoken to. Where frames are long, it stops farther away.</summary>
    [Fact]
    public void From_a_mount_for_two_he_gets_off_before_the_elder()
    {
        world.Frame = 1 / 8f;
        Put(new(417.4f, 46, 440.5f, 0));
        Run($"require('play.mounts').Call({StagForTwo})");
        world.Until(() => Walker.State == EActorState.ActorStateRideControl && Walker.Character.GetRideStage() == ERideStage.ERiding);
        walker.Pass(1);
        walker.Tap(KeyCode.G);
        Arrive();
        world.Until(() => ZInteractionMgr.Instance.CheckInteractionUI(ElderHere.Uuid, Talk), 5);
    }

    [Fact]
    public void While_the_connection_is_lost_he_stays()
    {
        // The run must have started, or the next check would pass without the window doing
        // anything.
        RunTo(Village, hill);
        Run("Z.UIMgr:Open('reconnect')");
        world.Until(() => !Ways.IsPathFinding, 2);
        // Closed again here because the window belongs to the game and would outlast the test.
        Run("Z.UIMgr:Close('reconnect')");
    }

    [Fact]
    public void Behind_the_gate_of_the_cottage_the_way_goes_on()
    {
        Vector3 bed = new(470, 41, 424);
        Put(new(430, 48, 440, 0));
        RunTo(Garden, bed);
        // Movement in the new scene shows that the run was taken up behind the gate and not just
        // ended there.
        world.Until(() => SceneMgr.Instance.SceneId == Garden && Ways.CurStage == EPathFindingStage.EMove);
        Arrive();
        Assert.InRange(DistanceTo(bed), 0, 3);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]   // travels instead while he still runs
    public void Who_broke_off_the_way_to_a_gate_stays_where_he_travels_later(bool isStopped)
    {
        RunTo(Garden, new(470, 41, 424));
        walker.Pass(1);
        // A cutscene breaks the way off. In the other case it is still running when he is sent to
        // another scene.
        if (isStopped)
            Ways.InCutsceneChanged(true);
        Travel(Bay, ToBay);
        var place = Walker.Place;
        walker.Pass(2);
        // In the bay he must stand exactly where he arrived: a remembered way to the garden would
        // have moved him within that time.
        Assert.Equal((false, place), (Ways.IsPathFinding, Walker.Place));
    }

    /// <summary>The village's way stone is not known yet.</summary>
    [Fact]
    public void From_the_bay_he_rides_through_the_arch_and_on()
    {
        Travel(Bay, ToBay);
        Run($"require('play.mounts').Call({Stag})");
        world.Until(() => Walker.Character.GetRideStage() == ERideStage.ERiding);
        walker.Pass(1);
        walker.Tap(KeyCode.G);
        // All three at once: in the village, back in the saddle and moving on.
        world.Until(() => SceneMgr.Instance.SceneId == Village && Walker.Character.GetRideStage() == ERideStage.ERiding && Ways.CurStage == EPathFindingStage.EMove, 40);
    }

    [Fact]
    public void Where_lost_things_lie_he_runs_on_to_one()
    {
        const uint quest = 1, search = 1002;
        (player.Data.QuestList ??= new()).QuestMap[quest] = new() { Id = quest, StepId = search, StepStatus = Peer.EQuestStepStatus.QuestStepGoing, TargetNum = { [0] = 0 }, TargetMaxNum = { [0] = 3 } };
        player.Data.QuestList.TrackingId = quest;
        Put(new(840, 35, 690, 0));
        world.Until(() => Eval<bool>($"local quests = require('data.quest_data') return quests.steps[{quest}] == {search} and quests.goal.PosType == Orvex.ZGame.EGoalPosType.Zone"));
        walker.Tap(KeyCode.G);
        // The goal is an area, but the run must end at one of the things in it, near enough to
        // pick up.
        world.Until(() => ZInteractionMgr.Instance.CheckInteractionUI(EntityUuid.OfEntity(EEntityType.EntCollection, 1), PickUp), 60);
    }

    [Fact]
    public void The_view_is_on_the_enemy_to_whom_he_has_run()
    {
        Put(new(800, 35, 660, 90));
        // He faces 90 and the view 270, so it has to turn for the check to pass.
        walker.Look(270, 20);
        Run($"""
            local at = Orvex.ZGame.GoalPosInfo.New(1, {Village}, {Golem}, Orvex.ZGame.EGoalPosType.Monster, 0)
            require('play.way').Run({Village}, at.Pos, at)
            """);
        Arrive();
        walker.Pass(1);
        var way = ZEntityMgr.Instance.GetEntity(EntityUuid.OfEntity(EEntityType.EntMonster, Golem))!.GetLocalAttrVirtualPos() - Walker.Place;
        // Atan2(X, Z) gives the direction as a turn from the Z axis, as the camera does.
        // DeltaAngle takes the short way round: 350 and 10 are 20 apart.
        Assert.InRange(MathF.Abs(Mathf.DeltaAngle(Camera.Main!.Transform.EulerAngles.Y, MathF.Atan2(way.X, way.Z) * Mathf.Rad2Deg)), 0, 45);
    }

    /// <summary>
    /// Measured on the ground plane, so places given without a height can be compared.
    /// </summary>
    static float DistanceTo(Vector3 place) => new Vector2(place.X - Walker.Place.X, place.Z - Walker.Place.Z).Length;

    void Put(Place place)
    {
        player.Teleport(place);
        world.Until(() => DistanceTo(new(place.X, 0, place.Z)) < 2 && !SceneSwitchController.Instance.IsRunning && Walker.State == EActorState.ActorStateDefault);
        // Ways follow each other no faster.
        walker.Pass(1);
    }

    /// <summary>
    /// Moves him through a transfer point on the server, then waits until the client has the scene
    /// and stands still.
    /// </summary>
    void Travel(int scene, int transfer)
    {
        player.Order(scene, transfer);
        world.Until(() => SceneMgr.Instance.SceneId == scene && !SceneSwitchController.Instance.IsRunning && Walker.State == EActorState.ActorStateDefault);
        walker.Pass(1);
    }

    /// <summary>
    /// Returns only once he moves, so it suits reachable places alone.
    /// </summary>
    void RunTo(int scene, Vector3 place)
    {
        Choose(scene, place);
        world.Until(() => Ways.CurStage == EPathFindingStage.EMove);
    }

    static void Choose(int scene, Vector3 place) => Run($"require('play.way').Run({scene}, Vector3.New({place.X}, {place.Y}, {place.Z}))");

    /// <summary>
    /// Waits for movement first: before the run begins IsPathFinding can still be false, and the
    /// second wait would end at once.
    /// </summary>
    void Arrive()
    {
        world.Until(() => Ways.CurStage == EPathFindingStage.EMove);
        world.Until(() => !Ways.IsPathFinding, 100);
    }
}
