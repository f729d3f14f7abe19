/*
 * Drives a state controller through switches that are interrupted, fail or lead nowhere known.
 * Control registers three states, of which Jump can run code on entering, so a test can ask for
 * another switch in the middle of one. Results are read from the return value, the state machine
 * and the attribute of the npc, which have to agree.
 */
using Data.Tests;
using Orvex.ZGame;
using Zproto;
using static Zproto.EActorState;

namespace World.Tests;

/// <summary>One state of an actor after the other.</summary>
public sealed class SwitchTests : IDisposable
{
    /// <summary>
    /// Field initialisers run in this order, and the npc needs a scene to stand in.
    /// </summary>
    readonly Scene scene = new();
    readonly NpcEnt npc = Scene.Add<NpcEnt>(EEntityType.EntNpc, 1);
    readonly Control control = new();

    public SwitchTests()
    {
        // The host is set before OnCreate, and the first switch gives each test the same starting
        // state.
        control.SetHost(npc);
        control.OnCreate();
        control.ForceSwitchState(ActorStateDefault);
    }

    public void Dispose() => scene.Dispose();

    [Fact]
    public void A_switch_tells_whether_its_state_has_begun()
    {
        // Starts as true, so that the false below can only come from the inner call.
        var hasBegun = true;
        control.Jump.Entering = () => hasBegun = control.ForceSwitchState(ActorStateDead);
        // Both calls answer false: the inner switch is not carried out on the spot, and the outer
        // one ends in Dead instead of Jump.
        Assert.False(control.ForceSwitchState(ActorStateJump));
        Assert.Equal((false, ActorStateDead, (int)ActorStateDead), (hasBegun, npc.StateMachine.CurrentState, (int)npc.GetLocalAttrState()));
        control.Jump.Entering = null;
        Assert.True(control.ForceSwitchState(ActorStateJump));
        Assert.False(control.TrySwitchState(ActorStateDead));
    }

    [Fact]
    public void What_was_asked_for_during_a_failed_switch_is_forgotten()
    {
        control.Jump.Entering = () =>
        {
            control.ForceSwitchState(ActorStateDead);
            throw new TimeoutException();
        };
        // The exception reaches the caller. The request for Dead made before it must not linger,
        // or the next switch would end there instead of in Default.
        Assert.Throws<TimeoutException>(() => control.ForceSwitchState(ActorStateJump));
        Assert.True(control.ForceSwitchState(ActorStateDefault));
        Assert.Equal(ActorStateDefault, npc.StateMachine.CurrentState);
    }

    [Fact]
    public void A_state_that_nobody_knows_is_the_usual_one_for_all_who_ask()
    {
        LoggedErrors.During(() => npc.StateMachine.EnterState((EActorState)12345));
        Assert.Equal((ActorStateDefault, (int)ActorStateDefault), (npc.StateMachine.CurrentState, (int)npc.GetLocalAttrState()));
    }

    sealed class Control : CtrlCompBase
    {
        public State Jump { get; } = new();

        protected override void RegStateCtrl()
        {
            Register(ActorStateDefault, new State());
            // The same instance as the property, so that tests can change Entering after
            // registration.
            Register(ActorStateJump, Jump);
            Register(ActorStateDead, new State());
        }
    }

    sealed class State : StateCtrlBase
    {
        public Action? Entering;

        public override void OnEnter(EActorState fromState) => Entering?.Invoke();
    }
}
