using VeltEngine;

namespace VeltContent.Lands;

/// <summary>Meshes of the ground. The first texture coordinates are metres on the land.</summary>
static class GroundMesh
{
    /// <summary>A square piece; its corner in the south-west is the mesh's origin.</summary>
    public static MeshData Piece(HeightPicture heights, int west, int south, int side, int cell)
    {
        var grid = new Grid(side / cell, side / cell);
        Fill(grid, cell, (x, z) => heights[west + x, south + z], (x, z) => NormalAt(heights, west + x, south + z, Math.Max(cell / 4, 1)), west, south);
        // Neighbours of other levels meet it with gaps, so its edge reaches down.
        grid.AddSkirt(cell * 0.6f);
        return grid.Finish();
    }

    /// <summary>How high the drawn ground lies at any place, between the vertices of the finest pieces.</summary>
    public static float HeightAt(HeightPicture heights, float x, float z) => HeightAt(heights, x, z, out _);

    /// <param name="slope">metres that the triangle there rises in a metre</param>
    public static float HeightAt(HeightPicture heights, float x, float z, out float slope)
    {
        var cell = Landscape.CellSizes[0];
        int west = (int)MathF.Floor(x / cell) * cell, south = (int)MathF.Floor(z / cell) * cell;
        float east = (x - west) / cell, north = (z - south) / cell, low = heights[west, south], high = heights[west + cell, south + cell];
        // Each cell is cut from the south-west to the north-east.
        var corner = north > east ? heights[west, south + cell] : heights[west + cell, south];
        var (toEast, toNorth) = north > east ? (high - corner, corner - low) : (corner - low, high - corner);
        slope = MathF.Sqrt(toEast * toEast + toNorth * toNorth) / cell;
        return low + east * toEast + north * toNorth;
    }

    /// <summary>A level surface over every cell whose ground lies below it. Its texture coordinates are the depth of the water, and how far the shore is.</summary>
    public static MeshData Water(HeightPicture heights, int width, int depth, int cell, float level)
    {
        var grid = new Grid(width / cell, depth / cell)
        {
            Covers = (x, z) => LowestAround(heights, x * cell + cell / 2, z * cell + cell / 2, cell / 2 + 1) < level,
            Joins = (x, z) => ToShore(heights, (x + 1) * cell, (z + 1) * cell, level, cell * 3) == cell * 3,
        };
        for (var z = 0; z <= grid.Rows; z++)
            for (var x = 0; x <= grid.Columns; x++)
                grid.Add(new(x * cell, level, z * cell), Vector3.Up, new(level - heights[x * cell, z * cell], ToShore(heights, x * cell, z * cell, level, cell * 3 / 2)));
        return grid.Finish();
    }

    static void Fill(Grid grid, int cell, Func<int, int, float> height, Func<int, int, Vector3> normal, int west, int south)
    {
        for (var z = 0; z <= grid.Rows; z++)
            for (var x = 0; x <= grid.Columns; x++)
                grid.Add(new(x * cell, height(x * cell, z * cell), z * cell), normal(x * cell, z * cell), new(west + x * cell, south + z * cell));
    }

    static float LowestAround(HeightPicture heights, int x, int z, int reach)
    {
        var lowest = float.MaxValue;
        for (var dz = -reach; dz <= reach; dz++)
            for (var dx = -reach; dx <= reach; dx++)
                lowest = Math.Min(lowest, heights[x + dx, z + dz]);
        return lowest;
    }

    /// <summary>Metres to the nearest shore, below 0 on land; or the reach, if it is farther away.</summary>
    static float ToShore(HeightPicture heights, int x, int z, float level, int reach)
    {
        var (isWet, nearest) = (heights[x, z] < level, (float)reach);
        for (var dz = -reach; dz <= reach; dz++)
            for (var dx = -reach; dx <= reach; dx++)
                if (heights[x + dx, z + dz] < level != isWet)
                    nearest = Math.Min(nearest, MathF.Sqrt(dx * dx + dz * dz) - 0.5f);
        return isWet ? nearest : -nearest;
    }

    static Vector3 NormalAt(HeightPicture heights, int x, int z, int reach) =>
        new Vector3(heights[x - reach, z] - heights[x + reach, z], reach * 2, heights[x, z - reach] - heights[x, z + reach]).Normalized;

    /// <summary>Vertices row by row, and two triangles for each cell.</summary>
    sealed class Grid(int columns, int rows)
    {
        readonly List<Vector3> positions = [], normals = [];
        readonly List<Vector2> places = [];
        readonly List<int> indices = [];

        public int Columns => columns;
        public int Rows => rows;
        public Func<int, int, bool> Covers { get; init; } = (_, _) => true;

        /// <summary>Whether four cells, of which this is the first, are drawn as one.</summary>
        public Func<int, int, bool> Joins { get; init; } = (_, _) => false;

        public void Add(Vector3 position, Vector3 normal, Vector2 place)
        {
            positions.Add(position);
            normals.Add(normal);
            places.Add(place);
        }

        public void AddSkirt(float depth)
        {
            // Round the edge so that what hangs down looks outward.
            var edge = new List<int>();
            for (var z = 0; z < rows; z++)
                edge.Add(At(0, z));
            for (var x = 0; x < columns; x++)
                edge.Add(At(x, rows));
            for (var z = rows; z > 0; z--)
                edge.Add(At(columns, z));
            for (var x = columns; x > 0; x--)
                edge.Add(At(x, 0));
            var first = positions.Count;
            // Its normals tell how far, since it throws no shadow.
            foreach (var top in edge)
                Add(positions[top] - Vector3.Up * depth, normals[top] * -depth, places[top]);
            for (var i = 0; i < edge.Count; i++)
            {
                var next = (i + 1) % edge.Count;
                indices.AddRange([edge[i], first + i, first + next, edge[i], first + next, edge[next]]);
            }
        }

        public MeshData Finish()
        {
            for (var z = 0; z < rows; z++)
                for (var x = 0; x < columns; x++)
                    if (Covers(x, z) && !Joins(x & ~1, z & ~1))
                        AddCell(x, z, 1);
                    else if (Covers(x, z) && ((x | z) & 1) == 0)
                        AddCell(x, z, 2);
            Vector3 min = positions.Aggregate(Vector3.Min), max = positions.Aggregate(Vector3.Max);
            return new()
            {
                Positions = [.. positions], Normals = [.. normals], Uvs = [[.. places]], Indices = [[.. indices]],
                Center = (min + max) * 0.5f, Size = max - min,
            };
        }

        void AddCell(int x, int z, int side) =>
            indices.AddRange([At(x, z), At(x, z + side), At(x + side, z + side), At(x, z), At(x + side, z + side), At(x + side, z)]);

        int At(int x, int z) => z * (columns + 1) + x;
    }
}
