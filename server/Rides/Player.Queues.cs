using VexorServer.Rides;
using Zproto;

namespace VexorServer.World;

// Hangs on to other riders.
public sealed partial class Player
{
    const float HangOnRange = 12;

    internal RideQueue? Queue { get; private set; }

    bool RidesAlone => ride != 0 && vehicle == null && RideTables.TypeOf(ride) == ERideType.RideTypeRider;

    internal EErrorCode HangOn(long to) =>
        RidesAlone && Scene.Find(to) is Player { RidesAlone: true } other && other != this && other.Place.DistanceTo(Place) < HangOnRange && RideQueue.Attach(this, other)
            ? EErrorCode.ErrSuccess : EErrorCode.ErrInternal;

    internal void JoinQueue(RideQueue? queue, long id)
    {
        Queue = queue;
        Set(EAttrType.AttrRideMagneticQueueId, id);
    }

    /// <summary>Whether others may hang on to him.</summary>
    internal void OfferHold(bool isFree)
    {
        if (isFree)
            Offer(HangingOn);
        else
            Offer();
    }

    protected override void Describe(Entity snapshot)
    {
        base.Describe(snapshot);
        if (Queue?.NewsFor(this) is { } queue)
            snapshot.MagneticRideQueueChangeInfoDict.Add(Uuid, queue);
    }
}
