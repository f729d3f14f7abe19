/*
 * Writes and reads vectors, rotations, bounds and matrices as bare sequences of numbers, without a
 * tag or a length. Each reader therefore has to take the parts in the order in which its writer
 * put them, and callers must know which type comes next. Larger values are built from the vector
 * methods, so a change to one of those changes their layout too.
 */
using VeltEngine;

namespace Orvex.Extension;

/// <summary>The engine's values as data files hold them.</summary>
public static class StreamExtension
{
    public static void Write(this BinaryWriter writer, Vector2 v)
    {
        writer.Write(v.X);
        writer.Write(v.Y);
    }

    public static void Write(this BinaryWriter writer, Vector3 v)
    {
        writer.Write(v.X);
        writer.Write(v.Y);
        writer.Write(v.Z);
    }

    public static void Write(this BinaryWriter writer, Vector4 v)
    {
        writer.Write(v.X);
        writer.Write(v.Y);
        writer.Write(v.Z);
        writer.Write(v.W);
    }

    /// <summary>
    /// Goes through the Vector4 overload, so a rotation takes 16 bytes in the order X, Y, Z, W.
    /// </summary>
    public static void Write(this BinaryWriter writer, Quaternion q) => writer.Write(new Vector4(q.X, q.Y, q.Z, q.W));

    public static void Write(this BinaryWriter writer, Bounds bounds)
    {
        writer.Write(bounds.Center);
        writer.Write(bounds.Size);
    }

    /// <summary>
    /// Column by column, 4 * 4 floats or 64 bytes; going by rows would transpose what ReadMatrix4X4
    /// gets.
    /// </summary>
    public static void Write(this BinaryWriter writer, in Matrix4x4 matrix)
    {
        for (var column = 0; column < 4; column++)
            writer.Write(matrix.GetColumn(column));
    }

    // Writer and reader have operations of these names, so both are called as static ones.
    public static void Write(this BinaryWriter bw, Half f) => bw.Write(f);
    public static Half Read(this BinaryReader br) => br.ReadHalf();

    /// <summary>
    /// Arguments are evaluated from left to right, which is what makes X the first number read; the
    /// readers below rely on it too.
    /// </summary>
    public static Vector2 ReadVector2(this BinaryReader reader) => new(reader.ReadSingle(), reader.ReadSingle());
    public static Vector3 ReadVector3(this BinaryReader reader) => new(reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle());
    public static Vector4 ReadVector4(this BinaryReader reader) => new(reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle());
    public static Quaternion ReadQuaternion(this BinaryReader reader) => new(reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle());
    /// <summary>
    /// Center first, then the full size, as Write stores them: 24 bytes.
    /// </summary>
    public static Bounds ReadBounds(this BinaryReader reader) => new(reader.ReadVector3(), reader.ReadVector3());

    public static Matrix4x4 ReadMatrix4X4(this BinaryReader reader)
    {
        var matrix = new Matrix4x4();
        for (var column = 0; column < 4; column++)
            matrix.SetColumn(column, reader.ReadVector4());
        return matrix;
    }
}
