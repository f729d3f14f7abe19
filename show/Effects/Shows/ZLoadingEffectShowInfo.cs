namespace Orvex.ZGame;

/// <summary>The picture fades; it goes on by itself.</summary>
public sealed class ZLoadingEffectShowInfo : ZShowInfo<ZLoadingEffectShowInfo, LoadingShowData>
{
    protected override void OnShow()
    {
        if (Data.Share.LoadingEffectType == EShowLoadingEffectType.EBlackFade)
            CameraManager.Instance.PlayScreenEffect("fade_black");
        else if (Data.Share.LoadingEffectType == EShowLoadingEffectType.EBlackFadeReverse)
            CameraManager.Instance.PlayScreenEffect("fade_out");
    }
}
