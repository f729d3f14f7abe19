using Halvor;
using Orvex.Util;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Whom the player strikes lights up, in the colour of the damage.</summary>
[SupportBeAttacked]
public sealed class BeHitLightShowComp : ZShowComp
{
    const double INTERVAL_ = 0.2;

    double timeFlag_ = double.NegativeInfinity;

    public override bool IsPlayBeHitAdvance => true;
    public override bool IsIncompatible => true;

    public override void PlayBeHit(ZShowDataCore? showDataCore, long showId, int categoryId, int hitIndex, SyncDamageInfo? damageInfo, List<Vector3> hitPosList, float passedTime)
    {
        if (damageInfo is not { AttackerUuid: >= 0 } || ZTimeUtils.FrameTime - timeFlag_ < INTERVAL_ || !IsOfPlayer(damageInfo) || !IsOpen(damageInfo)
            || !ZBeHitPropertyLightDataMgr.Instance.TryGetMaterialData(damageInfo.Property, out var light))
            return;
        timeFlag_ = ZTimeUtils.FrameTime;
        if (TryAddZShowInfo<ZMaterialOutLineShowInfo>(light, out var info))
            info.Init(light, showId, categoryId);
    }

    static bool IsOfPlayer(SyncDamageInfo damage) =>
        ZBattleUtils.TryGetDamageSourceUuid(damage, out var source) && ZEntityMgr.Instance.TryGetEntity(source, out var attacker) && attacker.IsPlayer;

    bool IsOpen(SyncDamageInfo damage) =>
        ZBattleUtils.TryGetDamageAttrId(damage, out var id) && DamageAttrTableBase.Rows.TryGetValue(id, out var row, false) && row.BehitLightIsOpen
        && (Show.Host.EntType != EEntityType.EntMonster || MonsterTableBase.Rows.TryGetValue(Show.Host.GetAttr<int>(EAttrType.AttrId), out var monster, false) && monster.BehitLightIsOpen);
}
