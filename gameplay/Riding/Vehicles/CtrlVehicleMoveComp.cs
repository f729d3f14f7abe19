/*
 * Lets a steered vehicle move while its driver can be found and is in the riding stage.
 */
using Zproto;

namespace Orvex.ZGame;

/// <summary>Moves a vehicle as the player steers it.</summary>
public sealed class CtrlVehicleMoveComp : CtrlRideRiderMoveComp
{
    protected override int RideId => Host.GetAttr<int>(EAttrType.AttrId);

    protected override bool CanMove()
    {
        if (ZEntityMgr.Instance.GetEntity(Host.GetVehicleController()) is not { } driver)
            return false;
        if (driver.GetRideStage() == ERideStage.ERiding)
            return true;
        // A driver who is not yet, or no longer, seated must not leave an old move in the context.
        MoveContext.Reset();
        return false;
    }
}
