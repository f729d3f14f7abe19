/*
 * Ends a ride in two steps. onRideDown takes the rider off the seat, shows the getting off and
 * reports ERideDown; onRideNone then lets the model go and clears the ride data that onRideUp set.
 * Normally the second step waits for the next update, but when forced it follows at once. The
 * order counts, since onRideDown still reads the ride type and the ride-down id that onRideNone
 * resets.
 */
using Tiderun;
using Zproto;

namespace Orvex.ZGame;

// The way off: the rider stands on his own feet again, and the mount goes.
partial class RideSystem
{
    void onRideDown(ZEntity rider, bool isForce)
    {
        rider.SetAttr(EAttrModelType.EModelAnimIKType, (int)EAnimIKType.ENone);
        SeatOf(rider)?.UnmountFromVehicle();
        if (rider.GetRideStage() is ERideStage.ERideDown or ERideStage.ERideNone)
            rideDownShow(rider, isForce);
        switch (rider.GetRideType())
        {
            case ERideType.RideTypeVehicle when isForce && ZEntityMgr.Instance.GetEntity(rider.GetAttrRideUuid()) is { } vehicle:
                ZEntityHelper.RemovePassenger(vehicle, rider.Uuid);
                break;
            case ERideType.RideTypeRider:
                rider.MoveModuleComp?.RemoveModelSyncType(EModelBelongFlags.ERideModel);
                ZEntityHelper.RefreshRideSize(rider);
                break;
        }
        rider.SetLocalAttrJumpType(EJumpType.EDefault);
        GlobalBroker.GetPublisher<RefreshModelDefaultAnimStateEvent>().Publish(new(rider.Model));
        rider.Model?.SetAttrAnimRideTemplate("", "");
        stageChangeCall(rider, ERideStage.ERideDown, isForce);
    }

    static void rideDownShow(ZEntity rider, bool isForce)
    {
        // The ride id itself is already 0 when the server takes the ride away, so the row comes
        // from the id that onRideUp kept.
        if (RowOf(rider.GetRideDownId()) is not { } row)
            return;
        var state = rider.StateMachine.CurrentState;
        if (rider.GetRideType() == ERideType.RideTypeRider && rider.Model is { } model)
        {
            model.ResetStickGroundInfo();
            ZModelHelper.CorrectGORotation(model);
            // The player is moved unless he is forced off, anybody else only if he is in the jump
            // state already.
            if (rider.IsPlayer ? !isForce : state == EActorState.ActorStateJump)
                LeaveSeat(rider);
        }
        // A stiff rider gets no buff for getting off, but the magnetic buffs go in either case.
        if (state != EActorState.ActorStateStiff)
            ShowBuff(rider, row, End);
        foreach (var buff in row.MagneticShowBuff)
            ZEntityHelper.DeleteClientBuff(rider, buff);
    }

    /// <summary>The jump off begins as high as the saddle.</summary>
    static void LeaveSeat(ZEntity rider)
    {
        if (rider.GetRideModel() is not { } ride || rider.MoveModuleComp is not { } mover)
            return;
        var offset = ride.GetAttrGoRotation() * rider.GetRideSeatOffset();
        if (rider.IsPlayer)
            mover.MoveComp.PlayerMove(offset, 0, EMoveOption.ENotStickGround);
        else
            mover.MoveComp.SimpleMove(rider.GetLocalAttrVirtualPos() + offset, false, false, 0);
    }

    void onRideNone(ZEntity rider)
    {
        // The type decides which model is let go, so it must not return to RideTypeNormal before
        // this.
        if (rider.GetRideType() == ERideType.RideTypeRider)
            ZEntityHelper.RefreshRideModel(rider, 0, null);
        else
            ZEntityHelper.RefreshVehicleModel(rider, null);
        rider.SetRideType(ERideType.RideTypeNormal);
        rider.SetRideDownId(0);
        rider.SetRideJumpId(0);
        rider.SetRideUpTime(0, false);
        rider.SetRideSeatOffset(Vector3.Zero);
        if (rider.IsPlayer)
            rider.SetRideMoveData(true, Vector3.Zero, 0, false, 0);
        stageChangeCall(rider, ERideStage.ERideNone, false);
        if (!rider.IsPlayer)
            return;
        CallLuaBridge.DispatchEvent("UpdateRiding", 0);
        GlobalBroker.GetPublisher<ConditionEvent>().Publish(new(EGlobalConditionType.GlobalConditionTypeRideId, 0));
    }
}
