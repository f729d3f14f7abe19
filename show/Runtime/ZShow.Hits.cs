/*
 * Plays hits from both sides. PlayHit offers a strike to the usable components, while PlayBeHit
 * goes only through those registered for taken hits and lets IsDue decide whether the foreseen hit
 * or the server's word plays each one.
 */
using Zproto;

namespace Orvex.ZGame;

partial class ZShow
{
    /// <summary>The host struck somebody.</summary>
    public virtual void PlayHit(long showId, EBattleDataType dataType, HitData hitData, RepeatedField<ClientHitInfo> hitInfos)
    {
        if (!ZBattleDataMgr.Instance.TryGetShowDataCore(showId, dataType, out var core))
            return;
        // ShowUuid stays 0, so an interrupt for one particular cast passes these infos by; only
        // one with 0 reaches them.
        SetShowContext(new() { AttackerUuid = Host.Uuid, ShowId = showId, CategoryId = hitData.StageId });
        foreach (var component in compList_)
            if (Plays(component))
                component.PlayHit(core, showId, hitData, hitInfos, 0);
    }

    /// <summary>The host was struck.</summary>
    /// <param name="hitIndex">which hit of the stage it was</param>
    /// <param name="isClientHit">foreseen here; the server's word comes later</param>
    public virtual void PlayBeHit(long showId, int categoryId, long attackerUuid, EBattleDataType dataType, int hitIndex, List<Vector3> hitPosList,
        SyncDamageInfo? damageInfo, bool isFromPlayer, bool isClientHit)
    {
        if (hitPosList.Count == 0)
            return;
        // The result is not checked, because a server hit without data can still show its number.
        ZBattleDataMgr.Instance.TryGetShowDataCore(showId, dataType, out var core);
        SetShowContext(new() { HurtIsFromPlayer = isFromPlayer, AttackerUuid = attackerUuid, SourceType = EBattleSourceType.EBeHit, ShowId = showId, CategoryId = categoryId });
        // Without data only the server's word brings a number; a heal that has data must pass
        // IsDue like other hits.
        if (core is null || damageInfo?.Type == EDamageType.Heal)
        {
            // Numbers show whatever else does.
            if (GetZShowComp<DamageHudShowComp>() is { } numbers && (core is null ? !isClientHit : IsDue(numbers, attackerUuid, dataType, isClientHit)))
                numbers.PlayBeHit(core, showId, categoryId, hitIndex, damageInfo, hitPosList, 0);
            return;
        }
        foreach (var component in ShowArchetype.EnumerateBeAttacked(compList_))
            if (IsDue(component, attackerUuid, dataType, isClientHit))
                component.PlayBeHit(core, showId, categoryId, hitIndex, damageInfo, hitPosList, 0);
    }

    bool IsDue(ZShowComp component, long attackerUuid, EBattleDataType dataType, bool isClientHit)
    {
        if (dataType is not (EBattleDataType.ESkill or EBattleDataType.EBullet))
            return true;
        if (!Plays(component))
            return false;
        // A component that plays in advance takes the foreseen hit, and the server's word only if
        // IsClientPreHit denies it. The others wait for the server, so a hit isn't played twice.
        return isClientHit ? component.IsPlayBeHitAdvance : !component.IsPlayBeHitAdvance || !ZBattleUtils.IsClientPreHit(attackerUuid, Host.IsPlayer, dataType);
    }
}
