/*
 * Kills the player in the middle of different deeds and by different kinds of blows, then watches
 * the body frame by frame. A round brings him into a state, strikes with twice his health,
 * measures the fall, holds keys that must do nothing, and waits for his return and the end of his
 * protection before the next begins. The second test turns this round: a wolf already on the
 * ground is killed, and its head must stay low. Heights of heads are taken relative to the
 * character's own position, so slopes don't count.
 */
extern alias server;

using Orvex;
using Orvex.ZAnim;
using Orvex.ZGame;
using server::VexorServer.Fights;
using server::VexorServer.World;
using VeltEngine;
using Zproto;
using Blow = server::Zproto.EBehitType;

namespace Client.Tests;

/// <summary>Whatever the player was doing: the dead lie where they fell, do nothing, and get up again.</summary>
[Collection(nameof(RunningGame))]
public sealed class DeathTests(RunningGame game)
{
    const int Rounds = 8;

    /// <summary>Metres by which the head of somebody who falls may go up.</summary>
    const float Stir = 0.4f;

    static readonly Place Lake = new(700, 24, 500, 0);

    [Fact]
    public void The_dead_lie_still_and_get_up_again()
    {
        game.Until(() => !StageMgr.Instance.IsLoading);
        using var world = new LocalWorld { Frame = 1 / 30f };
        var player = Encounter.SignIn(world);
        var killer = Encounter.Find(player, 42);
        // The rounds go through these in turn: round 5 begins again with standing still, so eight
        // rounds swim and dash once and do the others twice.
        Action[] deeds = [() => { }, Jump, () => Tap(KeyCode.E, EActorState.ActorStateSkill), () => Tap(KeyCode.LeftShift, EActorState.ActorStateRush), Swim];
        var reactions = Enum.GetValues<Blow>().Where(type => type < Blow.BehitStiffThrowMove).ToArray();
        var ears = new Ears();
        // Added to what SignIn has put there, which keeps the client's server time in step with
        // the frames. An assignment would lose that.
        world.OnFrame += () => ears.Listen(Walker.Character);
        for (var round = 0; round < Rounds; round++)
        {
            deeds[round % deeds.Length]();
            var type = reactions[round % reactions.Length];
            var wasIn = Walker.State;
            // Twice the full health kills whatever is left of it. A normal blow carries no
            // reaction, and BehitStiffAir alone gets the 6.
            var blow = new BlowRule(0, player.MaxHealth * 2, 0, default, [], type == Blow.BehitNormal ? null : new(type, 4, type == Blow.BehitStiffAir ? 6 : 0, 0.4f, 0.5f, 0));
            player.Suffer(killer, blow, server::Zproto.EDamageSource.Skill, 1203, 1, 0, 1, null);
            // Empties what was heard before, so that the count below finds the sound of this death
            // and none from earlier rounds.
            ears.Take();
            world.StepUntil(() => Walker.State == EActorState.ActorStateDead);
            var (lowest, rise, left) = (float.PositiveInfinity, 0f, 2f);
            // Rise is measured from the lowest point so far: heads at 1.6, 0.3 and 0.5 m give a
            // rise of 0.2. The first frame compares with infinity and leaves it at zero.
            world.StepUntil(() =>
            {
                var head = Walker.Character.Model!.GetHeadPosition().Y - Walker.Character.GetAttrGoPosition().Y;
                (lowest, rise) = (Math.Min(lowest, head), Math.Max(rise, head - lowest));
                return (left -= world.Frame) < 0;
            });
            var (place, what) = (Walker.Place, $"round {round}: killed by {type} in {wasIn}");
            Assert.True(rise < Stir, $"{what}, gets up again by {rise} m");
            Assert.True(Walker.Character.CtrlComp!.CharCtrl!.IsGrounded || Walker.Character.GetAttr<bool>(EAttrLocalType.EIsInWater), $"{what}, hangs at {place}");
            // Keys for walking, jumping, both skills and dashing are held for a second. They are
            // released before he gets up, or he would act at once and not be found in his default
            // state.
            foreach (var key in (KeyCode[])[KeyCode.W, KeyCode.Space, KeyCode.E, KeyCode.T, KeyCode.LeftShift])
                Walker.Hold(key, true);
            Pass(1);
            Assert.True(Walker.State == EActorState.ActorStateDead && (Walker.Place - place).Length < 0.1f, $"{what}, acts: {Walker.State}, moved {(Walker.Place - place).Length} m");
            Assert.Single(ears.Heard, sound => sound == "Player_Death");
            var body = Walker.Character.Model!;
            Assert.True(body.AnimComp!.ControllerState.baseStateEnum == EAnimBase.EDead && body.GetHeadPosition().Y < place.Y + 0.7f, $"{what}, plays {body.AnimComp.ControllerState.baseStateEnum} with the head at {body.GetHeadPosition().Y - place.Y} m");
            foreach (var key in (KeyCode[])[KeyCode.W, KeyCode.Space, KeyCode.E, KeyCode.T, KeyCode.LeftShift])
                Walker.Hold(key, false);
            // No key is pressed for this: he returns by himself, with full health and the movement
            // of standing up.
            world.StepUntil(() => Walker.State == EActorState.ActorStateDefault && !SceneSwitchController.Instance.IsRunning && !StageMgr.Instance.IsLoading);
            Assert.Equal((player.MaxHealth, EAnimBase.EStiffStandup), (Walker.Character.GetAttr<long>(EAttrType.AttrHp), Walker.Character.GetAttrAnimBase()!.states[0]));
            // Nobody is struck right after his return.
            world.StepUntil(() => !player.IsProtected);
        }

        void Jump()
        {
            // The short wait lets the blow meet him in the air rather than at the start of the
            // jump.
            Tap(KeyCode.Space, EActorState.ActorStateJump);
            Pass(0.15f);
        }

        void Swim()
        {
            player.Teleport(Lake);
            world.StepUntil(() => Walker.State == EActorState.ActorStateSwim && !SceneSwitchController.Instance.IsRunning);
            Pass(0.5f);
        }

        void Tap(KeyCode key, EActorState until)
        {
            // A skill may still be cooling down.
            var frame = 0;
            world.StepUntil(() =>
            {
                // Changes the key at every fifteenth check: pressed at the first, released at the
                // sixteenth, pressed again at the thirty-first. The deed is thus tried anew until
                // the state is reached.
                if (frame++ % 15 == 0)
                    Walker.Hold(key, frame % 30 == 1);
                return Walker.State == until;
            });
            Walker.Hold(key, false);
        }

        // Counts down its own parameter by the fixed length of a frame, so the wait depends on
        // steps and not on the clock.
        void Pass(float seconds) => world.StepUntil(() => (seconds -= world.Frame) < 0);
    }

    /// <param name="last">the blow that kills</param>
    [Theory]
    [InlineData(Blow.BehitNormal)]
    [InlineData(Blow.BehitStiff)]
    [InlineData(Blow.BehitStiffDown)]
    public void Who_was_struck_down_does_not_get_up_to_die(Blow last)
    {
        game.Until(() => !StageMgr.Instance.IsLoading);
        using var world = new LocalWorld { Frame = 1 / 30f };
        var player = Encounter.SignIn(world);
        var (wolf, shown) = Encounter.Meet(world, player, Encounter.Wolf);
        Strike(1, Blow.BehitStiffDown);
        // The killing blow must find the wolf on the ground, so the head is waited for and not a
        // fixed time.
        world.Until(() => Head() < 0.3f, 2);
        Strike(wolf.MaxHealth * 2, last);
        var (highest, left) = (0f, 2f);
        world.StepUntil(() =>
        {
            highest = Math.Max(highest, Head());
            return (left -= world.Frame) < 0;
        });
        Assert.Equal(EActorState.ActorStateDead, shown.StateMachine.CurrentState);
        Assert.InRange(highest, 0, 0.4f);

        float Head() => shown.Model!.GetHeadPosition().Y - shown.GetAttrGoPosition().Y;

        void Strike(int damage, Blow type) => wolf.Suffer(player,
            new(0, damage, 0, default, [], type == Blow.BehitNormal ? null : new(type, 4, 0, 0.5f, 0.8f, 0)), server::Zproto.EDamageSource.Skill, 1102, 1, 0, 1, null);
    }
}
