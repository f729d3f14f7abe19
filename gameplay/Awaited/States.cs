/*
 * Gives state components their types and nothing more: without a body, each behaves just as
 * ZComponent does. They share no data and do not call one another. As they are sealed, one of them
 * gains behaviour by getting a body of its own, not through a derived class.
 */
namespace Orvex.ZGame;

// Parts of entities that do nothing yet: each leaves this file when it is built.
public sealed class ZStateBulletMoveComp : ZComponent;
public sealed class ZStateEightDirMoveComp : ZComponent;
public sealed class ZStateFollowComp : ZComponent;
public sealed class ZStateNpcInteractComp : ZComponent;
public sealed class ZStateNpcPerformComp : ZComponent;
public sealed class ZStateRideRiderMoveComp : ZComponent;
public sealed class ZStateRideVehicleMoveComp : ZComponent;
public sealed class ZStateSelfPhotoComp : ZComponent;
public sealed class ZStateSeqBaseAnimComp : ZComponent;
public sealed class ZStateStiffAirComp : ZComponent;
public sealed class ZStateStiffBeHitComp : ZComponent;
public sealed class ZStateStiffDownComp : ZComponent;
public sealed class ZStateStiffFlowComp : ZComponent;
public sealed class ZStateStiffGroundComp : ZComponent;
public sealed class ZStateStiffThrowEndComp : ZComponent;
public sealed class ZStateStiffThrowMoveComp : ZComponent;
public sealed class ZStateTunnelFlyComp : ZComponent;
public sealed class ZStateVehicleJumpComp : ZComponent;
public sealed class ZStateVehicleMoveComp : ZComponent;
