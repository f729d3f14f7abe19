/*
 * Swaps the summoned mount of an entity, stores the vehicle model it sits on, and takes from table
 * rows where and how large the rider sits. RefreshRideModel clears the former mount, summons the
 * new one and then has seat and ground rotation refreshed. Seats on shared vehicles are looked up
 * by RefreshVehicleSeatOffset; both seat methods end in SetSeat. The state lives on the entity,
 * its models and its components, so the methods here keep nothing between calls.
 */
using DAraz.Pool.Collections;
using Halvor;
using Halvor.Table;
using Zproto;

namespace Orvex.ZGame;

// Who rides sits on a body that was summoned for it, or on an entity that carries others, too.
partial class ZEntityHelper
{
    /// <param name="rideModelId">0 for none</param>
    public static void RefreshRideModel(ZEntity entity, int rideModelId, Action<ZModel>? onLoaded)
    {
        var models = ZModelManager.Instance;
        if (entity.GetMountModel() is { } former)
        {
            // The handler is taken off while the former mount is still at hand; otherwise it would
            // stay registered on a recycled model.
            if (entity.Anim != null)
                former.AnimComp?.UnregOnControllerStateChanged(entity.Anim.OnRideState);
            models.RecycleSummonModel(entity, ESummonModelType.ERide);
            entity.SetMountModel(null);
            entity.Model?.ResetStickGroundInfo();
            entity.SetSummonModelDesignVelocity(0, 0, 0, 0);
        }
        if (rideModelId == 0)
            return;
        var mount = models.SummonModel(entity, rideModelId, ESummonModelType.ERide, 0, false, onLoaded);
        entity.SetMountModel(mount);
        if (entity.Anim != null)
            mount?.AnimComp?.RegOnControllerStateChanged(entity.Anim.OnRideState);
        entity.Model?.GetZModelComp<RideModelComp>()?.TryAdjustRideModelScale();
        RefreshRideSeatOffset(entity);
        // An id without a table row still leaves the mount summoned; only ground info, ground
        // rotation and design velocities are left out.
        if (!ModelTableBase.Rows.TryGetValue(rideModelId, out var row))
            return;
        entity.Model?.SetStickGroundInfo(row);
        mount?.SetStickGroundInfo(row);
        RefreshRideModelStickGroundRotation(entity);
        entity.SetSummonModelDesignVelocity(row.WalkVelocity, row.RunVelocity, row.DashVelocity, row.MoveAnimMaxFactor);
    }

    public static void RefreshVehicleModel(ZEntity entity, ZModel? vehicleModel)
    {
        // Other ride types clear the stored model, even when one is passed in.
        entity.SetVehicleModel(entity.GetRideType() is ERideType.RideTypeVehicle or ERideType.RideTypePlatform ? vehicleModel : null);
        if (vehicleModel != null)
            entity.Model?.GetZModelComp<RideModelComp>()?.TryAdjustRideModelScale();
    }

    /// <summary>Lays long mounts on the ground that slopes below them.</summary>
    public static void RefreshRideModelStickGroundRotation(ZEntity entity)
    {
        // The rotation stays as it is unless the ride asks for it and the collider probe yields
        // one. A missing move component counts as no result.
        if (entity.GetRideModel() is { } ride && ride.GetAttrStickGroundType() == EStickGroundType.Rotation
            && entity.MoveModuleComp?.MoveComp.TryGetStickGroundRotByCollider(entity.GetLocalAttrVirtualRot(), out var rotation) == true)
            ride.SetAttrGoRotation(rotation);
    }

    /// <summary>Finds the place of somebody on an entity that carries several.</summary>
    public static bool RefreshVehicleSeatOffset(ZEntity entity)
    {
        // False means that no seat was set: the ride id has no row, the vehicle is not found, or
        // no seat bears the rider's index.
        if (!VehicleBaseTableBase.Rows.TryGetValue(entity.GetRideId(), out var row)
            || !ZEntityMgr.Instance.TryGetEntity(entity.GetAttrRideUuid(), out var vehicle))
            return false;
        // The first number of a seat is its index and the next three are its offset, so seats are
        // found by number and not by their place in the list.
        foreach (var seat in row.SeatInfo)
            if (seat[0] == entity.GetAttrRideIndex())
            {
                SetSeat(entity, seat, vehicle.Model);
                if (entity.GetComponent<CtrlRideVehicleComp>() is { IsInitialized: true } carried)
                    carried.RefreshRiderPos(vehicle);
                return true;
            }
        return false;
    }

    /// <summary>An own mount has one seat.</summary>
    public static bool RefreshRideSeatOffset(ZEntity entity)
    {
        if (!VehicleBaseTableBase.Rows.TryGetValue(entity.GetRideId(), out var row) || row.SeatInfo.Length == 0)
            return false;
        SetSeat(entity, row.SeatInfo[0], entity.GetRideModel());
        return true;
    }

    /// <summary>Makes the rider as large as what it sits on.</summary>
    /// <param name="rideModelId">0 for the rider's own size</param>
    public static void RefreshRideSize(ZEntity entity, int rideModelId = 0)
    {
        // Falling back on the entity's own model id lets a call without an id undo an earlier
        // resize.
        if (rideModelId == 0)
            rideModelId = entity.GetAttr<int>(EAttrModelType.EModelID);
        if (entity.Model is not { } model || !ModelTableBase.Rows.TryGetValue(rideModelId, out var row)
            || !ZModelTableMgr.Instance.TryGetModelGoData(row, out var radius, out _, out var height))
            return;
        model.SetAttrGoRadius(radius);
        model.SetAttrLogicHeight(height);
    }

    /// <summary>The vehicle's own list; null for what carries nobody.</summary>
    public static ZList<PassengerInfo>? GetVehiclePassengers(ZEntity entity) => entity.GetComponent<VehicleComp>()?.PassengerList;

    public static void RemovePassenger(ZEntity entity, long passengerUuid)
    {
        if (GetVehiclePassengers(entity) is not { } passengers)
            return;
        // Searched from the end, so of two entries with the same uuid the later one goes, and one
        // call removes one entry at most.
        for (var i = passengers.Count - 1; i >= 0; i--)
            if (passengers[i].Uuid == passengerUuid)
            {
                passengers.RemoveAt(i);
                return;
            }
    }

    /// <summary>
    /// The offset grows with the ridden model, with factor 1 when there is none: seat [2, 0, 1.5,
    /// 0] at scale 2 gives (0, 3, 0).
    /// </summary>
    static void SetSeat(ZEntity rider, NumberArray seat, ZModel? ridden) =>
        rider.SetRideSeatOffset(new Vector3(seat[1], seat[2], seat[3]) * (ridden?.GetAttrGoScaleRideAdjust() ?? 1));
}
