using VexorServer.Rides;
using Zproto;

namespace VexorServer.World;

// On the back of a mount that comes when it is called.
public sealed partial class Player
{
    /// <summary>0 on foot.</summary>
    int ride;

    internal EErrorCode GetOn(int kind)
    {
        if (!IsInScene || IsDead || ride != 0 || State != EActorState.ActorStateDefault || usage != null || RideTables.TypeOf(kind) != ERideType.RideTypeRider)
            return EErrorCode.ErrInternal;
        SetRide(kind);
        return EErrorCode.ErrSuccess;
    }

    /// <returns>false if he was on foot</returns>
    internal bool GetOff()
    {
        if (ride == 0)
            return false;
        SetRide(0);
        return true;
    }

    void SetRide(int kind) => Set(EAttrType.AttrRideId, ride = kind);
}
