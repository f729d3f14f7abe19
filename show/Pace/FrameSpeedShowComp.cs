/*
 * Starts frame speed shows from two sides and keeps in type_ which one it is. Play looks for
 * EFrameSpeedActive records, PlayHit for EFrameSpeedPassive ones of the hit's stage and event.
 * Both start nothing while an earlier show hasn't stopped.
 */
using Zproto;

namespace Orvex.ZGame;

/// <summary>The body alone halts for a moment, with its stage or with its hit; one halt at a time.</summary>
public sealed class FrameSpeedShowComp : ZShowComp<ZFrameSpeedShowInfo, FrameSpeedData>
{
    /// <summary>
    /// Must be set before anything starts, as Kind picks the records by it and Init passes it on.
    /// </summary>
    EFrameSpeedType type_;

    public override bool ForcePlayer => true;
    protected override EShowDataAssetType Kind => type_ == EFrameSpeedType.EActive ? EShowDataAssetType.EFrameSpeedActive : EShowDataAssetType.EFrameSpeedPassive;
    protected override bool PlaysPassive => false;

    public override void Play(ZShowDataCore showDataCore, long showId, int categoryId, bool isPassive)
    {
        type_ = EFrameSpeedType.EActive;
        if (!IsBusy)
            base.Play(showDataCore, showId, categoryId, isPassive);
    }

    public override void PlayHit(ZShowDataCore showDataCore, long showId, HitData hitData, RepeatedField<ClientHitInfo> hitInfos, float passedTime)
    {
        type_ = EFrameSpeedType.EPassive;
        if (!IsBusy)
            Start(showDataCore, Show.Host.Uuid, showId, hitData.StageId, true, hitData.StageId, hitData.EventId);
    }

    protected override void Init(ZFrameSpeedShowInfo info, FrameSpeedData record, long showId, int categoryId) => info.Init(record, showId, categoryId, type_);

    bool IsBusy
    {
        get
        {
            // A show that has stopped may still be in Infos, so being there isn't enough.
            foreach (var info in Infos)
                if (!info.IsStopped)
                    return true;
            return false;
        }
    }
}
