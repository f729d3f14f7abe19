/*
 * Checks how an NPC's behaviour component passes through its states, and how a turn on the spot
 * survives an interruption. The constructor ties a small ZStateNpcComp, Greeting, to an NPC in its
 * default state. Tests start it with Begin and BeginLogicUpdate, then call Update by hand, so time
 * passes only as they say. What was executed is read from Greeting, and movement from the NPC's
 * attributes.
 */
using Orvex;
using Orvex.ZGame;
using Zproto;

namespace World.Tests;

/// <summary>What people do because of the player.</summary>
public sealed class BehaviourTests : IDisposable
{
    readonly Scene scene = new();
    /// <summary>
    /// Initializers run from top to bottom, so the scene exists before the NPC is added to it.
    /// </summary>
    readonly NpcEnt npc = Scene.Add<NpcEnt>(EEntityType.EntNpc, 1);
    readonly Greeting greeting = new();

    public BehaviourTests()
    {
        greeting.SetHost(npc);
        greeting.OnCreate();
        npc.StateMachine.EnterState(EActorState.ActorStateDefault);
        npc.StateMachine.BakeState();
        greeting.Init(EActorState.ActorStateDefault);
    }

    public void Dispose() => scene.Dispose();

    [Fact]
    public void It_lasts_its_time_then_they_recover_and_go_back()
    {
        greeting.Begin();
        greeting.BeginLogicUpdate(0, 1);
        Assert.False(greeting.CheckCanEnter());
        greeting.Update(0.6f);
        greeting.Update(0.6f);
        // The time asked for is 1 and 1.2 have passed, yet nothing is executed: the act comes with
        // the update after the one that uses up the time.
        Assert.Equal(0, greeting.Done);
        greeting.Update(0.1f);
        Assert.Equal((1, ENpcBehaviour.Recover), (greeting.Done, greeting.BehaviourState));
        greeting.Update(0.1f);
        Assert.True(greeting.CheckCanEnter());
        Assert.Equal(EActorState.ActorStateDefault, npc.StateMachine.CurrentState);
    }

    [Fact]
    public void Who_has_turned_round_goes_on_at_once_and_waits_for_what_comes_first()
    {
        greeting.Begin();
        // While held, the component may neither execute nor recover, so it has to stop at Wait.
        greeting.IsHeld = true;
        greeting.SetRot(true, Quaternion.Euler(0, 90, 0), Quaternion.Identity);
        // With 100 to go, time cannot be what moves it on; the finished turn must be.
        greeting.BeginLogicUpdate(0, 100);
        Assert.Equal(EMoveType.MoveRotate, npc.GetLocalAttrVirtualMoveType());
        greeting.Update(0.1f);
        Assert.Equal(ENpcBehaviour.BeAction, greeting.BehaviourState);
        // The turn is reported by hand, first its result and then the event that it is complete.
        npc.SetAttr(EAttrLocalType.EContextRotateGOResult, (int)ERotateResult.EArrive);
        npc.FireEvent(EEventLocalType.MoveGOComplete);
        greeting.Update(0.1f);
        Assert.Equal((0, ENpcBehaviour.Wait, EMoveType.MoveIdle), (greeting.Done, greeting.BehaviourState, npc.GetLocalAttrVirtualMoveType()));
    }

    [Fact]
    public void A_turn_on_the_spot_goes_on_after_an_interruption()
    {
        var mover = npc.GetComponent<ZStateMoveComp>()!;
        npc.SetLocalAttrVirtualRot(Quaternion.Euler(0, 90, 0));
        npc.SetLocalAttrVirtualMoveType(EMoveType.MoveRotate);
        mover.Update(0.1f);
        npc.FireEvent(EEventLocalType.MoveGOComplete);
        // The stiff state clears the rotate mode. The wanted rotation and move type are not set
        // again, so the mover must take up the turn from what the NPC still holds.
        npc.StateMachine.EnterState(EActorState.ActorStateStiff);
        Assert.Equal(ERotateMode.ENone, npc.MoveModuleComp!.MoveGOContext!.rotateMode);
        npc.StateMachine.EnterState(EActorState.ActorStateDefault);
        mover.Update(0.1f);
        Assert.NotEqual(ERotateMode.ENone, npc.MoveModuleComp.MoveGOContext.rotateMode);
    }

    sealed class Greeting : ZStateNpcComp
    {
        public bool IsHeld;

        public int Done { get; private set; }

        /// <summary>
        /// Puts the component straight into its acting state, without the checks for entering.
        /// </summary>
        public void Begin() => (IsRun, BehaviourState) = (true, ENpcBehaviour.BeAction);

        protected override bool canExecute() => !IsHeld;

        protected override void execute() => Done++;

        protected override bool needRecover() => !IsHeld;
    }
}
