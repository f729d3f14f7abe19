/*
 * Sorts a position from -1 to 1 into left, middle or right, using a symmetric middle band that is
 * worked out from the global FishingMidZone on first use.
 */
using Halvor;
using Halvor.Table;
using Orvex;
using Orvex.ZGame.DI;

/// <inheritdoc/>
[RegisterService]
public sealed class FishingAreaService : IFishingAreaService
{
    /// <summary>
    /// 0 means not worked out yet; a FishingMidZone of 40 gives (100 - 40) / 200 = 0.3.
    /// </summary>
    float areaZoneRange_;

    /// <summary>How far the middle reaches to each side.</summary>
    public float areaZoneRange => areaZoneRange_ == 0 ? areaZoneRange_ = (100 - ZGlobalMgr<Global>.Instance.FishingMidZone) / 200f : areaZoneRange_;

    public EFishingAreaPosType GetAreaPosType(float pos) =>
        pos < -areaZoneRange ? EFishingAreaPosType.Left : pos > areaZoneRange ? EFishingAreaPosType.Right : EFishingAreaPosType.Middel;
}
