/*
 * Listens to the sounds that a moving body sets off: steps, jumps, gliding, swimming and landing.
 * Enter signs a player in, brings him to a place and has an Ears listen to him on each frame; Take
 * hands over what was heard and starts afresh. Tests therefore call Take to drop what belongs to
 * the way there, push keys into Input, wait for a state and compare. The last test does without a
 * world and drives the animation of a staged player directly.
 */
extern alias server;

using Orvex;
using Orvex.Core;
using Orvex.ZAnim;
using Orvex.ZGame;
using server::VexorServer.World;
using Sonvex;
using VeltEngine;
using VeltEngine.Playback;
using Zproto;

namespace Play.Tests.Sounds;

/// <summary>What one hears of bodies that move.</summary>
[Collection(nameof(RunningGame))]
public sealed class MoveSoundTests
{
    const string Step = "Player_Step";

    /// <summary>
    /// The last number of a place is the direction he looks in.
    /// </summary>
    static readonly Place Meadow = new(400, 48, 434, 90), Lake = new(700, 60, 430, 0), BelowVillage = new(520, 60, 434, 270);

    /// <summary>He runs 4 metres a second, and 1.5 metres with each step.</summary>
    [Theory]
    [InlineData(30)]
    [InlineData(60)]
    [InlineData(240)]
    public void Each_foot_of_a_runner_is_heard_however_many_frames_there_are(int framesPerSecond)
    {
        using var world = new LocalWorld { Frame = 1f / framesPerSecond };
        var walker = Enter(world, Meadow, out var ears);
        Input.Push(new(InputKind.KeyDown, 0, (int)KeyCode.W, 0, 0));
        // The first second, in which he gets up to speed, is left out of the count.
        walker.Pass(1);
        ears.Take();
        walker.Pass(10);
        var steps = ears.Take();
        Input.Push(new(InputKind.KeyUp, 0, (int)KeyCode.W, 0, 0));
        // Ten seconds make 40 metres, and 40 / 1.5 is about 26.7 steps. The range leaves room for
        // where in a step the count begins and ends.
        Assert.InRange(steps.Length, 25, 28);
        Assert.All(steps, sound => Assert.Equal(Step, sound));
    }

    [Fact]
    public void Jumps_flights_and_plunges_are_heard_once()
    {
        using var world = new LocalWorld { Frame = 1 / 60f };
        var walker = Enter(world, Meadow, out var ears);
        walker.Tap(KeyCode.Space);
        world.StepUntil(() => Walker.State == EActorState.ActorStateDefault);
        walker.Pass(0.5f);
        Assert.Equal(["Player_Jump", "Player_Land"], ears.Take());

        Float(Lake);
        Press(EActorState.ActorStateGlide);
        Press(EActorState.ActorStateFlow);
        // Sorted, because the test asks which sounds there were and not in what order. A doubled
        // sound would still make the list too long.
        Assert.Equal(["Player_Glide", "Player_GliderClose", "Player_GliderOpen"], ears.Take().Order());
        world.StepUntil(() => Walker.State == EActorState.ActorStateSwim);
        walker.Pass(1.2f);
        Assert.Equal(["Player_Splash", "Player_Surface", "Player_Swim"], ears.Take().Order());

        // Who lands with the glider rolls on, who dives to the ground as well.
        foreach (var dives in new[] { false, true })
        {
            Float(BelowVillage);
            Press(EActorState.ActorStateGlide);
            ears.Take();
            // When he does not dive, the key is released without having been down, which changes
            // nothing.
            Input.Push(new(dives ? InputKind.KeyDown : InputKind.KeyUp, 0, (int)KeyCode.W, 0, 0));
            world.Until(() => Walker.State == EActorState.ActorStateRush);
            // The key has to be up before he is back on his feet, else he would run on and his
            // steps would be heard too.
            Input.Push(new(InputKind.KeyUp, 0, (int)KeyCode.W, 0, 0));
            world.StepUntil(() => Walker.State == EActorState.ActorStateDefault);
            Assert.Equal(["Player_Dash", "Player_GliderClose", "Player_Land"], ears.Take().Order());
        }

        // Drops him from above a place and gets him to fly, with nothing left in the ears.
        void Float(Place above)
        {
            Arrive(world, above);
            world.StepUntil(() => Walker.State == EActorState.ActorStateFall);
            // A tap may leave him falling, so he tries until he flies.
            while (Walker.State != EActorState.ActorStateFlow)
            {
                walker.Tap(KeyCode.Space);
                world.StepUntil(() => Walker.State is EActorState.ActorStateFall or EActorState.ActorStateFlow);
            }
            ears.Take();
        }

        // Holds the mouse button for a moment and waits for the state that should follow, then a
        // little longer for sounds that come with it.
        void Press(EActorState until)
        {
            Input.Push(new(InputKind.MouseDown, 0, 0, 0, 0));
            walker.Pass(0.1f);
            Input.Push(new(InputKind.MouseUp, 0, 0, 0, 0));
            world.StepUntil(() => Walker.State == until);
            walker.Pass(0.3f);
        }
    }

    [Fact]
    public void Steps_sound_of_what_is_under_the_feet()
    {
        using var world = new LocalWorld { Frame = 1 / 30f };
        var walker = Enter(world, Meadow, out var ears);
        foreach (var (x, z, ground) in new[] { (828f, 276f, "Grass"), (846, 276, "Wood"), (640, 381, "Water"), (335, 434, "Stone") })
        {
            // He arrives above the ground and falls, hence the wait for the ordinary state and the
            // Take after it, which drops the landing.
            Arrive(world, new(x, 60, z, 90));
            world.StepUntil(() => Walker.State == EActorState.ActorStateDefault);
            walker.Pass(1);
            ears.Take();
            Input.Push(new(InputKind.KeyDown, 0, (int)KeyCode.W, 0, 0));
            world.StepUntil(() => ears.Heard.Contains(Step));
            Input.Push(new(InputKind.KeyUp, 0, (int)KeyCode.W, 0, 0));
            // The ground is a switch on the object that the step sounds from. It is looked up
            // while the step still plays, and close to him, so that steps elsewhere do not count.
            Assert.Equal(ground, SoundEngine.playing.Values.First(post => post.Event == Step && (post.On.Position - Walker.Place).Length < 2).On.Switches["GroundMaterialSwitch"]);
        }
    }

    [Fact]
    public void A_walk_that_blends_into_a_run_has_the_steps_of_one()
    {
        // Others take no moves that their files lack.
        GameContext.UseECSModel = false;
        using var stage = new Stage().Player();
        // The setting is static, so it goes back as soon as the stage is built.
        GameContext.UseECSModel = true;
        stage.Until(() => stage.Me.Model!.Loaded);
        var body = ((AnimComp)stage.Me.Model!.AnimComp!).Controller!;
        // The single clips have to be fetched before this transition takes over the walk:
        // afterwards playing the walk gives a mixture, and the cast in Clip would fail.
        body.AddBaseTransition(EAnimBase.EWalk, new LinearMixTransition { Animations = [Clip(EAnimBase.EWalk), Clip(EAnimBase.ERun)], Thresholds = [0, 1] });
        var ears = new Ears();
        // Between the thresholds 0 and 1, a value of 0.4 mixes 60 percent walk with 40 percent
        // run.
        body.PlayBaseState(EAnimBase.EWalk, 0, new(0.4f, 0));
        for (var round = 0; round < 4;)
        {
            stage.Frames(1);
            ears.Listen(stage.Me);
            // The whole part of the normalized time is the number of finished rounds. Four rounds
            // of two steps make the 8 below; if both clips were heard, there would be more.
            round = (int)body.AnimPlayer[0].Current!.NormalizedTime;
        }
        Assert.Equal(Enumerable.Repeat(Step, 8), ears.Take());

        AnimationClip Clip(EAnimBase state)
        {
            // Playing the state is the way to get at its clip. The test starts the mixed walk
            // afterwards, which replaces it.
            body.PlayBaseState(state);
            return ((ClipPlayState)body.AnimPlayer[0].Current!).Clip!;
        }
    }

    static Walker Enter(LocalWorld world, Place place, out Ears ears)
    {
        var player = world.SignIn("ears");
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        // A lambda cannot capture an out parameter, so it gets a local that refers to the same
        // object.
        var listening = ears = new();
        world.OnFrame = () => listening.Listen(ZEntityMgr.Instance.PlayerEnt);
        Arrive(world, place);
        world.StepUntil(() => Walker.State == EActorState.ActorStateDefault);
        var walker = new Walker(world);
        walker.Pass(1);
        // Drops the sounds of arriving, so that the test hears its own moves from here on.
        ears.Take();
        return walker;
    }

    static void Arrive(LocalWorld world, Place place)
    {
        // The server moves him, and Single requires that he is its one player.
        world.Server.Players.Single().Teleport(place);
        // The height is left out because he may still be falling.
        world.StepUntil(() => new Vector2(Walker.Place.X - place.X, Walker.Place.Z - place.Z).Length < 1 && !SceneSwitchController.Instance.IsRunning);
    }
}
