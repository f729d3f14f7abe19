using Orvex.ZAnim;
using Zproto;

namespace Orvex.ZGame;

/// <summary>What states of several kinds show.</summary>
public static class ZStateCompUtil
{
    /// <summary>How fast the drawn body goes. Rides that others steer keep the pace of their kind, if that is known.</summary>
    public static float GetGOMoveVelocity(ZEntity entity)
    {
        var velocity = entity.GetAttrVirtualMoveVelocity();
        if (entity.IsPlayerCtrl || !entity.IsVehicle && !entity.IsRiding)
            return velocity;
        return entity.GetLocalAttrVirtualMoveType() switch
        {
            EMoveType.MoveIdle => 0,
            EMoveType.MoveWalk or EMoveType.MoveRun or EMoveType.MoveDash when ZMoveDataMgr.GetCurrentMoveSpeed(entity) is > 0 and var pace => pace,
            _ => velocity,
        };
    }

    /// <param name="buffId">0 for nothing</param>
    public static void PlayShowClientBuff(ZEntity entity, int buffId)
    {
        if (buffId != 0)
            ZEntityHelper.AddClientBuff(entity, buffId);
    }

    /// <summary>Shows it until <see cref="StopShowClientBuff"/>, unless another one lasts.</summary>
    /// <param name="curBuffId">the one that lasts; 0 for none</param>
    public static void PlayLoopShowClientBuff(ZEntity entity, ref int curBuffId, int buffId)
    {
        if (curBuffId == 0)
            PlayShowClientBuff(entity, curBuffId = buffId);
    }

    public static void StopShowClientBuff(ZEntity entity, ref int curBuffId)
    {
        if (curBuffId != 0)
            ZEntityHelper.DeleteClientBuff(entity, curBuffId);
        curBuffId = 0;
    }

    /// <summary>Those who sit on a vehicle are seen to go along with it.</summary>
    public static void PlayPassengerAnim(ZEntity vehicle, EAnimBase animation, Vector2 param)
    {
        if (ZEntityHelper.GetVehiclePassengers(vehicle) is not { } passengers)
            return;
        // Whoever has called it belongs to them before he jumps up.
        foreach (var passenger in passengers)
            if (ZEntityMgr.Instance.GetEntity(passenger.Uuid) is { IsRiding: true } rider)
                rider.StateMachine.Current.Play(animation, param);
    }

    /// <summary>Puts those who sit on it on their seats.</summary>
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
