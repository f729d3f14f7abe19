/*
 * Checks that a step leaves an echo inside a building and in the rooms, but none in the open. Hear
 * walks to a spot, silences everything, plays one step and returns the peak of what still sounds
 * when the step itself is over. The test goes from outside to inside and out again, then into
 * another scene.
 */
using Orvex;
using Orvex.ZAdare;
using Sonvex;
using VeltEngine;

namespace Play.Tests.Sounds;

[Collection(nameof(RunningGame))]
public sealed class EchoTests
{
    const int Rooms = 105, ToRooms = 503;

    /// <summary>What is still heard when a step is over.</summary>
    const float Nothing = 0.0001f, Echo = 0.001f;

    [Fact]
    public void Steps_echo_under_a_roof_alone()
    {
        using var world = new LocalWorld { Frame = 1 / 60f };
        var player = world.SignIn("ears");
        var walker = new Walker(world) { Reach = 0.5f };
        Arrive();
        player.Teleport(new(262, 65, 668, 180));
        Arrive();
        Assert.InRange(Hear(262, 666), 0, Nothing);
        Assert.InRange(Hear(262, 658), Echo, 1);
        // Going out again shows that the echo does not stay on once it has been switched on.
        Assert.InRange(Hear(262, 666), 0, Nothing);
        player.Order(Rooms, ToRooms);
        world.Until(() => player.Scene.Id == Rooms);
        Arrive();
        // Music that began after Hear has stopped the sounds would be taken for an echo, so it has
        // to be playing before.
        world.Until(() => SoundEngine.playing.Values.Any(post => post is { Event: "BGM_Home", Voices: > 0 }));
        Assert.InRange(Hear(101, 101), Echo, 1);

        void Arrive()
        {
            world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning && Walker.State == Zproto.EActorState.ActorStateDefault);
            walker.Pass(1);
        }

        float Hear(float x, float z)
        {
            walker.GoTo(x, z);
            // Steps on the way have left an echo too, and what belongs to the place is heard all the time.
            walker.Pass(2);
            SoundEngine.StopAll();
            walker.Pass(0.3f);
            // The object is rented for the step to sound from, and goes back when the measuring is
            // done.
            Scenode? foot = ZAdareMgr.Instance.RentGo(Walker.Place);
            // Sounds are mixed for listeners alone.
            using var whole = new Recording(world);
            var step = SoundEngine.Post("Player_Step", foot);
            world.Until(() => !SoundEngine.playing.ContainsKey(step));
            // Begins when the step is no longer playing, so its peak is that of the echo alone.
            // The other recording has run since before the step.
            using var rest = new Recording(world);
            walker.Pass(0.1f);
            ZAdareMgr.Instance.ReturnGo(ref foot);
            return rest.Peak;
        }
    }
}
