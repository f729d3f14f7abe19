/*
 * Times two parts of riding against plain counterparts. Queue asks a pooled trail for the places
 * of twenty riders after each move of its head, while the peer measures lengths along a
 * NetTopologySuite line through the same points. Stages ticks the RideSystem over people of whom
 * nobody rides, while the peer checks two properties of as many objects. Each measure checks its
 * outcome before it returns the result.
 */
using DAraz.Pool;
using NetTopologySuite.Geometries;
using NetTopologySuite.LinearReferencing;
using Orvex.ZGame;
using VeltEngine.Container;
using Zproto;

namespace Benchmarks;

static class Rides
{
    /// <summary>Places of twenty riders on the trail of the first of them, who moves on in between.</summary>
    [Measure("rides/queue")]
    public static Result Queue()
    {
        const int points = 100, riders = 20, moves = 2000;
        const float gap = 3;
        using var scene = new EntityScene(("GlobalTable", """{ "FemaleModelId": 1, "MagneticQueueClientSampleInterval": 1000, "MagneticQueueClientSampleAngle": 180 }"""));
        // Each point is 0.8 further in z, so the trail is at least 79 long and the last rider, at
        // 19 * 3 = 57, still finds a place on it.
        var places = Enumerable.Range(0, points).Select(i => new Vector3(MathF.Sin(i * 0.1f) * 10, 0, -i * 0.8f)).ToArray();
        var trail = ZObjectPool<ZQueuePathItem>.Shared.Rent();
        // The first place is left out, because the moving head takes it: RefreshDynamicHead sets
        // it here, and the peer overwrites coordinates[0].
        foreach (var place in places[1..])
            trail.AddTail(place, 0);
        // The line is flat, so z is stored as Y, and the peer adds up Y where ours adds up Z.
        var coordinates = Array.ConvertAll(places, place => new Coordinate(place.X, place.Z));
        var (ours, peer) = (0f, 0d);
        var result = Result.Compare(
            () =>
            {
                // Starting from zero leaves the sum of a single run for the comparison at the end.
                ours = 0;
                for (var move = 1; move <= moves; move++)
                {
                    trail.RefreshDynamicHead(HeadAt(move), 0);
                    for (var rider = 0; rider < riders; rider++)
                    {
                        trail.GetPathPoint(rider * gap, false, 0, out var place, out _);
                        ours += place.Position.Z;
                    }
                }
            },
            () =>
            {
                peer = 0;
                for (var move = 1; move <= moves; move++)
                {
                    var head = HeadAt(move);
                    coordinates[0] = new(head.X, head.Z);
                    // The first point has moved, so the lengths along the line are no longer the
                    // same and the line is built again.
                    var line = new LengthIndexedLine(new LineString(coordinates));
                    for (var rider = 0; rider < riders; rider++)
                        peer += line.ExtractPoint(rider * gap).Y;
                }
            },
            moves);
        trail.Recycle();
        // Each sum covers 40,000 places, ours in float and the peer's in double, so they must
        // agree within one percent rather than exactly.
        Assert.True(Math.Abs(ours - peer) < 0.01 * Math.Abs(peer));
        return result;

        // Goes from 0.01 to 0.99 and falls back to 0 at every hundredth move.
        static Vector3 HeadAt(int move) => new(0, 0, move % 100 * 0.01f);
    }

    /// <summary>Looks for people who get on or off, among ten thousand on foot.</summary>
    [Measure("rides/stages")]
    public static Result Stages()
    {
        const int people = 10_000, rounds = 20;
        using var scene = new EntityScene([typeof(RideSystem)]);
        var system = (RideSystem)scene.Get<ITickable>();
        var entities = Enumerable.Range(0, people).Select(_ => scene.Create<CharEnt>()).ToArray();
        var persons = Array.ConvertAll(entities, _ => new Person());
        // A new Person has the zero value of the enum in both stages, so this stays 0 as long as
        // ERideNone is that value; the check at the end relies on it.
        var busy = 0;
        var result = Result.Compare(
            () =>
            {
                for (var round = 0; round < rounds; round++)
                    system.Tick();
            },
            () =>
            {
                for (var round = 0; round < rounds; round++)
                    foreach (var person in persons)
                        if (person is not { Stage: ERideStage.ERideNone, LastStage: ERideStage.ERideNone })
                            busy++;
            },
            people * rounds);
        return busy == 0 && entities.Length == people ? result : throw new InvalidOperationException("somebody rides");
    }

    sealed class Person
    {
        public ERideStage Stage { get; set; }
        public ERideStage LastStage { get; set; }
    }
}
