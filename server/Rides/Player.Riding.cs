using VexorServer.Rides;
using Zproto;

namespace VexorServer.World;

// On the back of a mount that comes when it is called, alone or with somebody else.
public sealed partial class Player
{
    /// <summary>How near one has to be to sit up, in metres.</summary>
    const float SitUpRange = 5;

    /// <summary>Seconds until a mount for several is there.</summary>
    const float Arrival = 0.3f;

    /// <summary>What others can do with riders.</summary>
    const int HangingOn = 302;

    /// <summary>0 on foot.</summary>
    int ride;

    /// <summary>Null on a mount that bears him alone.</summary>
    Vehicle? vehicle;

    /// <summary>Called, and not there yet.</summary>
    Vehicle? coming;

    bool CanGetOn => IsInScene && !IsDead && ride == 0 && State == EActorState.ActorStateDefault && usage == null;

    internal EErrorCode GetOn(int kind)
    {
        var type = RideTables.TypeOf(kind);
        if (!CanGetOn || type is not (ERideType.RideTypeRider or ERideType.RideTypeVehicle))
            return EErrorCode.ErrInternal;
        if (type == ERideType.RideTypeRider)
            SetRide(kind, 0, 0);
        else
            Summon(kind);
        return EErrorCode.ErrSuccess;
    }

    /// <summary>Behind somebody who steers a mount with another saddle.</summary>
    internal EErrorCode SitUp(long whose) =>
        CanGetOn && Scene.Find(whose) is Player { vehicle: { } with } && with.Place.DistanceTo(Place) < SitUpRange && Board(with) ? EErrorCode.ErrSuccess : EErrorCode.ErrInternal;

    /// <returns>false if he was on foot</returns>
    internal bool GetOff()
    {
        if (ride == 0)
            return false;
        Queue?.Leave(this);
        SetRide(0, 0, 0);
        coming?.Dismiss();
        coming = null;
        if (vehicle is not { } left)
            return true;
        vehicle = null;
        left.Leave(this);
        // Of a gesture that he has just begun up there his client may not know any more.
        action = null;
        if (State is EActorState.ActorStateRide or EActorState.ActorStateRideControl or EActorState.ActorStateAction)
            Sit(EActorState.ActorStateDefault);
        return true;
    }

    /// <summary>The one who had them has left.</summary>
    internal void TakeReins() => Sit();

    /// <summary>Clients have to see it before somebody can jump up.</summary>
    void Summon(int kind)
    {
        var called = coming = new(kind, RideTables.SeatsOf(kind), this);
        ride = kind;
        Scene.After(Arrival, () =>
        {
            // Meanwhile he may have sent it away, and called another one.
            if (coming != called)
                return;
            coming = null;
            Board(called);
        });
    }

    bool Board(Vehicle one)
    {
        var seat = one.Board(this);
        if (seat < 0)
            return false;
        vehicle = one;
        SetRide(one.Kind, seat, one.Uuid);
        Sit();
        return true;
    }

    void SetRide(int kind, int seat, long uuid)
    {
        Set(EAttrType.AttrRideIndex, seat);
        Set(EAttrType.AttrRideUuid, uuid);
        Set(EAttrType.AttrRideId, ride = kind);
        var isAlone = RidesAlone;
        Set(EAttrType.AttrRideAttachEnable, isAlone ? 1 : 0);
        Set(EAttrType.AttrRideMagneticEnable, isAlone ? 1 : 0);
        if (isAlone)
            Offer(HangingOn);
        else if (kind == 0)
            Offer();
    }

    void Sit() => Sit(vehicle!.IsSteeredBy(this) ? EActorState.ActorStateRideControl : EActorState.ActorStateRide);

    /// <summary>Who sits on a vehicle does not move by himself, so his client has to be told of each state.</summary>
    void Sit(EActorState state)
    {
        (State, MoveType, Speed, Report) = (state, EMoveType.MoveIdle, 0, null);
        Happening.Attrs.Attrs.Add(Attributes.Of(EAttrType.AttrState, (int)state));
    }
}
