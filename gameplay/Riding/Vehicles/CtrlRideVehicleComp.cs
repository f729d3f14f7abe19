/*
 * Puts the player back on his seat when the vehicle has moved, and passes on to him whether it is
 * in the air or in water. Init takes walk mode and his own movement control away and UnInit gives
 * both back; between them Update does the work.
 */
using Orvex.Utility;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Keeps the player on the seat of a vehicle.</summary>
public sealed class CtrlRideVehicleComp : ZPlayerCtrlComponent, DAraz.Interface.IUpdate
{
    Vector3 lastVehiclePos_;

    public override void Init(EActorState fromState)
    {
        base.Init(fromState);
        CharCtrl.IsInWalkMode = false;
        Host.MoveModuleComp!.SetInCtrl(false);
    }

    public override void UnInit(EActorState toState)
    {
        CharCtrl.IsInWalkMode = true;
        Host.MoveModuleComp!.SetInCtrl(true);
        lastVehiclePos_ = Vector3.Zero;
        base.UnInit(toState);
    }

    public void Update(float deltaTime)
    {
        if (!Host.IsRiding || ZEntityMgr.Instance.GetEntity(Host.GetAttrRideUuid()) is not { } vehicle)
            return;
        var position = vehicle.GetLocalAttrVirtualPos();
        // Until he is in the vehicle he is placed in each update, after that only when it has
        // moved.
        if (!Host.IsInVehicle || !ZMathExtension.V3Equal(position, lastVehiclePos_))
        {
            lastVehiclePos_ = position;
            RefreshRiderPos(vehicle);
        }
        var isInAir = vehicle.StateMachine.CurrentState is EActorState.ActorStateFall or EActorState.ActorStateJump;
        // On the ground the jump values are passed as zero.
        Host.SetRideMoveData(!isInAir, isInAir ? vehicle.GetLocalAttrJumpHorVector() : Vector3.Zero, isInAir ? vehicle.GetLocalAttrJumpVerVelocity() : 0,
            vehicle.GetAttr<bool>(EAttrLocalType.EIsInWater), vehicle.GetToWaterSurfaceDis());
    }

    public void RefreshRiderPos(ZEntity vehicle)
    {
        var rotation = vehicle.GetLocalAttrVirtualRot();
        var body = Host.MoveModuleComp!.MoveComp;
        // The offset is turned with the vehicle, so that the seat stays at the same spot of it.
        body.SimpleMove(vehicle.GetLocalAttrVirtualPos() + rotation * Host.GetRideSeatOffset(), false, false, 0);
        body.SimpleRot(rotation);
    }
}
