/*
 * Starts a fade on the LoadingEffectShowComp when the record asks for one of the two black fades,
 * telling it which of them; for other types it does nothing.
 */
namespace Orvex.ZGame;

/// <summary>The picture fades; it goes on by itself.</summary>
public sealed class ZLoadingEffectShowInfo : ZShowInfo<ZLoadingEffectShowInfo, LoadingShowData>
{
    protected override void OnShow()
    {
        if (Data.Share.LoadingEffectType is EShowLoadingEffectType.EBlackFade or EShowLoadingEffectType.EBlackFadeReverse)
            ((LoadingEffectShowComp)ShowComp!).Fade(Data.Share.LoadingEffectType == EShowLoadingEffectType.EBlackFade, ShowContext);
    }
}
