/*
 * Checks what a place does to a player who comes by: which sounds play there and which area he is
 * said to be in. A test moves the player on the server side by teleport or on foot, then steps the
 * world until the client's emitters or area id have followed. The test class is built anew for
 * each test, so the world field is fresh each time and Dispose closes it.
 */
using Orvex;
using Orvex.ZGame;
using Sonvex;
using VeltEngine;
using ZOrvex.Audio;
using Zproto;

namespace Play.Tests.Ways;

/// <summary>What stands in the lands notices who comes by.</summary>
[Collection(nameof(RunningGame))]
public sealed class PlaceTests : IDisposable
{
    const int Village = 1010001, Hill = 1010010, Tower = 1010051, Gorge = 1020101, Pass = 102;

    readonly LocalWorld world = new();

    public void Dispose() => world.Dispose();

    static int Area => ZEntityMgr.Instance.PlayerEnt!.GetSceneAreaId();

    [Fact]
    public void Waves_are_heard_from_the_nearest_shore_and_fires_from_near_by()
    {
        var player = world.SignIn("places");
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        // Single also demands that there is just one such object: one emitter serves the whole
        // shore and is moved along it.
        var waves = VeltObject.FindAll<ZCustomShapSonvexAmbient>().Single().GetComponentInChildren<AmbientEmitter>()!;
        Assert.True(IsHeard(waves));
        // The pier, and the other side of the lake.
        foreach (var (x, z) in new[] { (640f, 368f), (905f, 585f) })
        {
            player.Teleport(new(x, 26, z, 0));
            // The emitter itself has to come within 30 of the player, measured at height 20 and
            // not at the 26 he is put at.
            world.StepUntil(() => (waves.Transform.Position - new Vector3(x, 20, z)).Length < 30);
        }
        // In the village, on the table rock and by the lake; the rangers' camp is empty.
        foreach (var (x, y, z, burns) in new[] { (343f, 54f, 433f, true), (910, 36, 736, false), (1076, 124, 636, true), (400, 48, 434, false), (998, 31, 421, true) })
        {
            player.Teleport(new(x, y, z, 0));
            world.StepUntil(() => new Vector2(Walker.Place.X - x, Walker.Place.Z - z).Length < 1 && !SceneSwitchController.Instance.IsRunning);
            // Gives the sounds time to start or stop after the move. The silent village spot lies
            // 57 from the burning one, so a fire that plays on would be noticed.
            new Walker(world).Pass(0.5f);
            Assert.Equal(burns, VeltObject.FindAll<ZAdareTriggerBride>().Any(fire => IsHeard(fire.GetComponent<AmbientEmitter>()!)));
        }
    }

    [Fact]
    public void Under_the_tower_and_in_the_gorge_one_is_somewhere_else()
    {
        var (player, walker) = (world.SignIn("places"), new Walker(world) { Reach = 0.5f });
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        player.Teleport(new(262, 62, 666, 180));
        world.StepUntil(() => Area == Hill && !SceneSwitchController.Instance.IsRunning && Walker.State == EActorState.ActorStateDefault);
        // Walked and not teleported, eight units in and then eight units out to the side, so that
        // the border is crossed on foot.
        walker.GoTo(262, 658);
        world.StepUntil(() => Area == Tower);
        walker.GoTo(270, 658);
        world.StepUntil(() => Area == Hill);

        player.Order(Pass);
        world.StepUntil(() => SceneMgr.Instance.SceneId == Pass && player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        player.Teleport(new(520, 219, 470, 0));
        // The area up here is read from the game instead of being fixed. Zero is excluded, or
        // having no area at all would satisfy the last wait.
        world.StepUntil(() => Walker.Place.Y > 210 && Area is not 0 and not Gorge);
        var bridge = Area;
        // Nearly the same X and Z but 55 lower, so the height alone decides between the two areas.
        player.Teleport(new(520, 164, 473, 0));
        world.StepUntil(() => Area == Gorge);
        player.Teleport(new(520, 219, 470, 0));
        world.StepUntil(() => Area == bridge);
    }

    /// <summary>No door tells of either.</summary>
    [Fact]
    public void Who_signs_in_under_the_tower_is_there_and_who_is_taken_away_is_not()
    {
        var (player, walker) = (world.SignIn("places"), new Walker(world) { Reach = 0.5f });
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        player.Teleport(new(262, 62, 666, 180));
        world.StepUntil(() => Area == Hill && !SceneSwitchController.Instance.IsRunning && Walker.State == EActorState.ActorStateDefault);
        walker.GoTo(262, 658);
        // Client and server must both have him under the tower before he signs out, since the next
        // sign-in starts from what the server holds.
        world.StepUntil(() => Area == Tower && player.Area == Tower);
        world.SignOut();
        player = world.SignIn("places");
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        world.Until(() => Area == Tower);
        player.Teleport(new(400, 48, 434, 0));
        world.Until(() => Area == Village);
    }

    /// <summary>
    /// The count goes in as 1, the room in the array, and is read again after the call. A call that
    /// fails counts as not heard.
    /// </summary>
    static bool IsHeard(AmbientEmitter emitter)
    {
        var count = 1u;
        return SoundEngine.GetPlayingIds(emitter.Scenode, ref count, new uint[1]) == Result.Success && count > 0;
    }
}
