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
        scaleTime_ += Data.Share.speedCurve.At(ClipProgress) * deltaTime;
        if (scaleTime_ < 1)
            return;
        scaleTime_ %= 1;
        Spawn();
    }

    public override void OnRecycle()
    {
        base.OnRecycle();
        scaleTime_ = 0;
    }

    void Spawn()
    {
        var (ghost, share) = (GhostAttr.ResetValue, Data.Share);
        (ghost.ghostColor, ghost.alpha, ghost.fresnelRange, ghost.insideColor) = (share.ghostColor, share.alpha, share.fresnelRange, share.insideColor);
        (ghost.outColor, ghost.lifeTime, ghost.isLinearFade) = (share.outColor, share.lifeTime, share.isLinearFade);
        Host!.SetAttr(EAttrModelType.EModelGhostData, ghost, true);
    }
}
