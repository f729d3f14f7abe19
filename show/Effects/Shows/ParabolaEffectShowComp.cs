/*
 * Starts parabola effects when the show brings at least one position or target id. The check runs
 * at the first record of a Play, and its answer serves the others.
 */
using DAraz;

namespace Orvex.ZGame;

public sealed class ParabolaEffectShowComp : ZShowComp<ZParabolaEffectShowInfo, ParabolaEffectData>
{
    protected override EShowDataAssetType Kind => EShowDataAssetType.EParabolaEffect;
    protected override bool PlaysPassive => false;

    public override void Play(ZShowDataCore showDataCore, long showId, int categoryId, bool isPassive)
    {
        // Most stages have none of these records, and need no targets.
        hasTargets_ = null;
        base.Play(showDataCore, showId, categoryId, isPassive);
    }

    protected override void Start(ParabolaEffectData record, long showId, int categoryId)
    {
        if (hasTargets_ ??= HasTargets(showId, categoryId))
            base.Start(record, showId, categoryId);
    }

    bool HasTargets(long showId, int categoryId)
    {
        // One entry in either list is enough. A missing list fails the pattern just as an empty
        // one does, and neither case is logged.
        if (Show.ShowContext.ProtocolParam is { } param)
            return param is { CustomParamVector3List.Count: > 0 } or { CustomParamLongList.Count: > 0 };
        ZDebug.LogError("延迟打击点至少需要一个目标或者位置参数 showId:{0} categoryId:{1}", showId, categoryId);
        return false;
    }

    bool? hasTargets_;
}
