using Orvex.ZGame;
using VeltEngine.Behaviors;
using Zproto;

namespace Orvex.ZAi;

/// <summary>What somebody is doing. Who is gone counts as dead.</summary>
public sealed class ClientCheckEntityState : ClientBaseConditional
{
    public SharedVariable<long> TargetUuid = new();
    public EActorState State;

    public override TreeStatus OnUpdate() => Answer((ZEntityMgr.Instance.GetEntity(TargetUuid.Value)?.StateMachine.CurrentState ?? EActorState.ActorStateDead) == State);
}
