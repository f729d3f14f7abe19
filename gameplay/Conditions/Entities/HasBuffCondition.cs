using Orvex.ZGame.DI;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Somebody has a buff in so many layers; with a 0 at the end, in fewer.</summary>
[RegisterService]
public sealed class HasBuffCondition() : ZCondition(EGlobalConditionType.GlobalConditionTypeHasBuff, 2, EConditionEventType.Player)
{
    protected override bool IsMet(ConditionParameters parameters, long uuid)
    {
        var target = parameters[0] switch
        {
            0 => ZEntityMgr.Instance.GetEntity(uuid),
            1 => Player,
            _ => null,
        };
        return target?.BuffComp is { } buffs
            && buffs.GetBuffLayerById(parameters[1]) >= parameters.GetOr(2, 1) == (parameters.GetOr(3, 1) == 1);
    }
}
