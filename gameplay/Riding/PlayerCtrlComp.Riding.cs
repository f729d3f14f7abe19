/*
 * Turns a change of ride stage into control state, step height and status switches, and turns
 * other statuses into a way off the mount. OnRideStateChanged reacts to the stage it is told.
 * ForceStopRiding begins the way off: forced, it publishes an event at once; synced, it asks the
 * server through syncStopRiding, which puts the ride back if a forced stop is refused. The
 * handlers that ListenToStatuses registers, and LeaveWater, all end in ForceStopRiding.
 */
using DAraz;
using Halvor;
using Quilmet.ZRpc;
using Tiderun;
using VeltEngine;
using Zproto;
using Zservice;

namespace Orvex.ZGame;

// What getting on and off means for whoever steers.
partial class PlayerCtrlComp
{
    static readonly EStatusSwitch[] ridingStatuses =
        [EStatusSwitch.RideLandStateDefault, EStatusSwitch.RideLandStateJump, EStatusSwitch.RideLandStateFall, EStatusSwitch.RideLandStateSkill, EStatusSwitch.RideLandStatePassenger];

    /// <summary>
    /// Hand-holding and the change of avatar also get him off, but EndStatuses leaves them alone:
    /// they are no part of the ride.
    /// </summary>
    static readonly EStatusSwitch[] statusesOfRides = [.. ridingStatuses, EStatusSwitch.StatusHoldHand, EStatusSwitch.StatusChangeAvatar];

    public void OnRideStateChanged(ERideStage stage, bool isForce)
    {
        UpdateControlStepInfo(stage);
        (CurrentCtrlBase as IRideLifecycle)?.Tell(stage);
        Host.MoveModuleComp!.SetSyncFlag(EMoveSyncFlag.EParamChanged, false);
        switch (stage)
        {
            // The cast needs EActorState and EStatusSwitch to give the same number to the same
            // state.
            case ERideStage.ERideUp when !Host.IsInVehicle:
                ZStatusSwitchMgr.Instance.SetStateActive((EStatusSwitch)CurrentState, false);
                break;
            case ERideStage.ERiding when Host.IsCanPathFinding():
                ZPathFindingMgr.Instance.StartPathFinding();
                break;
            case ERideStage.ERideDown:
                // Must come before rideDownCtrl, because the seat is released with CurrentState,
                // which rideDownCtrl may switch.
                LeaveSeat();
                rideDownCtrl(isForce);
                EndStatuses();
                break;
            case ERideStage.ERideNone:
                EndStatuses();
                break;
        }
    }

    /// <param name="isForce">gets off here and now</param>
    /// <param name="isNeedSync">asks the server for it</param>
    public void ForceStopRiding(bool isForce, bool isNeedSync)
    {
        // A request still under way counts as a ride, so it can be stopped before he sits.
        if (!Host.IsRiding && !ZStatusSwitchMgr.Instance.IsStateActive(EStatusSwitch.RideRequest))
            return;
        // Read before the event goes out, since syncStopRiding needs this very id to put the ride
        // back.
        var rideId = Host.GetAttrRideId();
        if (isForce)
        {
            GlobalBroker.GetPublisher<ForceStopRidingEvent>().Publish(new(Host));
            Host.SetAttr(EAttrLocalType.EContextMoveSyncFlag, (int)EMoveSyncFlag.EStart);
        }
        if (isNeedSync)
            syncStopRiding(isForce, rideId).Forget();
    }

    /// <summary>Tells the server that he stays on his feet.</summary>
    public void RefuseRide() => syncStopRiding(false, 0).Forget();

    void ListenToStatuses(bool isOn)
    {
        // One list serves both directions, so what is registered is also what is taken back.
        // RideRequest stands apart because it has its own handler.
        var statuses = ZStatusSwitchMgr.Instance;
        foreach (var status in statusesOfRides)
            if (isOn)
                statuses.RegPreSwitchHandler(status, rideStateHandler);
            else
                statuses.UnRegPreSwitchHandler(status);
        if (isOn)
            statuses.RegPreSwitchHandler(EStatusSwitch.RideRequest, rideRequestHandler);
        else
            statuses.UnRegPreSwitchHandler(EStatusSwitch.RideRequest);
    }

    /// <summary>Who just stops on the ground gets off in peace.</summary>
    void rideStateHandler(EStatusSwitch toState) => ForceStopRiding(toState != EStatusSwitch.ActorStateDefault || !Host.IsRideMoveOnGround(), true);

    void rideRequestHandler(EStatusSwitch toState)
    {
        // The status is cleared only afterwards. Without a ride, ForceStopRiding would otherwise
        // find neither ride nor request and return before asking the server.
        ForceStopRiding(false, true);
        ZStatusSwitchMgr.Instance.SetStateActive(EStatusSwitch.RideRequest, false);
    }

    async VeltTask syncStopRiding(bool isForce, int rideId)
    {
        if (ServiceRegister.GetWorldProxy(ZRpcCtrl.Instance, true) is not { } server)
            return;
        // Stays in place when the call throws, so a missing answer is treated like a refusal.
        var result = EErrorCode.ErrInternal;
        try
        {
            result = await server.StopRide(isForce, ZCancelSource.NeverCancelToken);
        }
        catch (Exception e)
        {
            ZDebug.LogWarning("[RPC] StopRide: no answer: {0}", e.Message);
        }
        // A ride that the server does not find needs no stopping, so this counts as done.
        if (result is EErrorCode.ErrSuccess or EErrorCode.ErrRideNotFind)
            return;
        ZDebug.LogError("[RPC] Player force stop ride failed! ret:{0}", result);
        // Only a forced stop has run ahead of the server. The host is looked at again after the
        // wait: if he is gone, or rides once more, nothing is put back. RefuseRide never gets past
        // here, so its id 0 is not written.
        if (!isForce || Host is not { IsRiding: false })
            return;
        // For the server, and for all others, he rides on.
        ZStatusSwitchMgr.Instance.SetStateActive(EStatusSwitch.RideRequest, true);
        Host.SetAttrRideId(rideId);
    }

    void UpdateControlStepInfo(ERideStage stage)
    {
        if (CharCtrl is not { } body)
            return;
        // ERiding matches neither branch and keeps the height set at ERideUp.
        if (stage is ERideStage.ERideDown or ERideStage.ERideNone)
            body.StepOffset = ControllerStepOffset;
        else if (stage == ERideStage.ERideUp && !Host.IsInVehicle && VehicleBaseTableBase.Rows.TryGetValue(Host.GetRideId(), out var row, false))
        {
            body.StepOffset = row.MaxStepHeight;
            Host.MoveModuleComp!.MoveComp.SimpleMove(Host.GetLocalAttrVirtualPos(), true, true, 0);
        }
    }

    void rideDownCtrl(bool isForce)
    {
        // Motion and ground contact are taken from the ride, because they decide how he comes off:
        // in the air with its speed, or on the ground.
        Host.GetRideMoveData(out var isOnGround, out var way, out var rise, out var isInWater, out _);
        var type = Host.GetRideType();
        var isMaster = !IsNotControlState(CurrentState);
        if (!isOnGround)
        {
            // Forced off a mount that is no vehicle, he gets no new state in the air; nor does he
            // while something other than steering holds him.
            if (isMaster && (type == ERideType.RideTypeVehicle || !isForce))
            {
                Host.SetLocalAttrJumpType(EJumpType.EDefault);
                Host.SetLocalAttrJumpStep(0);
                // A rise of 3 leads to a jump, a rise of 0 or -2 to a fall.
                ForceSwitchState(rise > 0 ? EActorState.ActorStateJump : EActorState.ActorStateFall);
                // Way and rise are written after the switch, so they outlast anything the new
                // state sets on entering.
                Host.SetLocalAttrJumpHorVector(way);
                Host.SetLocalAttrJumpVerVelocity(rise);
            }
        }
        else if (type == ERideType.RideTypeRider && CurrentState != EActorState.ActorStateDead)
        {
            if (!isForce && isMaster)
                ForceSwitchState(EActorState.ActorStateJump);
        }
        else
        {
            // Reached on the ground from a vehicle, or by the dead. Someone being thrown gets 0 in
            // place of the seat's height, so the seat does not lift him in mid-throw.
            var isThrown = CurrentState == EActorState.ActorStateStiff && (EBehitType)Host.GetAttr<int>(EAttrLocalType.EAttrStiffType) == EBehitType.BehitStiffThrowMove;
            Host.MoveModuleComp!.MoveComp.SimpleMove(CharCtrl!.Position, !isThrown, isInWater, isThrown ? 0 : Host.GetRideSeatOffset().Y);
        }
        Host.MoveModuleComp!.MoveComp.ResetTargetPos();
    }

    /// <summary>No mount goes into deep water.</summary>
    void LeaveWater()
    {
        // The stages of getting on and off are left out, so a ride already ending is not stopped
        // again.
        if (Host.GetRideStage() != ERideStage.ERiding || !CheckInWaterToStopRiding())
            return;
        if (CurrentState != EActorState.ActorStateDefault && !IsNotControlState(CurrentState))
            ForceSwitchState(EActorState.ActorStateDefault);
        ForceStopRiding(true, true);
    }

    bool CheckInWaterToStopRiding()
    {
        // A vehicle is measured itself, wherever its passenger sits; on any other mount the
        // character's own attributes count.
        var body = Host.GetRideType() == ERideType.RideTypeVehicle ? ZEntityMgr.Instance.GetEntity(Host.GetAttrRideUuid()) : Host;
        if (body == null || !body.GetAttr<bool>(EAttrLocalType.EIsInWater) || Host.GetRideModel() is not { } ride)
            return false;
        // The table id comes from the ride for the character, but from the entity's own attribute
        // for a vehicle.
        var id = body == Host ? Host.GetRideId() : body.GetAttr<int>(EAttrType.AttrId);
        // The limit grows with the model: a depth factor of 0.5 and a height of 2 get him off from
        // a distance of 1 on, 1 included. A ride without a row never triggers it.
        return VehicleBaseTableBase.Rows.TryGetValue(id, out var row, false)
            && MathF.Abs(body.GetToWaterSurfaceDis()) >= row.ForceStopInWaterDepth * ride.GetAttrGoNormalHeight();
    }

    static void EndStatuses()
    {
        foreach (var status in ridingStatuses)
            ZStatusSwitchMgr.Instance.SetStateActive(status, false);
    }
}
