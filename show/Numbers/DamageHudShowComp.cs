/*
 * Turns damage messages that concern the player into shows of numbers. PlayBeHit filters the
 * message, then starts the records of the data core for this hit; if none starts, it adds a show
 * with the common layout. damage_ and hasLayout_ live for that one call: they bring the message to
 * Init and tell whether a record was started.
 */
using Zproto;

namespace Orvex.ZGame;

/// <summary>Numbers of what the player deals and takes, laid out as the attacker's show wants it.</summary>
[SupportBeAttacked]
public sealed class DamageHudShowComp : ZShowComp<ZDamageHudShowInfo, DamageHudData>
{
    SyncDamageInfo? damage_;
    bool hasLayout_;

    public override bool IsValid => Show.Host.EntType is not (EEntityType.EntSceneObject or EEntityType.EntCollection);
    protected override EShowDataAssetType Kind => EShowDataAssetType.EDamageHud;

    public override void Play(ZShowDataCore showDataCore, long showId, int categoryId, bool isPassive) { }

    public override void PlayBeHit(ZShowDataCore? showDataCore, long showId, int categoryId, int hitIndex, SyncDamageInfo? damageInfo, List<Vector3> hitPosList, float passedTime)
    {
        var isFromPlayer = Show.ShowContext.HurtIsFromPlayer;
        // From the player everything but zeros passes, heals too. From others only harm to the
        // player does, so their heal of 50 shows nothing.
        if (damageInfo is null or { Value: 0, LuckyValue: 0 } || !isFromPlayer && (damageInfo.Type == EDamageType.Heal || !Show.Host.IsPlayer))
            return;
        (damage_, hasLayout_) = (damageInfo, false);
        if (showDataCore is not null)
            Start(showDataCore, Show.ShowContext.AttackerUuid, showId, categoryId, false, Any, hitIndex);
        if (!hasLayout_ && TryAddZShowInfo<ZDamageHudShowInfo>(null, out var info))
            info.Init(null, damageInfo);
        damage_ = null;
    }

    protected override void Start(DamageHudData record, long showId, int categoryId)
    {
        // Keeps PlayBeHit from adding the common layout as well.
        hasLayout_ = true;
        base.Start(record, showId, categoryId);
    }

    protected override void Init(ZDamageHudShowInfo info, DamageHudData record, long showId, int categoryId) => info.Init(record, damage_!);
}
