using DAraz.Pool.Collections;
using Orvex.ZGame;
using VeltEngine.Behaviors;
using Zproto;

namespace Orvex.ZAi;

/// <summary>Who of the team is hurt worst, with the share of health that is left. Nobody new if that is the host.</summary>
public sealed class ClientGetMinimumHpPartner : ClientBaseAction
{
    public SharedVariable<long> Uuid = new();
    public SharedVariable<float> HpPercentage = new();

    public override TreeStatus OnUpdate()
    {
        if (Entity is not { } host)
            return TreeStatus.Success;
        HpPercentage.Value = HealthOf(host);
        var team = host.GetAttr<ZList<long>?>(EAttrLocalType.ETeammateList);
        for (var i = 0; i < team?.Count; i++)
            if (ZEntityMgr.Instance.GetEntity(ZEntity.CharIdToUuid(team[i])) is { } partner && HealthOf(partner) < HpPercentage.Value)
                (HpPercentage.Value, Uuid.Value) = (HealthOf(partner), partner.Uuid);
        return TreeStatus.Success;
    }

    static float HealthOf(ZEntity entity) => (float)entity.GetAttr<long>(EAttrType.AttrHp) / entity.GetAttr<long>(EAttrType.AttrMaxHp);
}
