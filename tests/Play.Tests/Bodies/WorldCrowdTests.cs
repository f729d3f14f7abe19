/*
 * Fills a local world with visitors and checks the bodies that the client shows for them. One test
 * measures the left foot bone against the entity's position and then against its own earlier
 * place; the other lets Passers look at each frame while the player turns and changes scenes. Each
 * test gets its own world, which Dispose ends.
 */
using Orvex;
using Orvex.ZGame;

namespace Play.Tests.Bodies;

/// <summary>A world full of others.</summary>
[Collection(nameof(RunningGame))]
public sealed class WorldCrowdTests : IDisposable
{
    /// <summary>
    /// Half of it is 7 in whole numbers, so "more than half" below asks for at least 8.
    /// </summary>
    const int People = 15;

    readonly LocalWorld world = new(new() { Visitors = People }) { Frame = 0.04f };

    public void Dispose() => world.Dispose();

    [Fact]
    public void Everybody_stands_where_he_is_and_moves()
    {
        var player = world.SignIn("crowd");
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning && Bodies().Count() > People / 2);
        // Keeps the models seen now; later counts check Loaded again, because a body may be
        // unloaded meanwhile.
        var bodies = Bodies().ToDictionary(model => model, model => FootOf(model));
        // The upper bound catches bodies that are drawn away from their entity, the lower one a
        // foot that lies exactly on its origin.
        world.Until(() => bodies.Count(one => one.Key.Loaded && (FootOf(one.Key).Position - one.Key.GetAttrGoPosition()).Length is > 0.05f and < 1.5f) > People / 2);
        var before = bodies.ToDictionary(one => one.Key, one => one.Value.Position);
        world.Until(() => before.Count(one => one.Key.Loaded && (FootOf(one.Key).Position - one.Value).Length > 2) > 2);
    }

    [Fact]
    public void Nobody_flashes_up_strays_or_freezes_when_the_player_looks_round_goes_into_the_house_and_comes_back()
    {
        const int village = 101, rooms = 105;
        var player = world.SignIn("crowd");
        var walker = new Walker(world);
        var passers = new Passers();
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        world.OnFrame = passers.Look;
        for (var visit = 0; visit < 2; visit++)
        {
            // Only the sightings start afresh, so each visit needs its own 8; Faults gather over
            // both visits and are judged at the end.
            passers.Seen.Clear();
            // All the way round.
            for (var turn = 1; turn <= 4; turn++)
            {
                walker.Look(turn * 90, 10);
                walker.Pass(1);
            }
            world.Until(() => passers.Seen.Count > People / 2);
            Enter(rooms);
            Enter(village);
        }
        Assert.Empty(passers.Faults);

        void Enter(int scene)
        {
            player.Order(scene);
            // The scene id is asked as well, because being in a scene would also be true of the
            // one he is leaving.
            world.StepUntil(() => player.Scene.Id == scene && player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        }
    }

    static IEnumerable<ZModel> Bodies() => ZEntityMgr.Instance.EntityDict.Values.Select(one => one.Model).OfType<ECSModelHuman>().Where(model => model.Loaded);

    static BoneTransformBinder FootOf(ZModel model)
    {
        BoneTransformBinder foot = default;
        model.ModelGoComp!.TryBindTransform("L_Foot_J", ref foot);
        return foot;
    }
}
