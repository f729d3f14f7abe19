/*
 * Runs the player at chosen spots of the world and checks which jump or climb comes of it. Each
 * test signs in, teleports him, waits until he has arrived and no scene switch is running, then
 * holds keys and watches his state. Some also read the user interface through scripts, to see that
 * the screen says what belongs to the jump. The coordinates pick out the wall, ladder, tree or
 * mushroom, so the tests depend on the map.
 */
using Orvex;
using Orvex.ZGame;
using VeltEngine;
using Zproto;

namespace Play.Tests.Moves;

/// <summary>Jumps that depend on what is near, and on what came before.</summary>
[Collection(nameof(RunningGame))]
public sealed class JumpTests
{
    /// <param name="jump">the kind of jump that comes in the end, and its step</param>
    /// <param name="praise">what the screen says to it</param>
    /// <param name="x">where he begins to run to the east, or to fall</param>
    /// <param name="pressed">the key is pressed whenever he is in one of these states</param>
    [Theory]
    [InlineData(EJumpType.ELazyJump, 0, "", 437, 44, 446.4f)]
    [InlineData(EJumpType.EKickWall, 0, "Off the wall!", 352.5f, 52.4f, 451, EActorState.ActorStatePedalWall)]
    [InlineData(EJumpType.EFive, 4, "Five in a row!", 400, 48, 434, EActorState.ActorStateDefault, EActorState.ActorStateFall)]
    [InlineData(EJumpType.EFive, 1, "", 400, 148, 434, EActorState.ActorStateFall)]
    public void He_kicks_off_walls_hops_over_low_things_and_jumps_on_in_the_air(EJumpType jump, int step, string praise, float x, float y, float z, params EActorState[] pressed)
    {
        using var world = new LocalWorld();
        var player = world.SignIn("lea");
        var walker = new Walker(world);
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning && Walker.State == EActorState.ActorStateDefault);
        player.Teleport(new(x, y, z, 90));
        // He may arrive standing or, at a height of 148, already falling. The pattern joins both
        // states, so the other conditions hold for either.
        world.Until(() => new Vector2(Walker.Place.X - x, Walker.Place.Z - z).Length < 1 && !SceneSwitchController.Instance.IsRunning
            && Walker.State is EActorState.ActorStateDefault or EActorState.ActorStateFall);
        walker.Look(90, 10);
        Walker.Hold(KeyCode.W, true);
        // Each check sets the key anew from the present state, so it is let go between two jumps
        // and pressed again for the next. With no states given it is never pressed, and the low
        // jump has to come by itself.
        world.Until(() =>
        {
            Walker.Hold(KeyCode.Space, pressed.Contains(Walker.State));
            // Type and step are compared while he is still in the jump. Steps count from zero:
            // step 4 is the fifth in a row, and step 1 the second.
            return Walker.State == EActorState.ActorStateJump && (Walker.Character.GetLocalAttrJumpType(), Walker.Character.GetLocalAttrJumpStep()) == (jump, step);
        }, 10);
        Walker.Hold(KeyCode.Space, false);
        Walker.Hold(KeyCode.W, false);
        // The script gives an empty text when no tip is open or ready, so an empty praise is met
        // without any tip.
        world.Until(() => Scripts.Eval<string>("local tips = Z.UIMgr.open.tips return tips and tips.isReady and tips.ui.lab_text.text or ''") == praise);
    }

    /// <param name="isUp">up the ladder of the watch tower, or past a pine</param>
    [Theory]
    [InlineData(262, 63, 649, true)]
    [InlineData(884, 34, 691, false)]
    public void Who_runs_against_something_runs_up_ladders_but_not_trees(float x, float y, float z, bool isUp)
    {
        using var world = new LocalWorld();
        var player = world.SignIn("lea");
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning && Walker.State == EActorState.ActorStateDefault);
        player.Teleport(new(x, y, z, 0));
        world.Until(() => new Vector2(Walker.Place.X - x, Walker.Place.Z - z).Length < 1 && !SceneSwitchController.Instance.IsRunning && Walker.State == EActorState.ActorStateDefault);
        new Walker(world).Look(0, 10);
        var (start, ranUp) = (Walker.Place.Y, false);
        Walker.Hold(KeyCode.W, true);
        world.Until(() =>
        {
            // Remembered across all checks, because the run up may be over before he has got 7
            // units ahead.
            ranUp |= Walker.State == EActorState.ActorStatePedalWall;
            return Walker.Place.Z > z + 7;
        }, 5);
        Walker.Hold(KeyCode.W, false);
        world.Until(() => Walker.State == EActorState.ActorStateDefault);
        // One flag sets both expectations: on the ladder he ran up and ended more than 7 higher,
        // at the pine neither.
        Assert.Equal((isUp, isUp), (ranUp, Walker.Place.Y > start + 7));
    }

    /// <summary>Off the broad mushroom in the meadow, again and again.</summary>
    [Fact]
    public void Who_runs_onto_something_springy_is_thrown_up()
    {
        using var world = new LocalWorld();
        var player = world.SignIn("lea");
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning && Walker.State == EActorState.ActorStateDefault);
        player.Teleport(new(325, 54, 464, 90));
        world.Until(() => Walker.Place.X < 326 && !SceneSwitchController.Instance.IsRunning && Walker.State == EActorState.ActorStateDefault);
        new Walker(world).Look(90, 10);
        // Taken before the run, as the heights below are measured from here.
        var ground = Walker.Place.Y;
        Walker.Hold(KeyCode.W, true);
        world.Until(() => Walker.Character.GetLocalAttrJumpType() == EJumpType.EBounceJump, 4);
        // Without the key he comes down on the mushroom again instead of running off it.
        Walker.Hold(KeyCode.W, false);
        for (var round = 0; round < 2; round++)
        {
            world.Until(() => Walker.Place.Y > ground + 5, 2);
            // Others have to know how it looks.
            Assert.Equal((201, EJumpType.EBounceJump), (Walker.Character.GetAttrBounceJumpId(), (EJumpType)player.Report!.SecondaryType));
            // He has to be low again before the next round; otherwise its first wait would be met
            // by the same flight.
            world.Until(() => Walker.Place.Y < ground + 2, 2);
        }
    }

    /// <summary>The second level teaches it, and says how.</summary>
    [Fact]
    public void Who_holds_the_key_at_the_top_of_a_jump_rises_on_once_he_has_learned_it()
    {
        using var world = new LocalWorld();
        var player = world.SignIn("lea");
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning && Walker.State == EActorState.ActorStateDefault);
        // The same attempt is made before and after the lesson, so the difference can only come
        // from what he learned.
        Assert.False(Rises());
        player.Gain(100);
        // The level's window has to be open and to name the key before he tries again.
        world.Until(() => Scripts.Eval<bool>("local level = Z.UIMgr.open.new_level return level ~= nil and level.isReady and level.ui.lab_gain.text:find('Hold Space') ~= nil"));
        Assert.True(Rises());

        // Holds the key through one whole jump and tells whether he went on rising. It ends with
        // him back on the ground, so it can be called again at once.
        bool Rises()
        {
            Walker.Hold(KeyCode.Space, true);
            world.Until(() => Walker.State == EActorState.ActorStateJump);
            world.Until(() => Walker.State != EActorState.ActorStateJump);
            var (rises, top) = (Walker.State == EActorState.ActorStateLevitation, Walker.Place.Y);
            // Passes at once if he doesn't rise; if he does, he must gain more than 1 unit above
            // the point where the jump ended.
            world.Until(() => !rises || Walker.Place.Y > top + 1);
            Walker.Hold(KeyCode.Space, false);
            world.Until(() => Walker.State == EActorState.ActorStateDefault);
            return rises;
        }
    }
}
