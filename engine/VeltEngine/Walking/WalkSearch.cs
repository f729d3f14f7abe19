using System.Runtime.CompilerServices;

namespace VeltEngine.Walking;

/// <summary>Finds ways over a grid, one after the other, without making anything anew.</summary>
public sealed class WalkSearch(WalkGrid grid)
{
    // A step across a cell and one to its corner, as whole numbers.
    const int Straight = 12, Slanted = 17;

    /// <summary>What lies towards the goal is tried first, by so many sixteenths; straightened ways are hardly longer for it.</summary>
    const int Eagerness = 19;

    /// <summary>An even number, after which the way begins at its start again.</summary>
    const int Pulls = 4;

    const float Finest = 0.03f;

    struct Visit
    {
        public int Search, Cost;

        /// <summary>The direction that led here.</summary>
        public byte From;
        public bool IsDone;
    }

    readonly Visit[] visits = new Visit[grid.FloorCount];

    // Floors that wait, in lists by their whole estimated cost.
    int[] first = new int[1 << 12], next = new int[1 << 12], waiting = new int[1 << 12];
    int count, search;

    readonly List<int> floors = [];
    readonly List<(int Floor, Vector3 Place)> turns = [];

    public WalkGrid Grid => grid;

    /// <summary>Floors that may not be entered.</summary>
    public Predicate<int>? IsClosed { get; set; }

    /// <summary>The corners of a way, from the start's place to the goal's; false if there is none.</summary>
    public bool Find(int from, int to, List<Vector3> corners)
    {
        corners.Clear();
        if (from < 0 || to < 0 || !grid.CanReach(from, to) || !Search(from, to))
            return false;
        Straighten(corners);
        return true;
    }

    /// <summary>Whether one gets no farther from there than to a few floors near by.</summary>
    public bool IsShutIn(int floor, Predicate<int> isClosed)
    {
        const int few = 256;
        floors.Clear();
        floors.Add(floor);
        visits[floor] = new() { Search = ++search };
        for (var i = 0; i < floors.Count; i++)
            for (var direction = 0; direction < 8; direction++)
            {
                if (grid.Step(floors[i], direction) is var next && next < 0 || visits[next].Search == search || isClosed(next))
                    continue;
                if (floors.Count == few)
                    return false;
                visits[next] = new() { Search = search };
                floors.Add(next);
            }
        return true;
    }

    bool Search(int from, int to)
    {
        search++;
        count = 0;
        Array.Clear(first);
        var (goalZ, goalX) = Math.DivRem(grid.CellOf(to), grid.Columns);
        visits[from] = new() { Search = search };
        var lowest = Estimate(from);
        Add(from, lowest);
        while (Take(ref lowest) is var floor && floor >= 0)
        {
            ref var here = ref visits[floor];
            if (here.IsDone)
                continue;
            here.IsDone = true;
            if (floor == to)
            {
                Collect(from, to);
                return true;
            }
            for (var direction = 0; direction < 8; direction++)
            {
                if (grid.Step(floor, direction) is var neighbour && neighbour < 0)
                    continue;
                var cost = here.Cost + (direction < 4 ? Straight : Slanted);
                ref var there = ref visits[neighbour];
                if (there.Search == search && (there.IsDone || there.Cost <= cost) || IsClosed?.Invoke(neighbour) == true)
                    continue;
                there = new() { Search = search, Cost = cost, From = (byte)direction };
                var whole = cost + Estimate(neighbour);
                Add(neighbour, whole);
                lowest = Math.Min(lowest, whole);
            }
        }
        return false;

        int Estimate(int floor)
        {
            var (z, x) = Math.DivRem(grid.CellOf(floor), grid.Columns);
            int dx = Math.Abs(x - goalX), dz = Math.Abs(z - goalZ);
            return (Straight * Math.Max(dx, dz) + (Slanted - Straight) * Math.Min(dx, dz)) * Eagerness >> 4;
        }
    }

    void Add(int floor, int cost)
    {
        if (cost >= first.Length)
            Array.Resize(ref first, Math.Max(cost + 1, first.Length * 2));
        if (++count == next.Length)
        {
            Array.Resize(ref next, count * 2);
            Array.Resize(ref waiting, count * 2);
        }
        (waiting[count], next[count], first[cost]) = (floor, first[cost], count);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    int Take(ref int cost)
    {
        for (; cost < first.Length; cost++)
            if (first[cost] is var entry && entry != 0)
            {
                first[cost] = next[entry];
                return waiting[entry];
            }
        return -1;
    }

    void Collect(int from, int to)
    {
        floors.Clear();
        for (var floor = to; ; floor = Back(floor))
        {
            floors.Add(floor);
            if (floor == from)
                break;
        }
        floors.Reverse();

        // Steps lead both ways.
        int Back(int floor) => grid.Step(floor, visits[floor].From is var way && way < 4 ? way ^ 2 : 4 + (way - 4 ^ 2));
    }

    /// <summary>Leaves out whatever can be walked past in a straight line.</summary>
    void Straighten(List<Vector3> corners)
    {
        turns.Clear();
        turns.Add((floors[0], grid.PlaceOf(floors[0])));
        for (var at = 0; at < floors.Count - 1;)
        {
            // Ever farther ahead, then back to the last one that is seen.
            int seen = at + 1, hidden = floors.Count;
            for (var ahead = 2; at + ahead < hidden; ahead *= 2)
                if (Sees(at, at + ahead))
                    seen = at + ahead;
                else
                    hidden = at + ahead;
            while (hidden - seen > 1)
                if (Sees(at, (seen + hidden) / 2))
                    seen = (seen + hidden) / 2;
                else
                    hidden = (seen + hidden) / 2;
            turns.Add((floors[at = seen], grid.PlaceOf(floors[seen])));
        }
        // Pulled from both ends the way lies close to what it goes round.
        for (var pull = 0; pull < Pulls; pull++)
        {
            Tighten();
            turns.Reverse();
        }
        foreach (var (_, place) in turns)
            corners.Add(place);

        bool Sees(int a, int b) => grid.IsFree(floors[a], grid.PlaceOf(floors[a]), grid.PlaceOf(floors[b]), out var end, IsClosed) && end == floors[b];
    }

    /// <summary>Moves each turn towards the next one, as far as it is seen from the one before.</summary>
    void Tighten()
    {
        for (var i = 1; i < turns.Count - 1;)
        {
            var (before, turn, next) = (turns[i - 1], turns[i], turns[i + 1]);
            if (grid.IsFree(before.Floor, before.Place, next.Place, out var end, IsClosed) && end == next.Floor)
            {
                turns.RemoveAt(i);
                continue;
            }
            for (float share = 0, step = 0.5f; step > Finest; step /= 2)
            {
                var place = turn.Place + (next.Place - turn.Place) * (share + step);
                if (!grid.IsFree(before.Floor, before.Place, place, out end, IsClosed) || !grid.IsFree(end, place, next.Place, out var last, IsClosed) || last != next.Floor)
                    continue;
                share += step;
                turns[i] = (end, new(place.X, grid.HeightOf(end), place.Z));
            }
            i++;
        }
    }
}
