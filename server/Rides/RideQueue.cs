/*
 * Keeps riders in an ordered chain whose first member is the captain. Attach joins two chains or
 * closes one into a circle, and Leave closes the gap or builds a new queue from the rest. The
 * member list, the queue each player knows and the offer to hang on have to change together, which
 * Add and Dissolve see to. News goes out through the captain, whose Uuid also names the queue.
 */
using VexorServer.World;
using Zproto;

namespace VexorServer.Rides;

/// <summary>Riders who hang on to each other, led by the first of them, or in a circle.</summary>
sealed class RideQueue
{
    const int Most = 12, FewestInCircle = 2;

    readonly List<Player> members = [];
    bool isCircle;
    float length;

    RideQueue(Player first) => Add(first);

    Player Captain => members[0];

    public MagneticQueueAppearInfo? NewsFor(Player one) =>
        one == Captain ? new() { PassengerUuidList = { members.Select(member => member.Uuid) }, IsCircle = isCircle, PathLength = length } : null;

    /// <summary>Somebody hangs on to another one, with all who follow him.</summary>
    public static bool Attach(Player who, Player to)
    {
        var (back, front) = (who.Queue, to.Queue);
        // Chains join only end to start: the one in front has to be the last of his, the one who
        // attaches the first of his, and neither may be a circle.
        if (front != null && (front.isCircle || front.members[^1] != to) || back != null && (back.isCircle || back.Captain != who))
            return false;
        if (back != null && back == front)
        {
            if (back.members.Count < FewestInCircle)
                return false;
            back.isCircle = true;
            to.OfferHold(false);
            back.Tell(new());
            return true;
        }
        var joining = back?.members.ToArray() ?? [who];
        // Both sides count, a rider without a queue as one: 5 behind 7 make 12 and pass, 5 behind
        // 8 are refused.
        if (joining.Length + (front?.members.Count ?? 1) > Most)
            return false;
        // This empties the list that joining was copied from, and clears each one's old queue
        // before Add sets the new one.
        back?.Dissolve();
        front ??= new(to);
        foreach (var member in joining)
            front.Add(member);
        return true;
    }

    /// <summary>Those behind close up; without a first one the next one leads.</summary>
    public void Leave(Player one)
    {
        // Of A, B and C, B can go and A still leads C. If A goes, the queue loses its name, so B
        // and C get a new one.
        if (members.Count > 2 && one != Captain)
        {
            members.Remove(one);
            one.JoinQueue(null, 0);
            isCircle = false;
            members[^1].OfferHold(true);
            Tell(new() { PassengerChangeInfo = new() { PassengerChangeList = { new PassengerChangeParam { AddOrRemoveUuid = one.Uuid } } } });
            return;
        }
        var rest = members.Where(member => member != one).ToArray();
        Dissolve();
        if (rest.Length < 2)
            return;
        var next = new RideQueue(rest[0]);
        foreach (var member in rest[1..])
            next.Add(member);
    }

    /// <summary>The first one's client has measured the circle.</summary>
    public bool Measure(Player who, float metres)
    {
        if (who != Captain || !isCircle || !float.IsFinite(metres) || metres <= 0)
            return false;
        length = metres;
        Tell(new());
        return true;
    }

    void Add(Player one)
    {
        // Only the last one has a hand free.
        if (members.Count > 0)
            members[^1].OfferHold(false);
        // Comes before JoinQueue because Captain is members[0]: the first to be added is his own
        // captain.
        members.Add(one);
        one.JoinQueue(this, Captain.Uuid);
        Tell(new() { PassengerChangeInfo = new() { PassengerChangeList = { new PassengerChangeParam { IsAddPassenger = true, AddOrRemoveUuid = one.Uuid } } } });
    }

    void Dissolve()
    {
        // Has to come before the list is cleared, as Tell reads the captain from it.
        Tell(new() { IsRemove = true });
        foreach (var member in members)
        {
            member.JoinQueue(null, 0);
            member.OfferHold(true);
        }
        members.Clear();
    }

    void Tell(MagneticRideQueueChangeInfo change)
    {
        (change.QueueUuid, change.IsCircle, change.PathLength) = (Captain.Uuid, isCircle, length);
        Captain.Happening.MagneticRideQueueChangeInfoList.Add(change);
    }
}
