/*
 * Compares a grid of cells with a quadtree at moving entities and listing those near the middle.
 * Both start from the same places, and each round moves the next thousand entities, then sums the
 * numbers of those in view. Next picks the group and where it goes, from a round counter that each
 * side keeps for itself, so neither depends on how often the other runs.
 */
using NetTopologySuite.Geometries;
using NetTopologySuite.Index.Quadtree;
using Orvex.ZGame;

namespace Benchmarks;

static class ViewGrids
{
    const int Entities = 10_000, Moving = 1_000;
    const float CellSize = 121, MapSize = 3000;

    /// <summary>A tenth of all entities goes to another cell, then those around the middle are listed.</summary>
    [Measure("world/view-grid")]
    public static Result ViewGrid()
    {
        var random = new Random(1);
        // Each has two places in different cells.
        var places = Enumerable.Range(0, Entities).Select(_ => new Vector3(random.NextSingle() * 2 - 1, 0, random.NextSingle() * 2 - 1) * (MapSize - CellSize)).ToArray();
        // One cell further along X, which changes the cell of every entity. The places stay below
        // 3000 - 121, so the shifted ones still stay below 3000.
        var others = Array.ConvertAll(places, place => place + new Vector3(CellSize, 0, 0));

        var grid = new ViewGrid(CellSize, Vector2.Zero, new(MapSize, MapSize));
        // Remembers where each entity is now, as removing it needs its old cell.
        var cells = Array.ConvertAll(places, grid.IndexAt);
        for (var i = 0; i < Entities; i++)
            grid[cells[i]]!.Add(i);
        grid.MoveTo(grid.IndexAt(Vector3.Zero), static _ => { }, static _ => { });

        var tree = new Quadtree<int>();
        // The tree finds an item to remove by the bounds it was inserted with, so these are kept
        // in step with it.
        var bounds = Array.ConvertAll(places, BoundsOf);
        for (var i = 0; i < Entities; i++)
            tree.Insert(bounds[i], i);
        // Three cells wide, from -181.5 to 181.5 on both axes.
        var view = new Envelope(-1.5 * CellSize, 1.5 * CellSize, -1.5 * CellSize, 1.5 * CellSize);

        int ourRound = 0, peerRound = 0;
        long seen = 0;
        return Result.Compare(
            () =>
            {
                var (first, to) = Next(ref ourRound);
                for (var i = first; i < first + Moving; i++)
                {
                    var cell = grid.IndexAt(to[i]);
                    // Must come before the next line, which overwrites the old cell.
                    grid[cells[i]]!.Remove(i);
                    grid[cells[i] = cell]!.Add(i);
                }
                foreach (var cell in grid.InView)
                    foreach (var uuid in cell.Uuids)
                        seen += uuid;
            },
            () =>
            {
                var (first, to) = Next(ref peerRound);
                for (var i = first; i < first + Moving; i++)
                {
                    tree.Remove(bounds[i], i);
                    tree.Insert(bounds[i] = BoundsOf(to[i]), i);
                }
                foreach (var entity in tree.Query(view))
                    seen += entity;
            },
            Moving);

        (int First, Vector3[] To) Next(ref int round)
        {
            // Ten groups take turns. Round 0 moves entities 0 to 999 away, round 9 moves 9000 to
            // 9999, and round 10 brings the first group back, so each move changes the place.
            const int groups = Entities / Moving;
            var now = round++;
            return (now % groups * Moving, now / groups % 2 == 0 ? others : places);
        }
    }

    /// <summary>
    /// A box without extent, with Z as the second axis.
    /// </summary>
    static Envelope BoundsOf(Vector3 place) => new(place.X, place.X, place.Z, place.Z);
}
