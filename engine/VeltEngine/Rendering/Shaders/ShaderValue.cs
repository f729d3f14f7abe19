namespace VeltEngine;

/// <summary>
/// One value that shaders can read. Single numbers, vectors and colours share the four floats; a texture, a buffer, or the
/// floats of matrices and arrays stand in <see cref="Content"/>.
/// </summary>
internal struct ShaderValue
{
    /// <summary>For a texture: level, slice and <see cref="TexturePart"/> that calculations use.</summary>
    public Vector4 Vector;
    public object? Content;
    /// <summary>Floats in use, where Content is an array.</summary>
    public int Length;
    /// <summary>Different for every write anywhere, so that a program knows what it has uploaded.</summary>
    public ulong Stamp;

    static ulong lastStamp;
    public static ulong NextStamp() => ++lastStamp;
}
