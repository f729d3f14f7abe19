/*
 * Checks that a triangle tree read back from a collider file answers box queries like one built
 * anew from the same mesh, and that a damaged tree is refused. The static fields make a hilly grid
 * and its file once for the class; Restore turns bytes into a tree, and Touching lists the
 * triangles a tree finds for a box.
 */
using VeltContent.Lands;
using VeltEngine.Physics;
using ZPhysx;

namespace Engine.Tests.Physics;

using Vector3 = System.Numerics.Vector3;

/// <summary>Collision files tell how their triangles are divided, so that nobody has to do it when a land is entered.</summary>
public sealed class StoredTreeTests
{
    const int Side = 40;

    static readonly VeltEngine.Vector3[] hills = [.. from z in Enumerable.Range(0, Side + 1) from x in Enumerable.Range(0, Side + 1) select new VeltEngine.Vector3(x, MathF.Sin(x * 0.7f) * MathF.Cos(z * 0.4f), z)];
    static readonly int[] triangles = [.. from z in Enumerable.Range(0, Side) from x in Enumerable.Range(0, Side) let at = z * (Side + 1) + x from corner in (int[])[at, at + Side + 1, at + 1, at + 1, at + Side + 1, at + Side + 2] select corner];
    /// <summary>
    /// Static fields are set in the order they are written, so this one has to stay below hills and
    /// triangles.
    /// </summary>
    static readonly byte[] file = ColliderMesh.Write(hills, triangles);

    [Fact]
    public void The_stored_tree_finds_what_a_new_one_finds()
    {
        var stored = Restore(file)!;
        var fresh = new TriangleTree(stored.Vertices, triangles);
        Assert.Equal((fresh.Min, fresh.Max), (stored.Min, stored.Max));
        for (var i = 0; i < Side; i++)
        {
            var (min, max) = (new Vector3(i, -0.2f, i / 2f), new Vector3(i + 1.5f, 0.3f, i / 2f + 2));
            Assert.Equal(Touching(fresh, min, max), Touching(stored, min, max));
        }
        Assert.Equal(file, ColliderMesh.Write(hills, triangles));
    }

    [Theory]
    [InlineData(0, 0)]                      // another version
    [InlineData(1, int.MaxValue)]           // more nodes than there are
    [InlineData(2, 0)]                      // the root leads to itself
    [InlineData(2, 1 << 28)]                // to nodes that do not exist
    [InlineData(2, (Side * Side * 2 << 3) | 1)] // to a triangle that does not exist
    [InlineData(2, -7)]
    public void A_stale_or_damaged_tree_is_not_read(int number, int value)
    {
        var damaged = file.ToArray();
        // The tree's numbers follow 8 bytes, 12 for each vertex, 4 more and 2 for each index: with
        // 1681 vertices and 9600 indices they start at byte 39384.
        var start = 8 + hills.Length * 12 + 4 + triangles.Length * sizeof(ushort);
        BitConverter.TryWriteBytes(damaged.AsSpan(start + number * sizeof(int)), value);
        Assert.Null(Restore(damaged));
    }

    static TriangleTree? Restore(byte[] bytes)
    {
        // This must hold for the damaged files as well: harm to the tree leaves the mesh readable,
        // and the refusal comes from TriangleTree.Restore.
        Assert.True(MeshRecord.TryRead(bytes, false, out var record));
        return TriangleTree.Restore([.. record.Vertices.ToArray().Select(v => new Vector3(v.X, v.Y, v.Z))], [.. record.Indices.ToArray().Select(i => (int)i)], record.Shape);
    }

    static string[] Touching(TriangleTree tree, Vector3 min, Vector3 max)
    {
        var found = new Found([]);
        tree.Query(min, max, ref found);
        // Triangles are compared by their corners and sorted, so two trees may number or visit
        // them in different orders and still agree.
        return [.. found.Triangles.Select(i => string.Join(' ', tree.Indices[(i * 3)..(i * 3 + 3)])).Order()];
    }

    readonly record struct Found(List<int> Triangles) : ITriangleVisitor
    {
        public float Reach => 1;
        public void Visit(int triangle) => Triangles.Add(triangle);
    }
}
