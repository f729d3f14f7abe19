/*
 * Spawns an image by setting EModelGhostData: one on show, then more at the rate that speedCurve
 * gives in images per second.
 */
namespace Orvex.ZGame;

/// <summary>Images of the host stay behind.</summary>
public sealed class ZGhostShowInfo : ZShowInfo<ZGhostShowInfo, GhostData>
{
    float scaleTime_;

    protected override void OnShow() => Spawn();

    protected override void OnUpdate(float deltaTime)
    {
        if (Data.Share.speedCurve is null)
            return;
        // At speed 8 and 0.1 seconds a frame this goes 0.8, 1.6: one image, and 0.6 is kept for
        // the next.
        scaleTime_ += Data.Share.speedCurve.At(ClipProgress) * deltaTime;
        if (scaleTime_ < 1)
            return;
        scaleTime_ %= 1;
        Spawn();
    }

    public override void OnRecycle()
    {
        base.OnRecycle();
        // The object is used again, and its next show begins with nothing saved up.
        scaleTime_ = 0;
    }

    void Spawn() => Host!.SetAttr(EAttrModelType.EModelGhostData, LookOf(Data.Share), true);

    /// <summary>
    /// Fields that aren't named here keep what ResetValue has.
    /// </summary>
    internal static GhostAttr LookOf(GhostDataShare share) => GhostAttr.ResetValue with
    {
        ghostColor = share.ghostColor, alpha = share.alpha, fresnelRange = share.fresnelRange, insideColor = share.insideColor,
        outColor = share.outColor, lifeTime = share.lifeTime, isLinearFade = share.isLinearFade,
    };
}
