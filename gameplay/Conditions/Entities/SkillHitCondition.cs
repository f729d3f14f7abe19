/*
 * Met when the skill that last registered as hitting the entity equals the first number; without
 * an entity, never.
 */
using Orvex.ZGame.DI;
using Zproto;

namespace Orvex.ZGame;

[RegisterService]
public sealed class SkillHitCondition() : ZCondition(EGlobalConditionType.GlobalConditionSkillHit, 1)
{
    protected override bool IsMet(ConditionParameters parameters, long uuid) =>
        ZEntityMgr.Instance.GetEntity(uuid)?.GetInteractionBeHitSkillId() == parameters[0];
}
