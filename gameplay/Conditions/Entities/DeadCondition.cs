/*
 * Looks up the entity by the second and third numbers, but only in the scene of the first;
 * elsewhere it is not met.
 */
using Orvex.ZGame.DI;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Who is not there counts as dead.</summary>
[RegisterService]
public sealed class DeadCondition() : ZCondition(EGlobalConditionType.GlobalConditionTypeMonsterDead, 3)
{
    protected override bool IsMet(ConditionParameters parameters, long uuid) =>
        SceneMgr.Instance.SceneId == parameters[0]
        && ZEntityMgr.Instance.GetEntity(parameters[1], parameters[2]) is null or { StateMachine.CurrentState: EActorState.ActorStateDead };
}
