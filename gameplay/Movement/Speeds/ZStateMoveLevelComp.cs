/*
 * Publishes each level that is set as the host's attribute, once the base has stored it.
 */
namespace Orvex.ZGame;

/// <summary>The level that is seen.</summary>
public sealed class ZStateMoveLevelComp : MoveLevelComp
{
    public override void SetSpeedType(EMoveSpeedType speedType, bool init)
    {
        base.SetSpeedType(speedType, init);
        Host.SetAttrMoveSpeedType(SpeedType);
    }
}
