/*
 * Ties EHudHideShow records to the show that carries them out.
 */
namespace Orvex.ZGame;

public sealed class HudHideShowShowComp : ZShowComp<ZHudHideShowShowInfo, HudHideShowData>
{
    protected override EShowDataAssetType Kind => EShowDataAssetType.EHudHideShow;
}
