/*
 * Keeps a mesh's geometry in memory as float streams, one for each vertex attribute, and an index
 * list for each sub-mesh. Stream setters pass through Write and Begin, which check the length,
 * copy the floats and set isStale; the next read of VertexArray then sends everything to the
 * device. SetVertices comes first, since it fixes the VertexCount that other streams and indices
 * are checked against. Once Readable is false, writing and reading positions throw.
 */
using System.Runtime.InteropServices;

namespace VeltEngine;

/// <summary>Vertex streams and the index lists of sub-meshes. What is written here reaches the device before the next draw.</summary>
public sealed partial class Mesh : VeltObject
{
    sealed class SubMesh
    {
        /// <summary>
        /// Only the first Count entries are in use. The array may be longer, as Clear resets the
        /// count and keeps the array.
        /// </summary>
        public int[] Indices = [];
        public int Count;
        public Topology Topology;
    }

    /// <summary>One attribute of all vertices, as plain floats.</summary>
    sealed class Stream(int width)
    {
        public float[] Floats = [];
        public int Width = width, Count;
    }

    /// <summary>
    /// The index is the attribute's number, the same one the device's vertex array uses. Null means
    /// never written, and a Count of 0 also means the mesh has no such attribute.
    /// </summary>
    readonly Stream?[] streams = new Stream?[8];

    /// <summary>Where each of them begins in the device's buffer, also after the copy is gone; width 0 for none.</summary>
    readonly (int Width, nint Offset)[] sent = new (int, nint)[8];
    /// <summary>
    /// One sub-mesh exists from the start, so SetIndices can fill number 0 without setting
    /// SubMeshCount.
    /// </summary>
    readonly List<SubMesh> subMeshes = [new()];
    Bounds bounds;

    public int VertexCount { get; private set; }
    public bool Readable { get; private set; } = true;
    public Matrix4x4[] BindPoses { get; set; } = [];
    public Bounds Bounds { get => bounds; set => bounds = value; }
    internal MeshCell[] Cells { get; set; } = [];

    public int SubMeshCount
    {
        get => subMeshes.Count;
        set
        {
            while (subMeshes.Count < value)
                subMeshes.Add(new SubMesh());
            // Sub-meshes go from the end, so those that stay keep their numbers and indices.
            while (subMeshes.Count > value)
            {
                GiveBack(ref subMeshes[^1].Indices);
                subMeshes.RemoveAt(subMeshes.Count - 1);
            }
            isStale = true;
        }
    }

    public void SetVertices(ReadOnlySpan<Vector3> v)
    {
        // This must precede Write, which compares the stream's length with it.
        VertexCount = v.Length;
        Write(VertexAttribute.Position, 3, MemoryMarshal.Cast<Vector3, float>(v));
    }

    public void SetNormals(ReadOnlySpan<Vector3> v) => Write(VertexAttribute.Normal, 3, MemoryMarshal.Cast<Vector3, float>(v));
    public void SetTangents(ReadOnlySpan<Vector4> v) => Write(VertexAttribute.Tangent, 4, MemoryMarshal.Cast<Vector4, float>(v));
    public void SetColors(ReadOnlySpan<Color> v) => Write(VertexAttribute.Color, 4, MemoryMarshal.Cast<Color, float>(v));

    /// <summary>Channels 0 to 3, of vectors with 2, 3 or 4 floats.</summary>
    public void SetUVs<T>(int channel, ReadOnlySpan<T> uv) where T : unmanaged
    {
        // As uint, -1 becomes 4294967295, so one comparison rejects negative channels too.
        ArgumentOutOfRangeException.ThrowIfGreaterThan((uint)channel, 3u);
        // The width follows from T: a vector of 8 bytes gives 8 / 4 = 2 floats a vertex.
        Write(VertexAttribute.Uv0 + (uint)channel, Marshal.SizeOf<T>() / sizeof(float), MemoryMarshal.Cast<T, float>(uv));
    }

    public void GetVertices(List<Vector3> into)
    {
        into.Clear();
        into.AddRange(Positions);
    }

    /// <summary>Indices are ushort or int.</summary>
    public void SetIndices<T>(ReadOnlySpan<T> indices, Topology t, int subMesh, bool updateBounds = true) where T : unmanaged
    {
        CheckReadable();
        var sub = subMeshes[subMesh];
        Reserve(ref sub.Indices, indices.Length);
        if (typeof(T) == typeof(ushort))
        {
            var small = MemoryMarshal.Cast<T, ushort>(indices);
            for (var i = 0; i < small.Length; i++)
                sub.Indices[i] = small[i];
        }
        else if (typeof(T) == typeof(int))
            MemoryMarshal.Cast<T, int>(indices).CopyTo(sub.Indices);
        else
            throw new ArgumentException($"Indices are ushort or int, not {typeof(T).Name}.");
        // Checked here against the present VertexCount, so vertices must be set before indices.
        // The cast to uint catches negative ones as well.
        foreach (var index in sub.Indices.AsSpan(0, indices.Length))
            if ((uint)index >= (uint)VertexCount)
                throw new ArgumentOutOfRangeException(nameof(indices), index, $"{Name} has {VertexCount} vertices.");
        (sub.Count, sub.Topology, isStale) = (indices.Length, t, true);
        // A caller that fills several sub-meshes can pass false and recalculate once at the end,
        // as CopyPose does.
        if (updateBounds)
            RecalculateBounds();
    }

    public uint IndexCount(int sub) => (uint)subMeshes[sub].Count;

    public uint IndexStart(int sub)
    {
        // Send writes the lists one after another, so a start is the sum of the counts before it:
        // with 6, 3 and 12 indices, sub-mesh 2 starts at 9.
        var start = 0;
        for (var i = 0; i < sub; i++)
            start += subMeshes[i].Count;
        return (uint)start;
    }

    /// <summary>Indices count from the mesh's first vertex.</summary>
    public uint BaseVertex(int sub) => 0;

    public void Clear()
    {
        CheckReadable();
        foreach (var stream in streams)
            if (stream != null)
                stream.Count = 0;
        foreach (var sub in subMeshes)
            sub.Count = 0;
        // The setter also sets isStale, even if the count was 1 already, so the emptied mesh
        // reaches the device.
        SubMeshCount = 1;
        VertexCount = 0;
        bounds = default;
    }

    public void RecalculateBounds()
    {
        var positions = Positions;
        if (positions.Length == 0)
        {
            bounds = default;
            return;
        }
        // Starting from a real position rather than zero keeps the origin out of the box. Corners
        // (0, 0, 0) and (2, 4, 0) give centre (1, 2, 0) and size (2, 4, 0).
        Vector3 min = positions[0], max = min;
        foreach (var p in positions)
            (min, max) = (Vector3.Min(min, p), Vector3.Max(max, p));
        bounds = new Bounds((min + max) * 0.5f, max - min);
    }

    internal Topology TopologyOf(int sub) => subMeshes[sub].Topology;

    /// <summary>One stream's floats, empty where the mesh has none.</summary>
    internal ReadOnlySpan<float> StreamOf(uint attribute, out int width)
    {
        var stream = streams[attribute];
        width = stream?.Width ?? 0;
        return stream == null ? default : stream.Floats.AsSpan(0, stream.Count * stream.Width);
    }

    internal ReadOnlySpan<int> IndicesOf(int sub) => subMeshes[sub].Indices.AsSpan(0, subMeshes[sub].Count);

    ReadOnlySpan<Vector3> Positions
    {
        get
        {
            CheckReadable();
            return MemoryMarshal.Cast<float, Vector3>(StreamOf(VertexAttribute.Position, out _));
        }
    }

    void Write(uint attribute, int width, ReadOnlySpan<float> floats)
    {
        // 12 floats of width 3 make 4 vertices. An empty stream passes whatever the VertexCount
        // and takes the attribute away.
        var count = floats.Length / width;
        if (count != VertexCount && count != 0)
            throw new ArgumentException($"{Name} has {VertexCount} vertices, but the stream {count}.");
        floats.CopyTo(Begin(attribute, width, count));
    }

    /// <summary>Makes room for a stream, which the caller fills.</summary>
    Span<float> Begin(uint attribute, int width, int count)
    {
        CheckReadable();
        var stream = streams[attribute] ??= new Stream(width);
        // The stream object is reused and its width may change, for instance when UVs go from 2 to
        // 4 floats.
        Reserve(ref stream.Floats, count * width);
        (stream.Width, stream.Count, isStale) = (width, count, true);
        return stream.Floats.AsSpan(0, count * width);
    }

    void CheckReadable()
    {
        if (!Readable)
            throw new InvalidOperationException($"{Name} keeps no copy in memory.");
    }
}
