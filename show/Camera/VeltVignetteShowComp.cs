/*
 * Plays vignette records with the same two settings as CameraShowComp, but derives from ZShowComp
 * directly.
 */
namespace Orvex.ZGame;

public sealed class VeltVignetteShowComp : ZShowComp<ZVeltVignetteShowInfo, VeltVignetteData>
{
    public override bool ForcePlayer => true;
    protected override EShowDataAssetType Kind => EShowDataAssetType.EVeltVignette;
    protected override bool PlaysPassive => false;
}
