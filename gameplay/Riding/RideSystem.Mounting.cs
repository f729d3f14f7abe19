/*
 * Seats a rider in two steps. onRideUp fetches the mount, sets the animations and, in the stage
 * ERideUp, starts a jump or a plain wait; onRiding ties his model to the mount once he counts as
 * riding. Between them rideJumpTick carries his drawn body through the air with the speeds that
 * riderJump worked out and left on the rider. readyToMount does the seating itself: it is tried
 * when the model arrives, in the updates and in onRiding, until the time is up and the seat has
 * taken him.
 */
using Halvor;
using Orvex.Util;
using Orvex.ZAnim;
using Tiderun;
using Zproto;

namespace Orvex.ZGame;

// The way into the saddle: the mount comes, its rider jumps up and sits.
partial class RideSystem
{
    const int WithoutJump = 2, Start = 0, End = 1;

    void onRideUp(ZEntity rider)
    {
        var (id, seat) = (rider.GetRideId(), rider.GetAttrRideIndex());
        if (seat < 0 || RowOf(id) is not { } row)
            return;
        rider.SetRideDownId(id);
        SeatOf(rider)?.UnmountFromVehicle();
        rider.SetRideType((ERideType)row.Type);
        if ((ERideType)row.Type == ERideType.RideTypeRider)
        {
            ZEntityHelper.RefreshRideModel(rider, row.ModelID, _ => readyToMount(rider));
            ZEntityHelper.RefreshRideSize(rider, row.ModelID);
        }
        else
            refreshVehicleModel(rider);
        rider.SetLocalAttrInBattleShow(false);
        rider.SetRideJumpId(row.JumpId);
        // A seat without a template of its own shares that of seat 0: with two templates, seat 3
        // plays template 0. A missing fade template becomes an empty text.
        var place = seat < row.RideAnimTemplate.Length ? seat : 0;
        rider.Model?.SetAttrAnimRideTemplate(row.RideAnimTemplate[place], place < row.RideAnimFadeTemplate.Length ? row.RideAnimFadeTemplate[place] : "");
        GlobalBroker.GetPublisher<RefreshModelDefaultAnimStateEvent>().Publish(new(rider.Model));
        // Passengers, and riders who are met while they ride, are in ERiding by now and sit down
        // without the show.
        if (rider.GetRideStage() == ERideStage.ERideUp)
            rideUpShow(rider, row);
        stageChangeCall(rider, ERideStage.ERideUp, false);
        if (rider.IsPlayer)
            CallLuaBridge.DispatchEvent("UpdateRiding", id);
        ZWorld.Instance.FireWorldEvent(EEventLocalType.EnterRide, rider.Uuid);
    }

    void rideUpShow(ZEntity rider, VehicleBaseTableBase row)
    {
        if (rider.StateMachine.CurrentState == EActorState.ActorStateRide)
        {
            rider.SetRideUpTime(0, false);
            return;
        }
        // riderJump sets the time itself when it succeeds. Otherwise he waits for the mount delay,
        // or for the show time if the delay is not above 0: a delay of 0 and a show time of 1.2
        // give 1.2.
        if (row.RideUpJumpType == WithoutJump || !riderJump(rider, row))
            rider.SetRideUpTime(row.RideUpMountDelay > 0 ? row.RideUpMountDelay : row.RideUpShowTimes, false);
        // What lets the last one vanish would take this one along.
        if (End < row.RideUpDownBuff.Length)
            ZEntityHelper.DeleteClientBuff(rider, row.RideUpDownBuff[End]);
        ShowBuff(rider, row, Start);
        ZMagneticQueueMgr.Instance.UpdateSingleMagneticEnableShowBuff(rider.Uuid);
        rider.GetRideModel()?.SetAttrAnimBase(AnimBaseData.Rent(EAnimBase.ERideUp, -1, default));
    }

    /// <summary>Who runs takes off where he is, and comes down on his own mount, which has run on meanwhile, or on one for several, which waits where he called it.</summary>
    /// <returns>false if there is no way through the air</returns>
    static bool riderJump(ZEntity rider, VehicleBaseTableBase row)
    {
        if (rider.GetRideModel() is not { } ride || row.SeatInfo.Length == 0)
            return false;
        var (rotation, scale, place) = (ride.GetAttrGoRotation(), SeatOf(rider)?.GetCharRideAdjustScale() ?? 1, row.SeatInfo[0]);
        // Entries 1 to 3 of the seat are its offset from the mount, scaled first and then turned
        // with it.
        var seat = rotation * (new Vector3(place[1], place[2], place[3]) * scale);
        var isOwn = rider.GetRideType() == ERideType.RideTypeRider;
        if (!isOwn)
            seat += ride.GetAttrGoPosition() - rider.GetAttrGoPosition();
        var top = (rotation * Vector3.Up).Y * row.RideUpJumpHeight * scale;
        var gravity = MathF.Abs(rider.MoveModuleComp!.Gravity);
        if (!(top > 0))
            return false;
        var rise = MathF.Sqrt(2 * gravity * top);
        // The time is the climb to the top plus the fall from there to the seat. With gravity 10,
        // top 1.8 and the seat at 1, rise is 6, the climb takes 0.6 and the fall over 0.8 takes
        // 0.4, in all 1. A seat at the top or above it adds no fall.
        var time = rise / gravity + (seat.Y < top ? MathF.Sqrt(2 * (top - seat.Y) / gravity) : 0);
        var way = new Vector3(seat.X, 0, seat.Z);
        if (isOwn && rider.GetLocalAttrVirtualMoveType() is EMoveType.MoveWalk or EMoveType.MoveRun or EMoveType.MoveDash)
            way += RunOn(rider, ride, time);
        rider.SetRideUpJumpData(rise, way.Length / time, way.Normalized);
        rider.SetRideUpTime(row.RideUpMountDelay > 0 ? row.RideUpMountDelay : time, true);
        SeatOf(rider)?.PlayRideUpAnim();
        return true;
    }

    /// <returns>how far the mount gets</returns>
    static Vector3 RunOn(ZEntity rider, ZModel ride, float time)
    {
        var (start, drawn) = (rider.GetLocalAttrVirtualPos(), rider.GetAttrGoPosition());
        var speed = rider.IsPlayer ? rider.GetAttrVirtualMoveVelocity() : ZMoveDataMgr.GetMoveSpeedByMoveType(rider);
        if (ZPhysics.TryGetMoveTargetPos(start, rider.GetLocalAttrVirtualRot() * Vector3.Forward * (time * speed), true, rider.Model?.GetAttrGoRadius() ?? 0, out var target))
            rider.MoveModuleComp!.MoveComp.SimpleMove(target, false, false, 0);
        var end = rider.GetLocalAttrVirtualPos();
        // His drawn body is set back to where it took off, since the jump still has to carry it to
        // the end; the mount is put there at once.
        rider.SetAttrGoPosition(drawn);
        ZEntityHelper.RefreshRideModelStickGroundRotation(rider);
        ride.SetAttrGoPosition(end);
        return new(end.X - start.X, 0, end.Z - start.Z);
    }

    /// <summary>Each frame flies on from the speed of the last.</summary>
    static void rideJumpTick(ZEntity rider)
    {
        if (!rider.NeedRideUpMove())
            return;
        if (rider.IsRideUpEnd())
        {
            endRideJump(rider);
            return;
        }
        FollowRider(rider);
        // In the first frame IsRideUpMove is still false, and the take-off speed from riderJump
        // counts. Only later is the speed read back from the move, or the jump would start with
        // whatever the attribute held before.
        if (rider.IsRideUpMove())
            rider.SetRideUpJumpVerSpeed(rider.GetAttr<float>(EAttrLocalType.EContextMoveVerticalSpeed));
        rider.GetRideUpJumpData(out var rise, out var speed, out var direction);
        rider.MoveModuleComp?.MoveGOContext.SetParabolaMove(rise, rider.MoveModuleComp.Gravity, speed, 0, direction, 0, 0,
            EMoveOption.EGOIgnoreVPos, EParabolaSimulateType.ENormal, true);
        rider.SetIsRideUpMove(true);
    }

    /// <summary>Whether somebody else runs is often heard only after his call: until he lands, his mount goes to where he is by then, and he with it.</summary>
    static void FollowRider(ZEntity rider)
    {
        if (rider.IsPlayer || rider.GetRideType() != ERideType.RideTypeRider || rider.GetRideModel() is not { } ride)
            return;
        var left = rider.PureComponents.Get<RideUpDataComponent>().RideUpTime - (float)(ZTimeUtils.FrameTime - rider.PureComponents.Get<RideStageComponent>().EnterTime);
        // Each frame closes the share of the gap that its own time has in the time left. A gap of
        // 3 with 0.3 left and frames of 0.1 closes by 1, 1 and 1; the cap of 1 keeps the last step
        // from going past him.
        var step = (rider.GetLocalAttrVirtualPos() - ride.GetAttrGoPosition()) * MathF.Min(ZEntityHelper.GetEntityUpdateDeltaTime(rider) / left, 1);
        ride.SetAttrGoPosition(ride.GetAttrGoPosition() + step);
        rider.SetAttrGoPosition(rider.GetAttrGoPosition() + step);
    }

    /// <summary>Whoever has to wait for the body of his mount would fall through the ground.</summary>
    static void endRideJump(ZEntity rider)
    {
        if (!rider.IsRideUpMove())
            return;
        rider.SetIsRideUpMove(false);
        rider.MoveModuleComp?.MoveGOContext.Reset();
    }

    static void readyToMount(ZEntity rider)
    {
        if (rider.GetRideId() == 0 || !rider.IsRideUpEnd() || SeatOf(rider) is not { IsMounted: false } seat)
            return;
        seat.MountToVehicle();
        // The seat may not have taken him, and then a later call tries again. The move contexts
        // are reset only during ERideUp, where the jump may still be in them.
        if (!seat.IsMounted || rider.GetRideStage() != ERideStage.ERideUp)
            return;
        rider.MoveModuleComp?.MoveContext.Reset();
        rider.MoveModuleComp?.MoveGOContext.Reset();
    }

    static void refreshVehicleModel(ZEntity rider)
    {
        if (ZEntityMgr.Instance.GetEntity(rider.GetAttrRideUuid()) is { } vehicle)
            ZEntityHelper.RefreshVehicleModel(rider, vehicle.Model);
    }

    void onRiding(ZEntity rider)
    {
        rider.SetAttr(EAttrModelType.EModelAnimIKType, (int)EAnimIKType.ERide);
        switch (rider.GetRideType())
        {
            case ERideType.RideTypeRider:
                rider.MoveModuleComp?.AddModelSyncType(EModelBelongFlags.ERideModel);
                if (rider.GetRideModel() is { } ride)
                    rider.SetAttrGoRotation(ride.GetAttrGoRotation());
                break;
            case ERideType.RideTypeVehicle:
                refreshVehicleModel(rider);
                break;
        }
        GlobalBroker.GetPublisher<RefreshModelDefaultAnimStateEvent>().Publish(new(rider.Model));
        readyToMount(rider);
        stageChangeCall(rider, ERideStage.ERiding, false);
    }

    /// <param name="moment">what the buff belongs to: getting on or off</param>
    static void ShowBuff(ZEntity rider, VehicleBaseTableBase row, int moment)
    {
        // A list too short for the moment, or a 0 in it, means that there is no buff.
        if (moment < row.RideUpDownBuff.Length && row.RideUpDownBuff[moment] is not 0 and var buff)
            ZEntityHelper.AddClientBuff(rider, buff);
    }
}
