namespace VeltEngine.Physics;

using Vector3 = System.Numerics.Vector3;

// The tree as files keep it: only how it branches, since the boxes follow from the triangles.
partial class TriangleTree
{
    /// <summary>Changes with what the numbers of a shape mean.</summary>
    public const int ShapeVersion = 0x31455254;

    const int CountBits = 3, CountMask = (1 << CountBits) - 1;

    TriangleTree(Vector3[] vertices, int[] indices, Node[] nodes) => (Vertices, Indices, this.nodes) = (vertices, indices, nodes);

    /// <summary>A number for each node; it fits the triangles in the order of <see cref="Indices"/>.</summary>
    public int[] Shape => Array.ConvertAll(nodes, node => node.First << CountBits | node.Count);

    /// <summary>Takes both arrays over. Null for a shape that does not fit them.</summary>
    public static TriangleTree? Restore(Vector3[] vertices, int[] indices, ReadOnlySpan<int> shape)
    {
        var nodes = new Node[shape.Length];
        var depths = new byte[shape.Length];
        for (var i = 0; i < nodes.Length; i++)
        {
            var (first, count) = (shape[i] >> CountBits, shape[i] & CountMask);
            (nodes[i].First, nodes[i].Count) = (first, count);
            if (count > 0 ? first < 0 || first + count > indices.Length / 3 : first <= i || first + 1 >= nodes.Length || depths[i] >= Depth - 1)
                return null;
            if (count == 0)
                depths[first] = depths[first + 1] = (byte)(depths[i] + 1);
        }
        var tree = new TriangleTree(vertices, indices, nodes);
        // Children come after their parents.
        for (var i = nodes.Length - 1; i >= 0; i--)
            tree.Fit(ref nodes[i]);
        return nodes.Length > 0 ? tree : null;
    }

    void Fit(ref Node node)
    {
        if (node.Count == 0)
        {
            ref readonly var left = ref nodes[node.First];
            ref readonly var right = ref nodes[node.First + 1];
            (node.Min, node.Max) = (Vector3.Min(left.Min, right.Min), Vector3.Max(left.Max, right.Max));
            return;
        }
        (node.Min, node.Max) = (new(float.PositiveInfinity), new(float.NegativeInfinity));
        foreach (var corner in Indices.AsSpan(node.First * 3, node.Count * 3))
            (node.Min, node.Max) = (Vector3.Min(node.Min, Vertices[corner]), Vector3.Max(node.Max, Vertices[corner]));
    }
}
