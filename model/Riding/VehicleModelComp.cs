/*
 * Handles passengers and vehicle arriving in either order: on creation it refreshes the vehicle
 * model of each passenger whose entity can be found, and after loading it asks riders whose models
 * are loaded to mount.
 */
using Zproto;

namespace Orvex.ZGame;

/// <summary>Lets those who sit on a vehicle take their seats when its body comes.</summary>
public sealed class VehicleModelComp : ZModelComp
{
    public override EModelLod CullLod => EModelLod.ECulling;
    public override EModelLodCheckType LodType => EModelLodCheckType.ENone;
    public override EEntityType? OnlyFor => EEntityType.EntVehicle;

    protected override void OnCreate()
    {
        if (Model.Host is { } vehicle && ZEntityHelper.GetVehiclePassengers(vehicle) is { } passengers)
            foreach (var passenger in passengers)
                if (ZEntityMgr.Instance.GetEntity(passenger.Uuid) is { } rider)
                    ZEntityHelper.RefreshVehicleModel(rider, Model);
    }

    protected override void AfterLoaded()
    {
        base.AfterLoaded();
        // A rider that is still loading is skipped here; its RideModelComp tries to mount from its
        // own OnLoaded.
        if (Model.Host is { } vehicle && ZEntityHelper.GetVehiclePassengers(vehicle) is { } passengers)
            foreach (var passenger in passengers)
                if (ZEntityMgr.Instance.GetEntity(passenger.Uuid)?.Model is { Loaded: true } rider)
                    rider.GetZModelComp<RideModelComp>()?.MountToVehicle();
    }
}
