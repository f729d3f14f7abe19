/*
 * Times WalkSearch against a textbook A* on the grid of one village. Search draws 200 pairs of
 * floors that can reach each other, asserts that no way from WalkSearch is more than 3 percent
 * longer than that of PlainSearch, and then times both on the same pairs. PlainSearch keeps its
 * arrays from one call to the next, so an instance can do only one search at a time.
 */
extern alias server;

using VeltEngine.Walking;

namespace Benchmarks;

static class Paths
{
    const int Ways = 200;

    /// <summary>Across the village's land. The peer is A* as in the books, over the same cells.</summary>
    [Measure("paths/search")]
    public static Result Search()
    {
        const int village = 101;
        const float longest = 1.03f;
        var grid = server::VexorServer.Paths.Ground.Of(village, [])!.Grid;
        var (search, plain, corners) = (new WalkSearch(grid), new PlainSearch(grid), new List<Vector3>());
        var random = new Random(3);
        var ends = new List<(int From, int To)>();
        // The "is var" patterns always match and only give names, so two places are drawn each
        // time. A negative floor means there is none, and is sorted out before CanReach is asked.
        while (ends.Count < Ways)
            if (Place() is var from && Place() is var to && from >= 0 && to >= 0 && grid.CanReach(from, to))
                ends.Add((from, to));
        foreach (var (from, to) in ends)
        {
            search.Find(from, to, corners);
            // Measured flat, without heights, since PlainSearch counts flat steps too. Corners at
            // (0, 0) and (3, 4) are 5 apart.
            var length = corners.Zip(corners.Skip(1), (a, b) => new Vector2(b.X - a.X, b.Z - a.Z).Length).Sum();
            Assert.True(length <= plain.Find(from, to) * longest, $"the way from {grid.PlaceOf(from)} to {grid.PlaceOf(to)} is {length} m long");
        }
        return Result.Compare(
            () => ends.ForEach(way => search.Find(way.From, way.To, corners)),
            () => ends.ForEach(way => plain.Find(way.From, way.To)),
            Ways, rounds: 3);

        int Place() => grid.FloorAt(new(random.NextSingle() * 1536, 50, random.NextSingle() * 1024));
    }

    sealed class PlainSearch(WalkGrid grid)
    {
        readonly PriorityQueue<int, float> open = new();
        readonly float[] costs = new float[grid.FloorCount];
        /// <summary>
        /// The number of the search that last wrote a floor's cost. An entry in costs counts only
        /// if this equals the current number, so raising the number makes all old costs void
        /// without clearing 2 arrays.
        /// </summary>
        readonly int[] searches = new int[grid.FloorCount];
        int search;

        /// <returns>The length of the shortest way over the cells.</returns>
        public float Find(int from, int to)
        {
            var diagonal = MathF.Sqrt(2);
            var goal = grid.PlaceOf(to);
            open.Clear();
            search++;
            (costs[from], searches[from]) = (0, search);
            open.Enqueue(from, Estimate(from));
            while (open.TryDequeue(out var floor, out var whole))
            {
                // The goal counts when it is taken out, not when it is put in: a cheaper way to it
                // may still turn up while it waits.
                if (floor == to)
                    return costs[to];
                // A floor is put in again when a cheaper way is found, and the old entry stays. If
                // it waits with 12 and the floor now stands at 10, it is passed over here. The
                // 0.001 leaves room for rounding.
                if (whole > costs[floor] + Estimate(floor) + 0.001f)
                    continue;
                for (var direction = 0; direction < 8; direction++)
                {
                    if (grid.Step(floor, direction) is var next && next < 0)
                        continue;
                    // The first four directions are straight steps, the other four diagonal ones
                    // and longer by the root of 2.
                    var cost = costs[floor] + WalkGrid.CellSize * (direction < 4 ? 1 : diagonal);
                    if (searches[next] == search && costs[next] <= cost)
                        continue;
                    (costs[next], searches[next]) = (cost, search);
                    open.Enqueue(next, cost + Estimate(next));
                }
            }
            // The queue has run empty, so no way leads to the goal.
            return float.PositiveInfinity;

            float Estimate(int floor)
            {
                var place = grid.PlaceOf(floor);
                float x = MathF.Abs(place.X - goal.X), z = MathF.Abs(place.Z - goal.Z);
                // The length over open ground with eight directions. For 3 cells by 1 it is 3 +
                // 0.414, that is two straight steps and one diagonal.
                return MathF.Max(x, z) + (diagonal - 1) * MathF.Min(x, z);
            }
        }
    }
}
