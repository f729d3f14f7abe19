/*
 * Checks how a player is guided: the line on the ground, the flag over a goal, answers to
 * questions about ways, the choice between routes, and the red rim at low health. Most tests start
 * a Stage with a server, hand GoalGuideMgr a rented list of goals and let frames run until the
 * line in Way appears. They set the guide to null before returning the list to its pool, because
 * the manager is a singleton and the next renter may fill that list with something else.
 */
using System.Reflection;
using DAraz.Pool.Collections;
using Halvor.Rendering;
using Orvex;
using Orvex.ZGame;
using Orvex.ZUi;
using VeltEngine;
using Zproto;
using static Play.Tests.Scripts;

namespace Play.Tests.Ways;

[Collection(nameof(RunningGame))]
public sealed class GuidanceTests
{
    /// <summary>Behind the houses of the village.</summary>
    static readonly Vector3 hill = new(262, 0, 652);

    [Fact]
    public void A_line_on_the_ground_leads_to_the_followed_goal()
    {
        using var stage = new Stage(withServer: true).Player();
        var (guides, scene) = (GoalGuideMgr.Instance, SceneMgr.Instance.SceneId);
        var goals = ZList<GoalPosInfo>.Rent();
        goals.Add(PlaceIn(scene, hill));
        guides.SetQuestGoalGuide(goals);
        stage.Until(() => guides.Way.Count > 0);
        // The player's own place comes first, so the gap between him and the start of the line is
        // measured too.
        var line = guides.Way.Prepend(stage.Me.GetLocalAttrVirtualPos()).ToList();
        var steps = line.Zip(line.Skip(1), (a, b) => (b - a).Length).ToList();
        Assert.All(steps, step => Assert.InRange(step, 0, 2.001f));
        // Steps of at most 2 m over about 60 m give some 30 points, so the indices 10 and 12 used
        // below exist.
        Assert.InRange(steps.Sum(), 58, 62);
        var grid = stage.Account!.Scene.Ground!.Grid;
        // A floor of at least 0 means the grid knows ground there; the message names the point
        // that fails.
        Assert.All(line, place => Assert.True(grid.FloorAt(place) >= 0, $"{place} lies in something"));

        // Who goes along it leaves it behind him; scripts hear once that he is there.
        Run("reached = {} Z.Events.Add('GOAL_DISTANCE_REACH', function(_, check) table.insert(reached, check) end, reached)");
        guides.AddGoalDistanceCheck(3, PlaceIn(scene, line[10]), 2);
        // The same coordinates in another scene. This check must stay silent, which is why a
        // single entry with id 3 is expected below.
        guides.AddGoalDistanceCheck(4, PlaceIn(scene + 1, line[10]), 2);
        // The run ends two points beyond the checked place, so he passes through its radius of 2
        // and leaves it again.
        ZPathFindingMgr.Instance.PathFinding(EGoalPosType.Position, scene, 0, line[12], null);
        stage.Until(() => !ZPathFindingMgr.Instance.IsPathFinding);
        // The line has to begin at his new place; points he has passed would lie farther than 3 m
        // away.
        stage.Until(() => guides.Way.Count > 0 && (guides.Way[0] - stage.Me.GetLocalAttrVirtualPos()).Length < 3);
        Run("Z.Events.RemoveAll(reached) assert(#reached == 1 and reached[1] == 3, #reached)");

        guides.RemoveGoalDistanceCheck(4);
        guides.SetQuestGoalGuide(null);
        // No frame passes in between: taking the goal away clears the line at once.
        Assert.Empty(guides.Way);
        ZList<GoalPosInfo>.Return(ref goals!);
    }

    [Fact]
    public void Who_is_only_there_in_another_part_of_the_story_has_no_mark()
    {
        const int elder = 5;
        using var stage = new Stage(withServer: true).Player();
        CallLuaBridge.OpenUI("surroundings");
        stage.Until(() => Eval<bool>("return Z.UIMgr.open.surroundings.isReady == true"));
        var flag = Eval<GuideFlag>("return Z.UIMgr.open.surroundings.ui.flag_goal")!;
        flag.SetGoalPosInfo(new(1, SceneMgr.Instance.SceneId, elder, EGoalPosType.Npc, 0));
        // The elder belongs to layer 0. Going to 1 and back shows that the flag vanishes and also
        // returns.
        foreach (var layer in (int[])[0, 1, 0])
        {
            stage.Me.SetAttr(EAttrType.AttrVisualLayerUid, layer);
            stage.Until(() => flag.GetComponent<ZUIComp>()!.IsVisible == (layer == 0));
        }
        // A template may name another node that is the flag.
        var node = new Scenode("other").AddComponent<RectTransform>();
        node.SetParent(flag.Transform.Parent, false);
        // Init has to work with a node that is already set, so the private field is filled first
        // and the flag is then taken through UnInit and Init.
        typeof(GuideFlag).GetField("flagTrans_", BindingFlags.Instance | BindingFlags.NonPublic)!.SetValue(flag, node);
        flag.UnInit();
        flag.Init();
        flag.Transform.LocalPosition = default;
        flag.SetGoalPosInfo(new(1, SceneMgr.Instance.SceneId, elder, EGoalPosType.Npc, 0));
        stage.Until(() => node.GetComponent<ZUIComp>()!.IsVisible && node.LocalPosition != default);
        // Just the named node may move. The flag's own position was zeroed above and has to stay
        // so.
        Assert.Equal(default, flag.Transform.LocalPosition);
        CallLuaBridge.CloseUI("surroundings");
    }

    /// <summary>Within it he looks about.</summary>
    [Fact]
    public void To_an_area_one_is_led_until_one_is_there()
    {
        const int camp = 2;
        using var stage = new Stage(withServer: true).Player();
        var (guides, scene) = (GoalGuideMgr.Instance, SceneMgr.Instance.SceneId);
        var goals = ZList<GoalPosInfo>.Rent();
        goals.Add(new(1, scene, camp, EGoalPosType.Zone, 0));
        guides.SetQuestGoalGuide(goals);
        stage.Until(() => guides.Way.Count > 0);
        // The goal was given by the zone's id, and its position is read back from it. Eight metres
        // beside that point still counts as inside.
        stage.Account!.Teleport(new(goals[0].Pos.X + 8, goals[0].Pos.Y + 2, goals[0].Pos.Z, 0));
        stage.Until(() => ZoneLogicTrigger.IsPlayerInZone(camp) && guides.Way.Count == 0);
        // The line must not only vanish but stay away while he remains in the zone.
        stage.Frames(300);
        Assert.Empty(guides.Way);
        guides.SetQuestGoalGuide(null);
        ZList<GoalPosInfo>.Return(ref goals!);
    }

    /// <summary>The eye would stand in the light at the door.</summary>
    [Theory]
    [InlineData(104, 501, 474, 413)]
    [InlineData(105, 503, 103, 103)]
    public void A_line_leads_through_a_home_but_not_out_of_it(int home, int gate, float x, float z)
    {
        const int village = 101;
        using var stage = new Stage(withServer: true).Player();
        stage.Account!.Order(home, gate);
        // The scene id alone changes too early; the account must be in the scene and the switch
        // finished before a goal is set.
        stage.Until(() => SceneMgr.Instance.SceneId == home && stage.Account.IsInScene && !SceneSwitchController.Instance.IsRunning);
        var goals = ZList<GoalPosInfo>.Rent();
        goals.Add(PlaceIn(village, hill));
        GoalGuideMgr.Instance.SetQuestGoalGuide(goals);
        // The goal lies outside the home, so no line may appear; 300 frames give a late answer
        // time to show itself.
        stage.Frames(300);
        Assert.Empty(GoalGuideMgr.Instance.Way);
        // The same list now names a place inside, at the height the player stands on, and this
        // time a line is expected.
        goals[0] = PlaceIn(home, new(x, stage.Me.GetLocalAttrVirtualPos().Y, z));
        GoalGuideMgr.Instance.SetQuestGoalGuide(goals);
        stage.Until(() => GoalGuideMgr.Instance.Way.Count > 0);
        GoalGuideMgr.Instance.SetQuestGoalGuide(null);
        ZList<GoalPosInfo>.Return(ref goals!);
    }

    /// <summary>The server answers few questions about ways.</summary>
    [Fact]
    public void Who_often_stops_is_still_led()
    {
        using var stage = new Stage(withServer: true).Player();
        var (guides, ways) = (GoalGuideMgr.Instance, ZPathFindingMgr.Instance);
        var goals = ZList<GoalPosInfo>.Rent();
        goals.Add(PlaceIn(SceneMgr.Instance.SceneId, hill));
        guides.SetQuestGoalGuide(goals);
        // One recalculation in each of 300 frames, far more often than a walking player would
        // cause.
        for (var stops = 0; stops < 300; stops++)
        {
            guides.RecalculateGuidePath();
            stage.Frames(1);
        }
        Assert.NotEmpty(guides.Way);
        ways.PathFinding(EGoalPosType.Position, SceneMgr.Instance.SceneId, 0, guides.Way[3], null);
        // The guide must not have used up the server's answers: a run asked for now has to leave
        // the request stage for movement, not for failure.
        stage.Until(() => ways.CurStage != EPathFindingStage.ERequest);
        Assert.Equal(EPathFindingStage.EMove, ways.CurStage);
        ways.StopPathFinding(false);
        guides.SetQuestGoalGuide(null);
        ZList<GoalPosInfo>.Return(ref goals!);
    }

    [Fact]
    public void A_new_question_for_a_way_replaces_the_last()
    {
        using var stage = new Stage(withServer: true).Player();
        var (ways, from) = (ZPathFindingMgr.Instance.PathFindingService, stage.Me.GetLocalAttrVirtualPos());
        var way = new Orvex.Scripts.PathFinding.GetPathRequest { SceneId = SceneMgr.Instance.SceneId, StartPosList = new([from.ToPathPoint()]), EndPos = hill.ToPathPoint() };
        // The second question is asked before any frame could bring the first answer. The first
        // task must still complete, as cancelled, so that nobody waits on it for ever.
        var (first, second) = (ways.GetPath(way).AsTask(), ways.GetPath(way).AsTask());
        stage.Until(() => first.IsCompleted && second.IsCompleted);
        Assert.Equal((EErrorCode.ErrCancelled, EErrorCode.ErrSuccess), (first.Result.ErrCode, second.Result.ErrCode));
    }

    /// <summary>From 30 percent of the health down.</summary>
    [Fact]
    public void The_picture_turns_red_at_the_sides_while_the_player_is_badly_hurt()
    {
        using var stage = new Stage(withServer: true).Player();
        var most = stage.Me.GetAttr<long>(EAttrType.AttrMaxHp);
        // Each row flips the expected result, so a rim that never changes fails. Exactly 0.3
        // counts as not badly hurt, and neither does 0, where nothing is left to warn about.
        foreach (var (share, isRed) in new[] { (0.2f, true), (0.3f, false), (0.1f, true), (0f, false) })
        {
            stage.Me.SetAttr(EAttrType.AttrHp, (long)(most * share));
            stage.Frames(3);
            Assert.Equal(isRed, Volumes.Stack.Get<ZVignetteVolume>().screenRimColor.Value.R > 0);
        }
    }

    /// <summary>The way on foot is 100 m long, that from a way stone 30.</summary>
    [Theory]
    [InlineData(5, true)]
    [InlineData(15, false)]
    public void Nobody_travels_to_a_way_stone_beside_him(float away, bool walks)
    {
        // On foot it is 1 to 101, 100 m; from the stone 1 to 31, 30 m. The stone lies 5 or 15 m
        // from the start: within the 10 passed to the sort walking comes first, beyond it the
        // stone does.
        var (onFoot, byStone) = (PathFindingProcess.Rent(), PathFindingProcess.Rent());
        onFoot.AddProcess(1, new(1, 0, 0), new(101, 0, 0));
        onFoot.IsPlayerStart = true;
        byStone.AddProcess(1, 7);
        byStone.AddProcess(1, new(1, 0, away), new(31, 0, away));
        var routes = new List<PathFindingProcess> { onFoot, byStone };
        ZPathFindingMgr.sortProbablePaths(routes, 10);
        Assert.Equal(walks, routes[0] == onFoot);
        // Both were rented, so both go back whichever came first.
        routes.ForEach(route => route.Recycle());
    }

    static GoalPosInfo PlaceIn(int scene, Vector3 place) => new(1, scene, 0, EGoalPosType.Position, place, false, 0);
}
