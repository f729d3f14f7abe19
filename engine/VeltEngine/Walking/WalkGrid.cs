namespace VeltEngine.Walking;

/// <summary>
/// Where people can stand in a land: cells of half a metre, each with any number of floors, and the steps from floor to floor.
/// A floor is known by a number; the lowest floor of a cell has that of the cell, the others follow behind.
/// </summary>
public sealed partial class WalkGrid
{
    public const float CellSize = 0.5f;

    /// <summary>East, north, west, south, then what lies between them: north-east, north-west, south-west, south-east.</summary>
    internal static readonly (int X, int Z)[] Directions = [(1, 0), (0, 1), (-1, 0), (0, -1), (1, 1), (-1, 1), (-1, -1), (1, -1)];

    /// <summary>Metres from one stored height to the next; the stored 0 says that nobody can stand there.</summary>
    internal const float HeightStep = 1 / 64f;

    /// <summary>How much a difference in height counts where it hardly does.</summary>
    const float Beside = 0.001f;

    readonly int columns, rows;
    readonly float bottom;
    readonly ushort[] heights;

    /// <summary>A bit for each direction in which one can step.</summary>
    readonly byte[] steps;

    /// <summary>Floors with the same number can reach each other; 0 is for those without a place to stand.</summary>
    readonly byte[] regions;

    /// <summary>The cells of the floors behind, in rising order, and a bit for each cell that has some.</summary>
    readonly int[] upperCells;
    readonly ulong[] hasUpper;
    readonly int[] offsets;

    internal WalkGrid(int columns, int rows, float bottom, ushort[] heights, byte[] steps, byte[] regions, int[] upperCells)
    {
        (this.columns, this.rows, this.bottom) = (columns, rows, bottom);
        (this.heights, this.steps, this.regions, this.upperCells) = (heights, steps, regions, upperCells);
        hasUpper = new ulong[(columns * rows + 63) / 64];
        foreach (var cell in upperCells)
            hasUpper[cell >> 6] |= 1ul << cell;
        offsets = [.. Directions.Select(direction => direction.X + direction.Z * columns)];
    }

    public int FloorCount => heights.Length;

    /// <summary>The middle of the cell, on the floor.</summary>
    public Vector3 PlaceOf(int floor)
    {
        var (z, x) = Math.DivRem(CellOf(floor), columns);
        return new((x + 0.5f) * CellSize, HeightOf(floor), (z + 0.5f) * CellSize);
    }

    public float HeightOf(int floor) => bottom + heights[floor] * HeightStep;

    /// <summary>The floor below the feet, or the nearest one of the cell; -1 where nobody can stand.</summary>
    public int FloorAt(Vector3 place)
    {
        if (!(place.X >= 0 && place.Z >= 0 && place.X < columns * CellSize && place.Z < rows * CellSize) || !float.IsFinite(place.Y))
            return -1;
        var floor = FloorOf((int)(place.X / CellSize) + (int)(place.Z / CellSize) * columns, place.Y);
        return heights[floor] == 0 ? -1 : floor;
    }

    /// <summary>The nearest floor on which one can stand; -1 if there is none so near.</summary>
    /// <param name="from">a floor from which one must be able to get there; -1 for any</param>
    /// <param name="anyHeight">only how far it is to the side counts</param>
    /// <param name="rise">metres that it may lie above the place</param>
    /// <param name="isClosed">floors that don't count, if any</param>
    public int Nearest(Vector3 place, float reach, int from = -1, bool anyHeight = false, float rise = float.PositiveInfinity, Predicate<int>? isClosed = null)
    {
        if (!float.IsFinite(place.X + place.Y + place.Z))
            return -1;
        var (nearest, distance, region) = (-1, reach * reach, from < 0 ? 0 : regions[from]);
        int x = (int)MathF.Floor(place.X / CellSize), z = (int)MathF.Floor(place.Z / CellSize);
        // Square by square outwards, until no cell can be nearer.
        for (var ring = 0; (ring - 1) * CellSize is var least && (least <= 0 || least * least < distance); ring++)
            for (var dz = -ring; dz <= ring; dz++)
                for (var dx = -ring; dx <= ring; dx += Math.Abs(dz) == ring ? 1 : Math.Max(2 * ring, 1))
                    if ((uint)(x + dx) < (uint)columns && (uint)(z + dz) < (uint)rows)
                        Look(x + dx + (z + dz) * columns);
        return nearest;

        void Look(int cell)
        {
            Consider(cell);
            for (var upper = FirstUpper(cell); upper >= 0 && upper < upperCells.Length && upperCells[upper] == cell; upper++)
                Consider(columns * rows + upper);
        }

        void Consider(int floor)
        {
            if (heights[floor] == 0 || region != 0 && regions[floor] != region)
                return;
            var way = PlaceOf(floor) - place;
            if (way.Y > rise)
                return;
            if (anyHeight)
                way.Y *= Beside;
            if (way.SquaredLength < distance && isClosed?.Invoke(floor) != true)
                (nearest, distance) = (floor, way.SquaredLength);
        }
    }

    public bool CanReach(int from, int to) => regions[from] == regions[to];

    /// <summary>One can step off in all directions.</summary>
    public bool IsOpen(int floor) => steps[floor] == byte.MaxValue;

    internal int RegionOf(int floor) => regions[floor];
    internal int StepsOf(int floor) => steps[floor];

    /// <summary>The floor that a step leads to, or -1.</summary>
    internal int Step(int floor, int direction) =>
        (steps[floor] & 1 << direction) == 0 ? -1 : FloorOf(CellOf(floor) + offsets[direction], heights[floor]);

    internal int CellOf(int floor) => floor < columns * rows ? floor : upperCells[floor - columns * rows];

    internal int Columns => columns;

    int FloorOf(int cell, float height) => FloorOf(cell, (int)((height - bottom) / HeightStep));

    /// <summary>Of several floors in a cell the one that is nearest in height.</summary>
    int FloorOf(int cell, int height)
    {
        if ((hasUpper[cell >> 6] & 1ul << cell) == 0)
            return cell;
        var (best, away) = (cell, int.MaxValue);
        Consider(cell);
        for (var upper = FirstUpper(cell); upper < upperCells.Length && upperCells[upper] == cell; upper++)
            Consider(columns * rows + upper);
        return best;

        void Consider(int floor)
        {
            if (heights[floor] != 0 && Math.Abs(heights[floor] - height) is var other && other < away)
                (best, away) = (floor, other);
        }
    }

    int FirstUpper(int cell)
    {
        if ((hasUpper[cell >> 6] & 1ul << cell) == 0)
            return -1;
        var first = Array.BinarySearch(upperCells, cell);
        while (first > 0 && upperCells[first - 1] == cell)
            first--;
        return first;
    }
}
