/*
 * Plays color adjustment records, with forcing and passive play settled by CameraShowComp.
 */
namespace Orvex.ZGame;

public sealed class CameraColorAdjustmentsShowComp : CameraShowComp<ZCameraColorAdjustmentsShowInfo, CameraColorAdjustmentsData>
{
    protected override EShowDataAssetType Kind => EShowDataAssetType.ECameraColorAdjustment;
}
