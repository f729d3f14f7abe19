/*
 * Plays split glitch records, with forcing and passive play settled by CameraShowComp.
 */
namespace Orvex.ZGame;

public sealed class CameraRgbSplitGlitchShowComp : CameraShowComp<ZCameraRGBSplitGlitchShowInfo, CameraRGBSplitGlitchData>
{
    protected override EShowDataAssetType Kind => EShowDataAssetType.ECameraRgbSplitGlitch;
}
