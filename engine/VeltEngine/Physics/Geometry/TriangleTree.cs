using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace VeltEngine.Physics;

using Vector3 = System.Numerics.Vector3;

/// <summary>The triangles of one mesh in boxes within boxes, in the space of the mesh. Read by several threads at once.</summary>
sealed partial class TriangleTree
{
    const int Depth = 64;

    /// <summary>Two corners of a box with a number behind each, so that either can be loaded as four floats.</summary>
    [StructLayout(LayoutKind.Sequential, Size = 32)]
    struct Node
    {
        public Vector3 Min;

        /// <summary>The first of the two children, or the first triangle.</summary>
        public int First;

        public Vector3 Max;

        /// <summary>Triangles of a leaf, else 0.</summary>
        public int Count;
    }

    readonly Node[] nodes;

    /// <summary>Corners in threes, in the order of the leaves.</summary>
    public readonly int[] Indices;

    public readonly Vector3[] Vertices;

    public Vector3 Min => nodes[0].Min;
    public Vector3 Max => nodes[0].Max;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public void Corners(int triangle, out Vector3 a, out Vector3 b, out Vector3 c)
    {
        ref var first = ref Unsafe.Add(ref MemoryMarshal.GetArrayDataReference(Indices), triangle * 3);
        ref var vertices = ref MemoryMarshal.GetArrayDataReference(Vertices);
        (a, b, c) = (Unsafe.Add(ref vertices, first), Unsafe.Add(ref vertices, Unsafe.Add(ref first, 1)), Unsafe.Add(ref vertices, Unsafe.Add(ref first, 2)));
    }

    /// <summary>All triangles whose boxes are met by a box of the half size <paramref name="extent"/> on its way, the nearest ones first.</summary>
    [SkipLocalsInit]
    public void Cast<T>(Vector3 origin, Vector3 direction, Vector3 extent, ref T visitor) where T : struct, ITriangleVisitor, allows ref struct
    {
        var way = BoxWay.Of(origin, direction, extent);
        Span<int> waiting = stackalloc int[Depth];
        Span<float> entries = stackalloc float[Depth];
        ref var all = ref MemoryMarshal.GetArrayDataReference(nodes);
        var count = 0;
        var at = 0;
        if (!way.Meets(ref all.Min, ref all.Max, visitor.Reach, out _))
            return;
        while (true)
        {
            ref var node = ref Unsafe.Add(ref all, at);
            if (node.Count == 0)
            {
                ref var left = ref Unsafe.Add(ref all, node.First);
                ref var right = ref Unsafe.Add(ref left, 1);
                var reach = visitor.Reach;
                var meetsLeft = way.Meets(ref left.Min, ref left.Max, reach, out var toLeft);
                var meetsRight = way.Meets(ref right.Min, ref right.Max, reach, out var toRight);
                if (meetsLeft && meetsRight)
                {
                    var leftFirst = toLeft <= toRight;
                    waiting[count] = leftFirst ? node.First + 1 : node.First;
                    entries[count++] = leftFirst ? toRight : toLeft;
                    at = leftFirst ? node.First : node.First + 1;
                    continue;
                }
                if (meetsLeft || meetsRight)
                {
                    at = meetsLeft ? node.First : node.First + 1;
                    continue;
                }
            }
            else
                for (int i = node.First, end = i + node.Count; i < end; i++)
                    visitor.Visit(i);
            do
                if (--count < 0)
                    return;
            while (entries[count] > visitor.Reach);
            at = waiting[count];
        }
    }

    /// <summary>All triangles whose boxes touch the given one.</summary>
    [SkipLocalsInit]
    public void Query<T>(Vector3 min, Vector3 max, ref T visitor) where T : struct, ITriangleVisitor, allows ref struct
    {
        Span<int> waiting = stackalloc int[Depth];
        var count = 1;
        waiting[0] = 0;
        while (--count >= 0 && visitor.Reach >= 0)
        {
            ref var node = ref nodes[waiting[count]];
            if (Vector3.Min(node.Min, max) != node.Min || Vector3.Max(node.Max, min) != node.Max)
                continue;
            if (node.Count == 0)
            {
                waiting[count++] = node.First;
                waiting[count++] = node.First + 1;
            }
            else
                for (int i = node.First, end = i + node.Count; i < end; i++)
                    visitor.Visit(i);
        }
    }
}
