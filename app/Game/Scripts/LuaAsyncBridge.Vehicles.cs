/*
 * Decides whether the player may summon a vehicle on the spot or mount one in water. Both checks
 * join the vehicle's row to its model's row through FindVehicle, scale the model's size by
 * RiderScale and change nothing in the scene. Without a player summoning is refused, while
 * mounting is allowed.
 */
using System.Diagnostics.CodeAnalysis;
using Halvor;
using Halvor.Table;
using Orvex.ZGame;
using Zproto;

namespace Orvex;

partial class LuaAsyncBridge
{
    /// <summary>
    /// The values of GoType whose GoData layout is used below.
    /// </summary>
    const int Cylinder = 2, Box = 3;

    /// <summary>Whether the vehicle has room around the player and ground to stand on.</summary>
    public static bool CheckVehicleCanSummon(int vehicleId)
    {
        if (Player is not { } player || !FindVehicle(vehicleId, out _, out var model))
            return false;
        var position = player.GetLocalAttrVirtualPos();
        // The collision test is lifted by a configured height, so obstacles lower than that do not
        // count. The search for ground starts from the position that was not raised.
        var raised = position + Vector3.Up * ZGlobalMgr<Global>.Instance.VehicleCollideCheckHeight;
        var scale = model.ModelScale * RiderScale(player);
        if (ZPhysics.TestModelCollider((ECollideType)model.GoType, model.GoData, raised, player.GetLocalAttrVirtualRot(), scale, MoveComp.BlockLayerMask))
            return false;
        // A cylinder brings its own radius when its data is long enough; otherwise the player's
        // radius serves, or 0 without a model.
        var radius = model.GoType == Cylinder && model.GoData.Length >= 2 ? model.GoData[1] : player.Model?.GetAttrGoRadius() ?? 0;
        return ZPhysics.TryGetGroundStickPointBySphere(position, radius, out _, checkSlope: true, checkWater: false, extDistance: 0, checkBlock: true);
    }

    /// <summary>In deep water only vehicles that reach high enough can be mounted.</summary>
    public static bool CheckCanRideUpInWater(int rideId)
    {
        if (Player is not { } player || !player.GetAttr<bool>(EAttrLocalType.EIsInWater))
            return true;
        if (!FindVehicle(rideId, out var vehicle, out var model))
            return false;
        // Other shapes get 0. As the comparison below is strict, they are refused in water at any
        // distance.
        var depth = model.GoType switch
        {
            Box => model.GoData[2],
            Cylinder => model.GoData[0],
            _ => 0,
        };
        var toSurface = player.PureComponents.Read<WaterInfoComponent>().Value.ToWaterSurfaceDis;
        // With a depth of 2, a scale of 1 and a factor of 0.5 the limit is 1: a distance of 0.9 to
        // the surface passes, exactly 1 does not.
        return MathF.Abs(toSurface) < depth * RiderScale(player) * vehicle.ForceStopInWaterDepth;
    }

    /// <summary>
    /// A rider without a model or ride component counts as 1, which leaves the sizes unchanged.
    /// </summary>
    static float RiderScale(ZEntity rider) => rider.Model?.GetZModelComp<RideModelComp>()?.GetCharRideAdjustScale() ?? 1;

    /// <summary>
    /// The vehicle can be set even when its model is missing, so use both values only after true.
    /// </summary>
    static bool FindVehicle(int id, [NotNullWhen(true)] out VehicleBaseTableBase? vehicle, [NotNullWhen(true)] out ModelTableBase? model)
    {
        (vehicle, model) = (null, null);
        return VehicleBaseTableBase.GetTable(false)?.TryGetValue(id, out vehicle) == true && ModelTableBase.GetTable(false)?.TryGetValue(vehicle.ModelID, out model) == true;
    }
}
