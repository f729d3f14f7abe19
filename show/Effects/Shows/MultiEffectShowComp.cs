/*
 * Starts multi-target effects, provided the show came with protocol parameters. The answer is
 * found at the first record of a Play and kept for the rest.
 */
using DAraz;

namespace Orvex.ZGame;

public sealed class MultiEffectShowComp : ZShowComp<ZMultiEffectShowInfo, MultiEffectData>
{
    protected override EShowDataAssetType Kind => EShowDataAssetType.EMultiEffect;
    protected override bool PlaysPassive => false;

    public override void Play(ZShowDataCore showDataCore, long showId, int categoryId, bool isPassive)
    {
        // Most stages have none of these records, and need no targets.
        hasTargets_ = null;
        base.Play(showDataCore, showId, categoryId, isPassive);
    }

    protected override void Start(MultiEffectData record, long showId, int categoryId)
    {
        // Asks once per Play, so five records without parameters log one error, not five.
        if (hasTargets_ ??= HasTargets(showId, categoryId))
            base.Start(record, showId, categoryId);
    }

    bool HasTargets(long showId, int categoryId)
    {
        if (Show.ShowContext.ProtocolParam is not null)
            return true;
        ZDebug.LogError("多特效轨道至少需要一个目标或者位置参数 showId:{0} categoryId:{1}", showId, categoryId);
        return false;
    }

    /// <summary>
    /// Null until the first record asks.
    /// </summary>
    bool? hasTargets_;
}
