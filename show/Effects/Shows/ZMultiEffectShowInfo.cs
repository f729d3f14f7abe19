/*
 * Gives each target an effect at a fixed position plus the offset, while ZTargetsShowInfo decides
 * when to start and stop it.
 */
using Orvex.ZEffect;

namespace Orvex.ZGame;

/// <summary>The effect stays where each target was.</summary>
public sealed class ZMultiEffectShowInfo : ZTargetsShowInfo<ZMultiEffectShowInfo, MultiEffectData>
{
    /// <summary>
    /// With a common time of 1 and an own delay of 0.3 the effect starts after 1.3 seconds.
    /// </summary>
    protected override float DelayOf(in MultiEffectRuntimeData target) => CommonTime + target.DelayTime;

    protected override long AddEffect(ref MultiEffectRuntimeData target)
    {
        var context = ShowEffects.Rent(this, Data.fxpath, Data.Share, FromUuid);
        (context.DestroyTime, context.Speed, context.Scale) = (-1, ShowContext.Speed, Data.Share.scale);
        context.Position = target.TargetPos + Data.Share.offset * ShowEffects.SizeOf(Host!);
        var uid = context.Uid;
        ZEffectManager.Instance.AddEffect(Host!, context);
        return uid;
    }
}
