/*
 * Follows the ride id of each entity and turns its changes into the stages ERideUp, ERiding,
 * ERideDown and ERideNone. The change handlers set a stage and mostly do its first step; Tick then
 * takes the listed riders on through updateRideStage, until both stages of a rider are ERideNone
 * and he is dropped from the list. Stage and last stage lie on the entity, and a difference
 * between them tells Tick that a step may still be due. A forced stop runs the whole way off at
 * once.
 */
using DAraz;
using Halvor;
using Orvex.Util;
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Tiderun;
using VeltEngine.Container;
using Zproto;

namespace Orvex.ZGame;

/// <summary>
/// Lets characters get on what they ride, and off it. The server says whom or what somebody rides; each goes from stage to stage by
/// himself.
/// </summary>
[RegisterService]
public sealed partial class RideSystem : ZSystemBase, ITickable
{
    readonly HashSet<int> unknown_ = [];

    /// <summary>All who are not simply on foot.</summary>
    readonly List<ZEntity> riders_ = [];

    public RideSystem(IPureEntityQuery<RideStageComponent> query, IPureEntityQuery<AttrRideIdComponent> rides, ISubscriber<ForceStopRidingEvent> stops)
    {
        query.OnRemove.Subscribe(gone =>
        {
            if (gone.Entity is ZEntity rider)
                riders_.Remove(rider);
        }).DisposeWith(this);
        rides.Subscribe<AfterCreateLegacyComponentEvent>(created => onAttrRideIdCreate(created.Entity as ZEntity)).DisposeWith(this);
        rides.Subscribe<PureComponentChangedEvent<AttrRideIdComponent>>(change => onAttrRideIdChanged(change.Aspect.Entity as ZEntity)).DisposeWith(this);
        stops.Subscribe(stop =>
        {
            if (stop.Entity.EntType == EEntityType.EntChar)
                forceStopRiding(stop.Entity);
        }).DisposeWith(this);
    }

    public void Tick()
    {
        // Goes backwards, so that RemoveAt moves only riders who have had their turn.
        for (var i = riders_.Count - 1; i >= 0; i--)
        {
            var rider = riders_[i];
            ref readonly var ride = ref rider.PureComponents.Get<RideStageComponent>();
            if (ride.Stage == ERideStage.ERideNone && ride.LastStage == ERideStage.ERideNone)
                riders_.RemoveAt(i);
            else if (ZEntityHelper.GetEntityNeedUpdate(rider))
                updateRideStage(rider, ride);
        }
    }

    static VehicleBaseTableBase? RowOf(int rideId) =>
        rideId != 0 && VehicleBaseTableBase.Rows.TryGetValue(rideId, out var row, false) ? row : null;

    static RideModelComp? SeatOf(ZEntity rider) => rider.Model?.GetZModelComp<RideModelComp>();

    /// <summary>Who is met while he rides sits on his mount at once.</summary>
    void onAttrRideIdCreate(ZEntity? rider)
    {
        if (rider == null)
            return;
        if (IsKnown(rider))
        {
            Watch(rider);
            // Both stages are set alike, so that the next Tick takes him for one who already rides
            // and does not get him on again. ERiding also keeps onRideUp from showing the jump.
            rider.SetRideStage(ERideStage.ERiding);
            rider.SetLastRideStage(ERideStage.ERiding);
            onRideUp(rider);
            onRiding(rider);
        }
        rider.SetAttrAnimSpeedDirty(false);
    }

    void onAttrRideIdChanged(ZEntity? rider)
    {
        if (rider == null)
            return;
        if (rider.GetAttrRideId() == 0)
        {
            if (rider.GetRideStage() == ERideStage.ERideNone)
                return;
            rider.SetRideStage(ERideStage.ERideDown);
            onRideDown(rider, false);
        }
        else
        {
            // Seat 0 goes through ERideUp with its show. Any other seat is set to ERiding straight
            // away, and for one who was on foot Tick then calls onRideUp and onRiding.
            var isPassenger = rider.GetAttrRideIndex() != 0;
            if (rider.IsPlayer && !TakeAnswer(rider, isPassenger) || !IsKnown(rider))
                return;
            Watch(rider);
            rider.SetRideStage(isPassenger ? ERideStage.ERiding : ERideStage.ERideUp);
            if (!isPassenger)
                onRideUp(rider);
        }
        rider.SetAttrAnimSpeedDirty(false);
    }

    void Watch(ZEntity rider)
    {
        if (!riders_.Contains(rider))
            riders_.Add(rider);
    }

    /// <summary>The player only rides what he has asked for, or what the server puts him on.</summary>
    static bool TakeAnswer(ZEntity player, bool isPassenger)
    {
        var statuses = ZStatusSwitchMgr.Instance;
        if (!statuses.IsStateActive(EStatusSwitch.RideRequest) && !player.GetAttrIsForceRide())
        {
            // For the server, and for all others, he would ride where he stands.
            if (!player.IsRiding)
                (player as PlayerEnt)?.PlayerCtrlComp?.RefuseRide();
            return false;
        }
        // The request is used up here, so a later ride needs a new one or the force flag.
        statuses.SetStateActive(EStatusSwitch.RideRequest, false);
        statuses.SwitchToState(isPassenger ? EStatusSwitch.RideLandStatePassenger : EStatusSwitch.RideLandStateDefault);
        return true;
    }

    /// <summary>Nobody gets on what this client does not know.</summary>
    bool IsKnown(ZEntity rider)
    {
        var id = rider.GetAttrRideId();
        // Id 0 means no ride and is not reported; an unknown id is reported once, whoever uses it.
        if (id == 0 || RowOf(id) != null)
            return id != 0;
        if (unknown_.Add(id))
            ZDebug.LogError("[RideSystem] there is no ride {0}, ent:{1}", id, rider.Uuid);
        return false;
    }

    void updateRideStage(ZEntity rider, in RideStageComponent ride)
    {
        // The parameter refers to the component itself, which the setters below may change, so the
        // values from the start of the step are copied out.
        var (last, stage, enterTime) = (ride.LastStage, ride.Stage, ride.EnterTime);
        switch (stage)
        {
            case ERideStage.ERideUp:
                rideJumpTick(rider);
                readyToMount(rider);
                // Time alone ends this stage: with RideUpShowTimes at 1.2 he counts as riding 1.2
                // after EnterTime, even if the seat has not taken him yet.
                if (RowOf(rider.GetRideId()) is { } row && ZTimeUtils.FrameTime - enterTime >= row.RideUpShowTimes)
                {
                    rider.SetRideStage(ERideStage.ERiding);
                    endRideJump(rider);
                    onRiding(rider);
                }
                break;
            case ERideStage.ERiding when last != stage:
                if (last == ERideStage.ERideNone)
                    onRideUp(rider);
                onRiding(rider);
                break;
            case ERideStage.ERiding:
                // His body, or that of the mount, may have come only now.
                readyToMount(rider);
                break;
            case ERideStage.ERideDown:
                // onRideDown ran when this stage was set, so only the second step is left.
                rider.SetRideStage(ERideStage.ERideNone);
                onRideNone(rider);
                break;
            case ERideStage.ERideNone:
                // The stage became ERideNone without the getting off, which is made up for here as
                // a forced one.
                if (last != ERideStage.ERideDown)
                    onRideDown(rider, true);
                onRideNone(rider);
                break;
        }
        // The stage is read anew because the steps above may have moved it on: once ERideUp has
        // become ERiding, the last stage must be ERiding too, or the next Tick would run onRiding
        // a second time.
        if (rider.GetLastRideStage() != rider.GetRideStage())
            rider.SetLastRideStage(rider.GetRideStage());
    }

    void forceStopRiding(ZEntity rider)
    {
        rider.ResetAttrRideId();
        // With both stages at ERideNone, Tick finds no step left to do and only drops him.
        rider.SetRideStage(ERideStage.ERideNone);
        rider.SetLastRideStage(ERideStage.ERideNone);
        onRideDown(rider, true);
        onRideNone(rider);
    }

    /// <summary>Those who steer and show the character hear of each stage.</summary>
    static void stageChangeCall(ZEntity rider, ERideStage stage, bool isForce)
    {
        (rider as PlayerEnt)?.PlayerCtrlComp?.OnRideStateChanged(stage, isForce);
        rider.StateMachine.OnRideStateChanged(stage);
        // The flag is true for ERideUp alone, so the stage that follows takes it back.
        if (!rider.IsDestroying)
            HudUtility.SetHudInVisible(rider.Model, EHudVisibleSource.ERide, stage == ERideStage.ERideUp);
    }
}
