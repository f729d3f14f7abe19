using VeltEngine;

namespace VeltContent.Lands;

/// <summary>
/// All of a land's ground for those who see it from far: few triangles where it is smooth, more along ridges and shores. Every square
/// is halved along its diagonal, again and again, until its triangles lie close enough to the ground.
/// </summary>
/// <param name="level">Of the water. Shores have to be truer than slopes.</param>
sealed class FarGround(HeightPicture heights, int width, int depth, float level)
{
    const int Cell = 4, LongestSide = 64;
    const float Tolerance = 4, ShoreTolerance = 1, ShoreHeight = 2;

    readonly int side = (int)System.Numerics.BitOperations.RoundUpToPowerOf2((uint)Math.Max(width, depth)) / Cell;
    readonly Dictionary<(int X, int Z), int> known = [];
    readonly List<Vector3> positions = [];
    readonly List<int> indices = [];
    float[] errors = [];

    public MeshData Make()
    {
        errors = new float[(side + 1) * (side + 1)];
        Measure();
        Split(0, 0, side, side, side, 0);
        Split(side, side, 0, 0, 0, side);
        Vector3 min = positions.Aggregate(Vector3.Min), max = positions.Aggregate(Vector3.Max);
        return new()
        {
            Positions = [.. positions], Normals = [.. positions.Select(_ => Vector3.Up)], Uvs = [[.. positions.Select(p => new Vector2(p.X, p.Z))]], Indices = [[.. indices]],
            Center = (min + max) * 0.5f, Size = max - min,
        };
    }

    /// <summary>
    /// How far the ground is from the middle of each long side, and from those of all that it is halved into. Small triangles come first:
    /// the two neighbours of a side have to agree on whether it is split.
    /// </summary>
    void Measure()
    {
        var count = 2 * side * side - 2;
        for (var triangle = count - 1; triangle >= 0; triangle--)
        {
            var (ax, az, bx, bz, cx, cz) = Corners(triangle + 2);
            int mx = (ax + bx) / 2, mz = (az + bz) / 2;
            var truth = At(mx, mz);
            var error = Math.Abs((At(ax, az) + At(bx, bz)) / 2 - truth) / (Math.Abs(truth - level) < ShoreHeight ? ShoreTolerance : Tolerance);
            if (triangle < count - side * side)
                error = Math.Max(error, Math.Max(ErrorAt((ax + cx) / 2, (az + cz) / 2), ErrorAt((bx + cx) / 2, (bz + cz) / 2)));
            ErrorAt(mx, mz) = Math.Max(ErrorAt(mx, mz), error);
        }
    }

    /// <summary>The bits of a triangle's number say which half was taken, from the whole on.</summary>
    (int, int, int, int, int, int) Corners(int number)
    {
        var (ax, az, bx, bz, cx, cz) = (number & 1) == 1 ? (0, 0, side, side, side, 0) : (side, side, 0, 0, 0, side);
        while ((number >>= 1) > 1)
        {
            int mx = (ax + bx) / 2, mz = (az + bz) / 2;
            (ax, az, bx, bz, cx, cz) = (number & 1) == 1 ? (cx, cz, ax, az, mx, mz) : (bx, bz, cx, cz, mx, mz);
        }
        return (ax, az, bx, bz, cx, cz);
    }

    ref float ErrorAt(int x, int z) => ref errors[z * (side + 1) + x];

    void Split(int ax, int az, int bx, int bz, int cx, int cz)
    {
        if (!IsInside(ax, az, bx, bz, cx, cz))
            return;
        int mx = (ax + bx) / 2, mz = (az + bz) / 2, length = Math.Abs(ax - cx) + Math.Abs(az - cz);
        if (length > 1 && (length * Cell > LongestSide || ErrorAt(mx, mz) > 1))
        {
            Split(cx, cz, ax, az, mx, mz);
            Split(bx, bz, cx, cz, mx, mz);
        }
        else
            indices.AddRange([Add(ax, az), Add(bx, bz), Add(cx, cz)]);
    }

    bool IsInside(int ax, int az, int bx, int bz, int cx, int cz) =>
        Math.Min(ax, Math.Min(bx, cx)) * Cell < width && Math.Min(az, Math.Min(bz, cz)) * Cell < depth;

    int Add(int x, int z)
    {
        if (!known.TryGetValue((x, z), out var index))
        {
            known.Add((x, z), index = positions.Count);
            positions.Add(new(x * Cell, At(x, z), z * Cell));
        }
        return index;
    }

    float At(int x, int z) => heights[x * Cell, z * Cell];
}
