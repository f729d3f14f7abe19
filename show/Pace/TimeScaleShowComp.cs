/*
 * Starts time scale records when a host that is a player lands a hit; stages start none. PlayHit
 * first works out ratio_ from the flesh of the target, and Init hands it to the shows that this
 * hit starts.
 */
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Time stands still for a moment when the player's blow lands: longer in heavy bodies.</summary>
public sealed class TimeScaleShowComp : ZShowComp<ZTimeScaleShowInfo, TimeScaleData>
{
    float ratio_ = 1;

    public override bool IsValid => Show.Host.IsPlayer;
    public override bool ForcePlayer => true;
    protected override EShowDataAssetType Kind => EShowDataAssetType.ETimeScale;

    public override void Play(ZShowDataCore showDataCore, long showId, int categoryId, bool isPassive) { }

    public override void PlayHit(ZShowDataCore showDataCore, long showId, HitData hitData, RepeatedField<ClientHitInfo> hitInfos, float passedTime)
    {
        // Only the first target counts. No target, no config or a ratio near 0 gives 1, the
        // record's own length; a ratio of 1.5 makes 0.15 seconds of 0.1.
        ratio_ = hitInfos.Count > 0 && ZEntityMgr.Instance.GetEntity(hitInfos[0].TargetUuid) is { } target
            && ZFleshyBeHitEffectMgr.Instance.TryGetFleshyConfig(ZFleshyBeHitEffectMgr.Instance.GetHitEffectType(hitData), target.GetAttr<int>(EAttrLocalType.EFleshyType), out var flesh)
            && !Mathf.Approximately(flesh.FrameRatio, 0) ? flesh.FrameRatio : 1;
        Start(showDataCore, Show.Host.Uuid, showId, hitData.StageId, true, hitData.StageId, hitData.EventId);
    }

    protected override void Init(ZTimeScaleShowInfo info, TimeScaleData record, long showId, int categoryId) => info.Init(record, showId, categoryId, ratio_);
}
