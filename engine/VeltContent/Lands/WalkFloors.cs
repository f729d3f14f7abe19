/*
 * Samples a landscape cell by cell and turns it into a WalkGrid. The static Make creates one
 * instance, whose floors array the stages share. FindFloors collects the heights for each inner
 * cell, and those without headroom are dropped. The rest get numbers, LinkRow joins neighbouring
 * floors, LinkCorners derives diagonals from these links, and FindRegions groups what is joined
 * and clears small groups. Each stage needs the finished result of the one before, so their order
 * is fixed.
 */
using VeltEngine.Walking;

namespace VeltContent.Lands;

/// <summary>Finds out where in a land a body can stand and walk, from what it would bump into.</summary>
sealed class WalkFloors
{
    const float Cell = WalkGrid.CellSize, Rounding = 0.01f;

    /// <summary>Whoever runs cuts corners by so much.</summary>
    const float Cut = 0.25f;

    /// <summary>Cells that nobody can leave are no place to stand, unless there are as many as this.</summary>
    const int LeastRegion = 100;

    /// <summary>
    /// In the order of the direction numbers: east 0, north 1, west 2, south 3. The opposite of 0
    /// or 1 is two higher.
    /// </summary>
    static readonly (int East, int North)[] beside = [(1, 0), (0, 1), (-1, 0), (0, -1)];

    readonly Landscape land;
    readonly WalkBody body;
    readonly Obstacles obstacles;
    /// <summary>
    /// One slope limit in two forms: its cosine, and its rise per metre. For 45 degrees they are
    /// about 0.71 and 1.
    /// </summary>
    readonly float flattest, steepest;
    readonly int columns, rows;

    /// <summary>The floors of each cell, from below.</summary>
    readonly float[]?[] floors;

    /// <summary>
    /// The casts round down, so a strip at the far edge that is narrower than a cell gets no
    /// floors.
    /// </summary>
    WalkFloors(Landscape land, WalkBody body)
    {
        (this.land, this.body, obstacles) = (land, body, new(land, body.Radius));
        (columns, rows) = ((int)(land.Width / Cell), (int)(land.Depth / Cell));
        (flattest, steepest) = (MathF.Cos(body.Slope * MathF.PI / 180), MathF.Tan(body.Slope * MathF.PI / 180));
        floors = new float[columns * rows][];
    }

    public static WalkGrid Make(Landscape land, WalkBody body) => new WalkFloors(land, body).Make();

    WalkGrid Make()
    {
        // Rows run side by side without a lock, because each has its own list and writes only its
        // own cells. The outermost cells are left out and stay null.
        Parallel.For(1, rows - 1, row =>
        {
            var found = new List<float>();
            for (var column = 1; column < columns - 1; column++)
            {
                float x = (column + 0.5f) * Cell, z = (row + 0.5f) * Cell;
                FindFloors(x, z, found);
                // Room is asked for from one step above the floor, so what can be stepped onto
                // does not count. With Step 0.4 and Height 1.8 a floor at 2 needs room from 2.4 to
                // 3.8.
                found.RemoveAll(y => !obstacles.HasRoom(x, z, y + body.Step, y + body.Height, body.Radius));
                if (found.Count > 0)
                    floors[column + row * columns] = [.. found];
            }
        });
        var upper = new List<int>();
        var first = new int[floors.Length];
        for (var cell = 0; cell < floors.Length; cell++)
        {
            // The number of the cell's second floor; its lowest has the number of the cell. Among
            // 100 cells, if cell 7 is the first with three floors, they are 7, 100 and 101, and
            // upper holds 7 twice to lead back.
            first[cell] = floors.Length + upper.Count;
            for (var floor = 1; floor < floors[cell]?.Length; floor++)
                upper.Add(cell);
        }
        var (heights, steps) = (new ushort[floors.Length + upper.Count], new byte[floors.Length + upper.Count]);
        // Height 0 means that there is no floor, so a floor at the lowest height of the land is
        // stored as 1.
        for (var cell = 0; cell < floors.Length; cell++)
            for (var floor = 0; floor < floors[cell]?.Length; floor++)
                heights[floor == 0 ? cell : first[cell] + floor - 1] = (ushort)Math.Max(MathF.Round((floors[cell]![floor] - land.Settings.Heights.Lowest) / WalkGrid.HeightStep), 1);
        // Each row links to the next one, so rows that are worked on together have others between them.
        for (var parity = 0; parity < 2; parity++)
            Parallel.For(0, rows / 2, pair => LinkRow(pair * 2 + parity, first, steps));
        // Waits for both passes, as a corner is found by walking two straight links.
        LinkCorners(first, steps);
        // FindRegions also clears entries in heights and steps, the same arrays that are handed to
        // this grid.
        return new(columns, rows, land.Settings.Heights.Lowest, heights, steps, FindRegions(heights, steps, first, upper), [.. upper]);
    }

    /// <summary>What lies just below another floor is covered by it. Over a gap that is narrower than the body it stands on both sides.</summary>
    void FindFloors(float x, float z, List<float> into)
    {
        into.Clear();
        AddFloors(x, z, into);
        // The four sides are only tried where the middle gave nothing and things are near.
        if (into.Count == 0 && obstacles.IsNear(x, z))
            foreach (var (east, north) in beside)
                AddFloors(x + east * body.Radius, z + north * body.Radius, into);
        into.Sort();
        // From the top down, so each floor is compared with the next one that was kept. With Step
        // 0.4, floors at 0, 0.3 and 0.6 become 0 and 0.6: 0.3 goes, and 0 is then far enough below
        // 0.6.
        for (var i = into.Count - 2; i >= 0; i--)
            if (into[i + 1] - into[i] < body.Step)
                into.RemoveAt(i);
    }

    /// <summary>Ground and things that are flat enough.</summary>
    void AddFloors(float x, float z, List<float> into)
    {
        var ground = GroundMesh.HeightAt(land.Heights, x, z);
        obstacles.AddFloors(x, z, flattest, into);
        // Tops of things that lie under the ground are no floors. The ground itself is judged
        // apart, so a bridge over a steep bank can remain.
        into.RemoveAll(y => y < ground);
        if (!IsOnSlope(x, z) && !IsBesideBank(x, z, ground))
            into.Add(ground);
        // With water at 10 and Wading 0.9, whatever is below 9.1 goes.
        if (land.HasWater)
            into.RemoveAll(y => y < land.Settings.Water.Level - body.Wading);
    }

    /// <summary>Ways lead through all of the cell, and whoever comes over a steep edge slides down.</summary>
    bool IsOnSlope(float x, float z)
    {
        const float reach = Cell / 2 + Cut;
        for (var east = -1; east <= 1; east++)
            for (var north = -1; north <= 1; north++)
            {
                // Tests the middle and eight points around it, each half a cell and the cut away;
                // a single steep one is enough.
                GroundMesh.HeightAt(land.Heights, x + east * reach, z + north * reach, out var slope);
                if (slope > steepest)
                    return true;
            }
        return false;
    }

    /// <summary>Ground that rises too steeply stops a body before its middle gets there.</summary>
    bool IsBesideBank(float x, float z, float ground)
    {
        // Unlike in IsOnSlope, the steep place must also be higher than the ground here, so the
        // top of a bank is not ruled out by this.
        for (var east = -1; east <= 1; east++)
            for (var north = -1; north <= 1; north++)
                if (GroundMesh.HeightAt(land.Heights, x + east * body.Radius, z + north * body.Radius, out var slope) > ground && slope > steepest)
                    return true;
        return false;
    }

    /// <summary>
    /// Looks only east and north, as each link is entered at both ends. That writes to this row and
    /// the next, but to no other.
    /// </summary>
    void LinkRow(int row, int[] first, byte[] steps)
    {
        var between = new List<float>();
        for (var column = 0; column < columns; column++)
        {
            var cell = column + row * columns;
            if (floors[cell] == null)
                continue;
            if (column + 1 < columns)
                Link(cell, cell + 1, 0);
            if (row + 1 < rows)
                Link(cell, cell + columns, 1);
        }

        void Link(int cell, int next, int direction)
        {
            if (floors[next] is not { } there)
                return;
            var here = floors[cell]!;
            for (var floor = 0; floor < here.Length; floor++)
            {
                // Two floors are joined only if each is the nearest to the other. From floors 0
                // and 3 towards a single one at 2.8, only 3 is joined; 0 would be nearest to
                // nothing there.
                var to = Nearest(there, here[floor]);
                if (Nearest(here, there[to]) != floor || !CanStep(cell, here[floor], direction, there[to], between))
                    continue;
                // East sets bit 0 here and bit 2 there; north sets bit 1 here and bit 3 there.
                steps[NumberOf(cell, floor, first)] |= (byte)(1 << direction);
                steps[NumberOf(next, to, first)] |= (byte)(1 << direction + 2);
            }
        }
    }

    /// <summary>On open ground the slope decides; over things each half of the way must be a step at most.</summary>
    bool CanStep(int cell, float from, int direction, float to, List<float> between)
    {
        // The rise between two middles is limited by the slope over one cell, also where things
        // are near.
        if (MathF.Abs(to - from) > steepest * Cell + Rounding)
            return false;
        // The point halfway, on the edge that the cells share: only the coordinate along the
        // direction moves from 0.5 to 1.
        float x = (cell % columns + (direction == 0 ? 1 : 0.5f)) * Cell, z = (cell / columns + (direction == 1 ? 1 : 0.5f)) * Cell;
        if (!obstacles.IsNear(x, z))
            return true;
        // One floor on the edge must be within a step of both ends. With Step 0.4, going from 0 to
        // 0.6 works over a floor at 0.3, but not over one at 0.1.
        FindFloors(x, z, between);
        return between.Exists(y => MathF.Abs(y - from) <= body.Step + Rounding && MathF.Abs(y - to) <= body.Step + Rounding);
    }

    /// <summary>Corners are only cut where both ways round them are free.</summary>
    void LinkCorners(int[] first, byte[] steps)
    {
        for (var cell = 0; cell < floors.Length; cell++)
            for (var floor = 0; floor < floors[cell]?.Length; floor++)
                for (var corner = 4; corner < 8; corner++)
                {
                    // Between east and north, north and west, and so on.
                    var (a, b) = (corner - 4, (corner - 3) % 4);
                    // Both ways must end on the same floor, not just in the same cell, or the
                    // corner would join floors that lie above each other.
                    if (Walk(a, b) is var end && end >= 0 && end == Walk(b, a))
                        steps[NumberOf(cell, floor, first)] |= (byte)(1 << corner);

                    int Walk(int one, int other) => Go(cell, floor, one) is (var middle, var on) && middle >= 0 && Go(middle, on, other) is (var last, var at) && last >= 0
                        ? NumberOf(last, at, first) : -1;
                }

        (int Cell, int Floor) Go(int cell, int floor, int direction)
        {
            // Tests straight links only, so the corner bits that are set meanwhile change nothing.
            if ((steps[NumberOf(cell, floor, first)] & 1 << direction) == 0)
                return (-1, 0);
            var next = cell + (direction switch { 0 => 1, 1 => columns, 2 => -1, _ => -columns });
            // Finds the floor that Link had joined, because it was chosen by the same rule from
            // the same heights.
            return (next, Nearest(floors[next]!, floors[cell]![floor]));
        }
    }

    /// <summary>Numbers what hangs together, the largest first, and clears what is too small to be one.</summary>
    byte[] FindRegions(ushort[] heights, byte[] steps, int[] first, List<int> upper)
    {
        // A passing grid with empty regions, needed only for its Step, which finds the neighbour's
        // number.
        var grid = new WalkGrid(columns, rows, 0, heights, steps, new byte[heights.Length], [.. upper]);
        var (groups, group) = (new int[heights.Length], 0);
        var sizes = new List<int> { 0 };
        var waiting = new Stack<int>();
        for (var start = 0; start < heights.Length; start++)
        {
            if (heights[start] == 0 || groups[start] != 0)
                continue;
            // Marked before it is pushed, like each neighbour below, so that no floor is counted
            // twice.
            groups[start] = ++group;
            sizes.Add(0);
            for (waiting.Push(start); waiting.TryPop(out var floor);)
            {
                sizes[group]++;
                // Straight links suffice: a corner exists only where two of them lead to the same
                // floor.
                for (var direction = 0; direction < 4; direction++)
                    if (grid.Step(floor, direction) is var next && next >= 0 && groups[next] == 0)
                    {
                        groups[next] = group;
                        waiting.Push(next);
                    }
            }
        }
        var numbers = new byte[sizes.Count];
        // Groups of 40, 5000 and 300 floors get the numbers 0, 1 and 2. Since a number is a byte
        // and 0 means none, only the 255 largest are kept.
        foreach (var (index, number) in Enumerable.Range(1, group).Where(g => sizes[g] >= LeastRegion).OrderByDescending(g => sizes[g]).Take(byte.MaxValue).Select((g, i) => (g, i + 1)))
            numbers[index] = (byte)number;
        var regions = new byte[heights.Length];
        // Whole groups are cleared, so no link from a floor that stays can lead to one that is
        // gone.
        for (var floor = 0; floor < heights.Length; floor++)
            if ((regions[floor] = numbers[groups[floor]]) == 0)
                (heights[floor], steps[floor]) = (0, 0);
        return regions;
    }

    int NumberOf(int cell, int floor, int[] first) => floor == 0 ? cell : first[cell] + floor - 1;

    /// <summary>
    /// Needs at least one floor. At equal distance the lower one wins, as the floors are sorted.
    /// </summary>
    static int Nearest(float[] floors, float height)
    {
        var nearest = 0;
        for (var i = 1; i < floors.Length; i++)
            if (MathF.Abs(floors[i] - height) < MathF.Abs(floors[nearest] - height))
                nearest = i;
        return nearest;
    }
}
