using System.Collections.Concurrent;
using VeltEngine;
using VeltEngine.Walking;
using VexorServer.World;

namespace VexorServer.Paths;

/// <summary>Where one can walk in a scene, and how to get from place to place.</summary>
public sealed class Ground
{
    /// <summary>Metres that a place may lie beside where one can stand, and that a goal may lie beside the end of the way there.</summary>
    const float Reach = 3, GoalReach = 12;

    /// <summary>Metres to the side within which somebody who is lost is helped out.</summary>
    const float RescueReach = 100;

    /// <summary>Metres that somebody gets up by himself, with room for uneven ground.</summary>
    const float Rise = 0.5f;

    /// <summary>All scenes with the same land share the room for a search.</summary>
    static readonly ConcurrentDictionary<string, WalkSearch> searches = new();

    /// <summary>Metres that ways keep away from arches, and those of somebody who stands right before one: corners are cut a little.</summary>
    const float Berth = 1, NarrowBerth = 0.5f;

    readonly WalkSearch search;
    readonly List<Vector3> corners = [];
    readonly HashSet<int> arches = [], aroundArches = [];

    Ground(WalkSearch search, IEnumerable<Gate> gates)
    {
        this.search = search;
        foreach (var gate in gates)
        {
            Collect(gate, gate.Radius + NarrowBerth, arches);
            Collect(gate, gate.Radius + Berth, aroundArches);
        }
    }

    public WalkGrid Grid => search.Grid;

    /// <summary>Null for a scene without land.</summary>
    public static Ground? Of(int scene, IEnumerable<Gate> gates)
    {
        var land = SceneTables.LandOf(scene);
        using var file = ContentFiles.Open(land + ".walk");
        return file == null ? null : new(searches.GetOrAdd(land, static (_, file) => new(WalkGrid.Read(file)), file), gates);
    }

    /// <summary>The floor nearest to a place, or -1.</summary>
    /// <param name="from">a floor from which one must be able to get there; -1 for any</param>
    public int FloorNear(in Place place, int from = -1) => Grid.Nearest(new(place.X, place.Y, place.Z), Reach, from);

    /// <summary>The same for a place on a map, whose height may be unknown.</summary>
    public int FloorNear(Vector3 place, int from = -1) =>
        Grid.Nearest(place, Reach, from) is var near && near >= 0 ? near : Grid.Nearest(place, GoalReach, from, anyHeight: true);

    /// <summary>
    /// The nearest place from which one can walk to another, and which is no way to another land; null if there is none near by. Who is
    /// under the land comes up above, and who was lost beside it looks away from there, lest he run off again.
    /// </summary>
    public Place? WayOut(in Place lost, in Place home)
    {
        var (place, from) = (new Vector3(lost.X, lost.Y, lost.Z), FloorNear(home));
        if (from < 0)
            return null;
        var floor = Grid.Nearest(place, GoalReach, from, isClosed: IsUnfit);
        if (floor < 0)
            floor = Grid.Nearest(place, RescueReach, from, anyHeight: true, isClosed: IsUnfit);
        if (floor < 0)
            return null;
        var middle = Grid.PlaceOf(floor);
        var (dx, dz) = (middle.X - lost.X, middle.Z - lost.Z);
        return new(middle.X, middle.Y, middle.Z, dx * dx + dz * dz > 1 ? MathF.Atan2(dx, dz) * 180 / MathF.PI : lost.Dir);

        // On an edge he might slip off at once.
        bool IsUnfit(int floor) => !Grid.IsOpen(floor) || aroundArches.Contains(floor);
    }

    /// <summary>The place that one comes to who walks straight there; null if something is in between.</summary>
    public Place? Straight(in Place from, in Place to) =>
        Grid.FloorAt(new(from.X, from.Y, from.Z)) is >= 0 and var floor && Grid.IsFree(floor, new(from.X, from.Y, from.Z), new(to.X, to.Y, to.Z), out var end)
            ? to with { Y = Grid.HeightOf(end) } : null;

    /// <summary>
    /// Floors near two places with a way between them. Who stands on a wall or in a corner by himself first steps out of it, and who wades
    /// beside a pier goes round to where he gets onto it.
    /// </summary>
    /// <returns>-1 for the end if there are none</returns>
    public (int From, int To) FindEnds(Vector3 start, Vector3 end)
    {
        var to = FloorNear(end);
        if (to < 0 || FirstFloor(start, to) is not (>= 0 and var from))
            to = (from = FloorNear(start)) < 0 ? -1 : FloorNear(end, from);
        return (from, to);
    }

    int FirstFloor(Vector3 start, int to) =>
        Grid.Nearest(start, Reach, to, rise: Rise) is >= 0 and var near ? near
        : Grid.Nearest(start, GoalReach, to, anyHeight: true, rise: Rise) is >= 0 and var far ? far : FloorNear(start, to);

    /// <summary>The corners of the way between two floors, with both ends; empty if there is none. Arches to other lands are passed only by those who want to go into one.</summary>
    public IReadOnlyList<Vector3> FindWay(int from, int to)
    {
        lock (search)
        {
            search.IsClosed = IsOpen(aroundArches) ? aroundArches.Contains : IsOpen(arches) ? arches.Contains : null;
            search.Find(from, to, corners);
        }
        return corners;

        // Where an arch shuts somebody in a corner, the whole land would be searched in vain.
        bool IsOpen(HashSet<int> arches) =>
            !arches.Contains(from) && !arches.Contains(to) && !search.IsShutIn(from, arches.Contains) && !search.IsShutIn(to, arches.Contains);
    }

    void Collect(Gate gate, float radius, HashSet<int> floors)
    {
        for (var x = -radius; x <= radius; x += WalkGrid.CellSize)
            for (var z = -radius; z <= radius; z += WalkGrid.CellSize)
                if (Grid.FloorAt(new(gate.Foot.X + x, gate.Foot.Y, gate.Foot.Z + z)) is var floor && floor >= 0 && x * x + z * z <= radius * radius)
                    floors.Add(floor);
    }
}
