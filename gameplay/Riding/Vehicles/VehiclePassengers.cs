using Orvex.ZAnim;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Those who sit on a vehicle are seen to go along with it.</summary>
static class VehiclePassengers
{
    public static void Play(ZEntity vehicle, EAnimBase animation, Vector2 param)
    {
        if (ZEntityHelper.GetVehiclePassengers(vehicle) is not { } passengers)
            return;
        // Whoever has called it belongs to them before he jumps up.
        foreach (var passenger in passengers)
            if (ZEntityMgr.Instance.GetEntity(passenger.Uuid) is { IsRiding: true } rider)
                rider.StateMachine.Current.Play(animation, param);
    }

    /// <summary>Puts them on their seats.</summary>
    public static void RefreshPassengerPos(ZEntity vehicle)
    {
        if (ZEntityHelper.GetVehiclePassengers(vehicle) is not { Count: > 0 } passengers)
            return;
        var (position, rotation) = (vehicle.GetLocalAttrVirtualPos(), vehicle.GetLocalAttrVirtualRot());
        foreach (var passenger in passengers)
        {
            if (ZEntityMgr.Instance.GetEntity(passenger.Uuid) is not { MoveModuleComp: { } mover } rider || rider.GetRideStage() != ERideStage.ERiding)
                continue;
            mover.MoveComp.SimpleMoveGo(position + rotation * rider.GetRideSeatOffset(), false);
            mover.MoveComp.SimpleRotGo(rotation, 0);
        }
    }
}
