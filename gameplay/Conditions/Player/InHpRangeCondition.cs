/*
 * Works out health as a percentage and tests it against a range that includes both ends.
 */
using Orvex.ZGame.DI;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Health in percent, of the entity or with 1 of the player.</summary>
[RegisterService]
public sealed class InHpRangeCondition() : ZCondition(EGlobalConditionType.GlobalConditionTypeInHpRange, 3, EConditionEventType.Player)
{
    protected override bool IsMet(ConditionParameters parameters, long uuid)
    {
        // Any selector other than 0 or 1 gives no target and so fails.
        ZEntity? target = parameters[2] switch
        {
            0 => ZEntityMgr.Instance.GetEntity(uuid),
            1 => Player,
            _ => null,
        };
        if (target == null || Player == null)
            return false;
        // 100f makes this a float division: 1 of 3 gives about 33.3.
        var percent = target.GetAttr<long>(EAttrType.AttrHp) * 100f / target.GetAttr<long>(EAttrType.AttrMaxHp);
        return percent >= parameters[0] && percent <= parameters[1];
    }
}
