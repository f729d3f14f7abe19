/*
 * Searches the loaded entities for one of the given type and group that is not dead, and fails on
 * the first.
 */
using Orvex.ZGame.DI;
using Zproto;

namespace Orvex.ZGame;

/// <summary>All who live of a group in this scene.</summary>
[RegisterService]
public sealed class DeadGroupCondition() : ZCondition(EGlobalConditionType.GlobalConditionTypeMonsterDeadGroup, 3)
{
    protected override bool IsMet(ConditionParameters parameters, long uuid)
    {
        if (SceneMgr.Instance.SceneId != parameters[0])
            return false;
        // Entities without a configuration row are passed over, so a group with nobody present
        // counts as dead.
        foreach (var entity in ZEntityMgr.Instance.EntityDict.Values)
            if ((int)entity.EntType == parameters[1] && entity.StateMachine.CurrentState != EActorState.ActorStateDead
                && SceneConfigMgr.Instance.TryGetEntityRow(entity.ConfigUuid, out var row, entity.EntId, entity.SourceType, false) && row.GroupId == parameters[2])
                return false;
        return true;
    }
}
