/*
 * Gives control components their types without any behaviour yet. Those derived from ZComponent
 * have no body and act just as that base does. VehicleCtrlComp must fill in what its base demands,
 * and answers each demand with nothing.
 */
namespace Orvex.ZGame;

// Parts of entities that do nothing yet: each leaves this file when it is built.
public sealed class VehicleCtrlComp : CharCtrlCompBase
{
    protected override string ControllerGoName => "";
    /// <summary>
    /// Gives false whatever state the entity is in.
    /// </summary>
    public override bool CheckValid() => false;
    /// <summary>
    /// Registers no state, so this class adds none to what its base does.
    /// </summary>
    protected override void RegStateCtrl() { }
}
public sealed class CtrlCollectComp : ZComponent;
public sealed class CtrlRideRiderMoveComp : ZComponent;
public sealed class CtrlRideVehicleComp : ZComponent;
public sealed class CtrlSelfPhotoComp : ZComponent;
public sealed class CtrlStiffAirComp : ZComponent;
public sealed class CtrlStiffBeHitComp : ZComponent;
public sealed class CtrlStiffDownComp : ZComponent;
public sealed class CtrlStiffFlowComp : ZComponent;
public sealed class CtrlStiffGroundComp : ZComponent;
public sealed class CtrlStiffThrowEndComp : ZComponent;
public sealed class CtrlStiffThrowMoveComp : ZComponent;
public sealed class CtrlTunnelFlyComp : ZComponent;
public sealed class CtrlVehicleJumpComp : ZComponent;
public sealed class CtrlVehicleMoveComp : ZComponent;
public sealed class AIComp : ZComponent;
