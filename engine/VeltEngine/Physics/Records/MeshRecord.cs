using System.Buffers.Binary;
using System.Runtime.InteropServices;
using VeltEngine;
using VeltEngine.Physics;

namespace ZPhysx;

/// <summary>
/// A mesh as files hold it: its id, the number of vertices and the vertices; a triangle mesh goes on with the number of
/// indices and the indices, three for each triangle. How they are divided for searches may follow: a version, the number of
/// nodes and one number for each. All numbers are little-endian.
/// </summary>
public readonly ref struct MeshRecord
{
    /// <summary>From this many vertices on indices have 32 bits, stored as two 16-bit numbers each, the lower half first.</summary>
    public const int WideFrom = ushort.MaxValue;

    const int HeadSize = 2 * sizeof(int);

    public int Id { get; private init; }
    public ReadOnlySpan<Vector3> Vertices { get; private init; }

    /// <summary>Empty for a convex mesh.</summary>
    public ReadOnlySpan<ushort> Indices { get; private init; }

    /// <summary>Empty where nothing tells how the triangles are divided, or another version does.</summary>
    public ReadOnlySpan<int> Shape { get; private init; }

    /// <summary>False for bytes that end too early. Whatever else follows the record is ignored.</summary>
    public static bool TryRead(ReadOnlySpan<byte> bytes, bool isConvex, out MeshRecord record)
    {
        record = default;
        if (bytes.Length < HeadSize || !TryTake<Vector3>(bytes[sizeof(int)..], out var vertices, out var rest))
            return false;
        ReadOnlySpan<ushort> indices = default;
        ReadOnlySpan<int> shape = default;
        if (!isConvex && !TryTake(rest, out indices, out rest))
            return false;
        if (!isConvex && rest.Length > sizeof(int) && BinaryPrimitives.ReadInt32LittleEndian(rest) == TriangleTree.ShapeVersion)
            TryTake(rest[sizeof(int)..], out shape, out _);
        record = new() { Id = BinaryPrimitives.ReadInt32LittleEndian(bytes), Vertices = vertices, Indices = indices, Shape = shape };
        return true;
    }

    public static void Write(BinaryWriter writer, int id, ReadOnlySpan<Vector3> vertices)
    {
        writer.Write(id);
        writer.Write(vertices.Length);
        writer.Write(MemoryMarshal.AsBytes(vertices));
    }

    public static void Write(BinaryWriter writer, int id, ReadOnlySpan<Vector3> vertices, ReadOnlySpan<ushort> indices)
    {
        Write(writer, id, vertices);
        writer.Write(indices.Length);
        writer.Write(MemoryMarshal.AsBytes(indices));
    }

    public static void Write(BinaryWriter writer, int id, ReadOnlySpan<Vector3> vertices, ReadOnlySpan<int> indices) =>
        Write(writer, id, vertices, Pack(vertices.Length, indices));

    /// <summary>After the record of a triangle mesh.</summary>
    public static void WriteShape(BinaryWriter writer, ReadOnlySpan<int> shape)
    {
        writer.Write(TriangleTree.ShapeVersion);
        writer.Write(shape.Length);
        writer.Write(MemoryMarshal.AsBytes(shape));
    }

    /// <summary>Indices in the form that meshes of this size take.</summary>
    public static ReadOnlySpan<ushort> Pack(int vertexCount, ReadOnlySpan<int> indices)
    {
        if (vertexCount >= WideFrom)
            return MemoryMarshal.Cast<int, ushort>(indices);
        var narrow = new ushort[indices.Length];
        for (var i = 0; i < narrow.Length; i++)
            narrow[i] = (ushort)indices[i];
        return narrow;
    }

    static bool TryTake<T>(ReadOnlySpan<byte> bytes, out ReadOnlySpan<T> items, out ReadOnlySpan<byte> rest) where T : unmanaged
    {
        items = default;
        rest = default;
        if (bytes.Length < sizeof(int) || BinaryPrimitives.ReadInt32LittleEndian(bytes) is var count && count < 0)
            return false;
        var size = (long)count * Marshal.SizeOf<T>();
        if (size > bytes.Length - sizeof(int))
            return false;
        items = MemoryMarshal.Cast<byte, T>(bytes.Slice(sizeof(int), (int)size));
        rest = bytes[(sizeof(int) + (int)size)..];
        return true;
    }
}
