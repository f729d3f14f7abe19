/*
 * Checks how a body starts, turns and stops, mostly by reading the movement type and speed while
 * keys are held. The first test swaps the player's movement component and the one that shows it
 * for versions with a slow start, both built on the same changed gait. The other two look at the
 * usual dash: its slide through a turn at several frame rates, and its key after a second dash.
 * All enter the scene by the same helper, which leaves the player standing in the meadow.
 */
extern alias server;

using Orvex;
using Orvex.ZAnim;
using Orvex.ZGame;
using Orvex.ZInput;
using server::VexorServer.World;
using VeltEngine;
using Zproto;

namespace Play.Tests.Moves;

/// <summary>Bodies that start, turn and stop in a way of their own.</summary>
[Collection(nameof(RunningGame))]
public sealed class GaitTests
{
    const float SlowStart = 1;

    static readonly Place Meadow = new(400, 48, 434, 90);

    [Fact]
    public void Who_has_a_gait_of_his_own_moves_by_it_and_is_shown_so()
    {
        using var world = new LocalWorld();
        var walker = Enter(world);
        var me = (PlayerEnt)Walker.Character;
        // The running state is left on both the showing and the controlling side while the old
        // components are still in place; the forced switch below then enters it with the new ones.
        me.StateMachine.Current.OnExit(EActorState.ActorStateDefault);
        me.CtrlCompBase!.CurrentCtrlBase!.OnExit(EActorState.ActorStateDefault);
        using var mover = new Replaced<CtrlMoveComp>(me, new Cart());
        using var shown = new Replaced<ZStateMoveComp>(me, new CartShown());
        me.PlayerCtrlComp!.ForceSwitchState(EActorState.ActorStateDefault);
        var start = me.GetAttrGoPosition();

        Walker.Hold(KeyCode.W, true);
        walker.Pass(SlowStart / 2);
        // Half of the start time has passed, so the speed should be near half: 0.5 of 1 second
        // gives 0.5, with 0.1 to spare either way.
        Assert.InRange(me.GetAttrVirtualMoveVelocity() / ZMoveDataMgr.GetRunSpeed(me), 0.4f, 0.6f);
        Assert.Equal(EAnimBase.ERideRun, me.Model!.GetHighestAnimBase()!.states[0]);
        walker.Pass(SlowStart);
        Assert.Equal(ZMoveDataMgr.GetRunSpeed(me), me.GetAttrVirtualMoveVelocity(), 2);
        Walker.Hold(KeyCode.W, false);
        walker.Pass(0.02f);
        // Without last steps he stands at once, here after 0.02 seconds, instead of running out.
        Assert.Equal((EMoveType.MoveIdle, 0), (me.GetLocalAttrVirtualMoveType(), me.GetAttrVirtualMoveVelocity()));
        walker.Pass(0.5f);
        Assert.InRange((me.GetAttrGoPosition() - start).Length, 2, 8);
        // The shown body must have come to rest where the movement put him.
        Assert.InRange((me.GetAttrGoPosition() - me.GetLocalAttrVirtualPos()).Length, 0, 0.1f);
    }

    /// <summary>Whoever turns round in a dash slides on for a moment, with any number of frames.</summary>
    [Theory]
    [InlineData(30)]
    [InlineData(60)]
    [InlineData(240)]
    public void A_dash_slides_through_a_sharp_turn(int framesPerSecond)
    {
        // The frame length is the reciprocal, so 30 frames give about 0.033 seconds and 240 about
        // 0.004.
        using var world = new LocalWorld { Frame = 1f / framesPerSecond };
        var walker = Enter(world);
        world.Server.Players.Single().Set(server::Zproto.EAttrType.AttrParkourRun, 0);
        walker.Pass(0.2f);
        Walker.Hold(KeyCode.W, true);
        walker.Pass(0.2f);
        Walker.Hold(KeyCode.LeftShift, true);
        world.Until(() => Walker.Character.GetLocalAttrVirtualMoveType() == EMoveType.MoveDash, 3);
        walker.Pass(0.6f);
        // Changing from W to S in one go asks for a turn of 180 degrees.
        Walker.Hold(KeyCode.W, false);
        Walker.Hold(KeyCode.S, true);
        // The limit of 0.1 seconds is only about three frames at 30 per second but 24 at 240.
        world.Until(() => Walker.Character.GetLocalAttrVirtualMoveType() == EMoveType.MoveDashTurn, 0.1f);
        Walker.Hold(KeyCode.S, false);
        Walker.Hold(KeyCode.LeftShift, false);
    }

    [Fact]
    public void A_dash_that_waited_for_another_holds_no_key()
    {
        using var world = new LocalWorld();
        var walker = Enter(world);
        Walker.Hold(KeyCode.W, true);
        walker.Press(0.05f, KeyCode.LeftShift);
        walker.Pass(0.15f);
        walker.Press(0.05f, KeyCode.LeftShift);
        world.Until(() => Walker.Character.GetAttr<int>(EAttrLocalType.EAttrRushCount) == 2, 1);
        // The key was tapped and let go before the second dash began, so that dash must not make
        // it look held.
        Assert.False(PlayerInputController.Instance.IsPressingDash());
        Walker.Hold(KeyCode.W, false);
    }

    /// <summary>
    /// Returns once he has stood for a second. Only X and Z are compared with the goal, so the
    /// height of the ground doesn't matter.
    /// </summary>
    static Walker Enter(LocalWorld world)
    {
        var player = world.SignIn("gait");
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        player.Teleport(Meadow);
        world.StepUntil(() => new Vector2(Walker.Place.X - Meadow.X, Walker.Place.Z - Meadow.Z).Length < 1
            && !SceneSwitchController.Instance.IsRunning && Walker.State == EActorState.ActorStateDefault);
        var walker = new Walker(world);
        walker.Pass(1);
        return walker;
    }

    /// <summary>
    /// Copies the body's usual gait and changes just these values. Movement and display both use
    /// it; if only one did, the animation would no longer fit the speed.
    /// </summary>
    static Gait Slow(Gait gait) => gait with { StartTime = SlowStart, StartFollowsAnimation = false, HasLastSteps = false, RunsParkour = false };

    sealed class Cart : CtrlMoveComp
    {
        protected override Gait Gait => Slow(base.Gait);
    }

    sealed class CartShown : ZStateMoveComp
    {
        protected override Gait Gait => Slow(base.Gait);

        protected override EAnimBase StraightStart => EAnimBase.ERideRun;
    }

    /// <summary>Puts another component into the place of a class; bodies are used again after the test.</summary>
    sealed class Replaced<T> : IDisposable where T : ZComponent
    {
        readonly ZEntity host_;
        readonly T former_;
        readonly int place_;

        /// <summary>
        /// The successor takes over the former's index in the component list. It joins the host and
        /// enters the list before OnCreate runs, so it can already be found there by then.
        /// </summary>
        public Replaced(ZEntity host, T successor)
        {
            (host_, former_) = (host, host.GetComponent<T>()!);
            place_ = Array.IndexOf(host.CompList, former_);
            successor.Join(host, place_);
            host.CompList[place_] = successor;
            successor.OnCreate();
        }

        /// <summary>
        /// Only the list entry is put back; the former component is not created again.
        /// </summary>
        public void Dispose() => host_.CompList[place_] = former_;
    }
}
