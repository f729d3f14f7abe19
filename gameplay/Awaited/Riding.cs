namespace Orvex.ZGame;

// Parts of entities that do nothing yet: each leaves this file when it is built.
public sealed class VehicleCtrlComp : CharCtrlCompBase
{
    protected override string ControllerGoName => "";
    public override bool CheckValid() => false;
    protected override void RegStateCtrl() { }
}
public sealed class CtrlRideVehicleComp : ZComponent;
public sealed class CtrlVehicleJumpComp : ZComponent;
public sealed class CtrlVehicleMoveComp : ZComponent;
public sealed class ZStateRideVehicleMoveComp : ZComponent;
public sealed class ZStateVehicleJumpComp : ZComponent;
public sealed class ZStateVehicleMoveComp : ZComponent;
public sealed class VehicleAttrWatcher : AwaitedWatcher;
