/*
 * Answers, for a point of a land, whether a thing is near, at what heights one can stand on
 * things, and whether a body has room there. The constructor enters the box of each wanted thing
 * into a grid of 4 metre cells. A query reads the one cell under its point and drops the boxes
 * that miss it; floors and room then go on to the triangles. Nothing changes after the
 * constructor, so queries need no lock.
 */
using VeltContent.Sources;
using VeltEngine.Physics;

namespace VeltContent.Lands;

using Quaternion = System.Numerics.Quaternion;
using Vector3 = System.Numerics.Vector3;

/// <summary>The things of a land that bodies bump into, found by their place. Read by several threads at once.</summary>
sealed class Obstacles
{
    const int Spacing = 4;

    readonly record struct Obstacle(TriangleTree Mesh, MeshFrame Frame, Vector3 Min, Vector3 Max);

    /// <summary>
    /// Indexed by column + row * columns; null where no box reaches.
    /// </summary>
    readonly Obstacle[]?[] cells;
    readonly int columns, rows;

    /// <param name="margin">how far from a thing one still has to mind it</param>
    /// <param name="isWanted">leaves out other things</param>
    public Obstacles(Landscape land, float margin, Predicate<PropSettings>? isWanted = null)
    {
        (columns, rows) = (land.Width / Spacing + 1, land.Depth / Spacing + 1);
        var found = new List<Obstacle>?[columns * rows];
        foreach (var kind in land.Things.GroupBy(thing => thing.Prop))
        {
            // Without a predicate this compares null with false, which is not equal, so whatever
            // has a collider stays.
            if (land.Prop(kind.Key) is var prop && (!prop.HasCollider || isWanted?.Invoke(prop) == false))
                continue;
            var collider = new ModelSource(land.FileOf(prop), "").Collider;
            // One tree serves all things of a kind; only their frames differ.
            var mesh = new TriangleTree([.. collider.Positions.Select(p => new Vector3(p.X, p.Y, p.Z))], [.. collider.Indices.SelectMany(part => part)]);
            foreach (var thing in kind)
            {
                var turn = Quaternion.CreateFromAxisAngle(Vector3.UnitY, thing.Yaw * MathF.PI / 180);
                var frame = new MeshFrame(new(thing.Position.X, thing.Position.Y, thing.Position.Z), turn, new(thing.Scale));
                frame.Surround(mesh.Min, mesh.Max, out var middle, out var extent);
                // Widens the box in height too, so Min.Y and Max.Y lie a margin beyond the thing.
                extent += new Vector3(margin);
                Add(found, new(mesh, frame, middle - extent, middle + extent));
            }
        }
        cells = [.. found.Select(list => list?.ToArray())];
    }

    public bool IsNear(float x, float z)
    {
        foreach (ref readonly var obstacle in At(x, z))
            if (Covers(obstacle, x, z))
                return true;
        return false;
    }

    /// <summary>Adds how high things are above a point, as far as they can be stood on.</summary>
    /// <param name="flattest">the upward part of a normal that is just flat enough</param>
    public void AddFloors(float x, float z, float flattest, List<float> into)
    {
        foreach (ref readonly var obstacle in At(x, z))
            if (Covers(obstacle, x, z))
            {
                // The ray starts at the top of the box, so that the whole thing lies below it.
                var above = new Vector3(x, obstacle.Max.Y, z);
                var column = new Column(obstacle, above, flattest, into);
                obstacle.Mesh.Cast(obstacle.Frame.ToMesh(above), obstacle.Frame.WayToMesh(-Vector3.UnitY), default, ref column);
            }
    }

    /// <summary>Whether an upright body has room between two heights.</summary>
    public bool HasRoom(float x, float z, float low, float high, float radius)
    {
        // The quarter turn about z stands the capsule upright from lying along x.
        var body = ConvexShape.Capsule(new(x, (low + high) / 2, z), Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.PI / 2), radius, high - low);
        foreach (ref readonly var obstacle in At(x, z))
            if (Covers(obstacle, x, z) && obstacle.Min.Y < high && obstacle.Max.Y > low && MeshContact.Run(obstacle.Mesh, obstacle.Frame, body, true, out _, out _))
                return false;
        return true;
    }

    /// <summary>
    /// Cells without things and points past the far sides both give an empty span, so callers need
    /// no check.
    /// </summary>
    ReadOnlySpan<Obstacle> At(float x, float z) =>
        (int)(x / Spacing) is var column && (int)(z / Spacing) is var row && column < columns && row < rows ? cells[column + row * columns] : default;

    static bool Covers(in Obstacle obstacle, float x, float z) => x >= obstacle.Min.X && x <= obstacle.Max.X && z >= obstacle.Min.Z && z <= obstacle.Max.Z;

    void Add(List<Obstacle>?[] found, in Obstacle obstacle)
    {
        // A box is listed in each cell it touches: from 3 to 9 metres these are columns 0 to 2.
        // Only so can a query do with a single cell.
        int west = Math.Max((int)(obstacle.Min.X / Spacing), 0), east = Math.Min((int)(obstacle.Max.X / Spacing), columns - 1);
        int south = Math.Max((int)(obstacle.Min.Z / Spacing), 0), north = Math.Min((int)(obstacle.Max.Z / Spacing), rows - 1);
        for (var row = south; row <= north; row++)
            for (var column = west; column <= east; column++)
                (found[column + row * columns] ??= []).Add(obstacle);
    }

    readonly ref struct Column(in Obstacle obstacle, Vector3 above, float flattest, List<float> into) : ITriangleVisitor
    {
        /// <summary>
        /// Slack in metres, scaled by the length of the edge in Beside, so that rounding opens no
        /// gap between neighbours. A point on a shared edge may therefore add the same height
        /// twice.
        /// </summary>
        const float Seam = 0.001f;

        readonly ref readonly Obstacle obstacle = ref obstacle;

        /// <summary>
        /// Does not shrink after a hit, since floors below the topmost are wanted as well.
        /// </summary>
        public float Reach => float.MaxValue;

        public void Visit(int triangle)
        {
            obstacle.Frame.Corners(obstacle.Mesh, triangle, above, out var a, out var b, out var c);
            var normal = Vector3.Cross(b - a, c - a);
            // The normal is not of length 1, hence the factor on the right. This drops steep
            // triangles and those that face down.
            if (normal.Y < flattest * normal.Length() || Beside(a, b) || Beside(b, c) || Beside(c, a))
                return;
            // Corners are relative to the start of the ray, so this is the plane's height at x = z
            // = 0: a corner at y = -2 with normal (0, 5, 0) gives -10 / 5, 2 metres below the
            // start.
            into.Add(above.Y + Vector3.Dot(a, normal) / normal.Y);
        }

        /// <summary>Whether the column passes an edge on its outer side. Neighbours share their edge, so that it slips through between none.</summary>
        static bool Beside(Vector3 p, Vector3 q) => p.Z * q.X - p.X * q.Z < -Seam * (MathF.Abs(p.X - q.X) + MathF.Abs(p.Z - q.Z));
    }
}
