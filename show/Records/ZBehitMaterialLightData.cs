using VeltEngine;

namespace Orvex.ZGame;

/// <summary>How a body lights up that the player struck with one kind of damage.</summary>
public partial class ZBehitMaterialLightData : DataAsset
{
    const int NoWeight = -1;

    public MaterialData Material => materialData;

    /// <summary>Makes a record of it that plays on whoever is struck. Once, after it was loaded.</summary>
    public void InitData()
    {
        var timing = materialData.BaseShare;
        (timing.isAttack, timing.start, timing.duration, timing.stateId) = (false, 0, 1, 0);
        var look = materialData.Share;
        (look.materialType, look.affectRangeFlag, look.weight) = (EShowMaterialType.EOutLine, affectRangeFlags, NoWeight);
        (look.power, look.power2, look.powerCurve, look.colour, look.colour2) = (power, power2, powerCurve, colour, colour2);
    }
}
