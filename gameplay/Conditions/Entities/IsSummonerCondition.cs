using Orvex.ZGame.DI;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Belongs to the player, or with a flag: does not.</summary>
[RegisterService]
public sealed class IsSummonerCondition() : ZCondition(EGlobalConditionType.GlobalConditionTypeIsSummoner, 0)
{
    protected override bool IsMet(ConditionParameters parameters, long uuid) =>
        ZEntityMgr.Instance.GetEntity(uuid) is { } entity
        && (ZEntityMgr.Instance.PlayerUuid is var player && (player == entity.SummonUuid || player == entity.TopSummonUuid)) != parameters.IsSet(0);
}
