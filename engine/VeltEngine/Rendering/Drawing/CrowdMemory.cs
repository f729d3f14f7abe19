using System.Runtime.InteropServices;

namespace VeltEngine;

/// <summary>Puts what shaders read of each one in a crowd into the <see cref="VertexMemory"/>: the matrices of bones, and the values of materials.</summary>
static unsafe class CrowdMemory
{
    public const uint Binding = 7;

    static int stamp = -1, version = -1;
    static uint bones;

    /// <summary>Makes room for so many who look like the material, so that nothing moves until they are drawn.</summary>
    public static void Prepare(Material material, int count)
    {
        VertexMemory.Ensure((nint)(count * (material.Shader.NumberCount + 1) + SkinMatrices.Count * 3 + 1) * sizeof(Vector4));
        if ((stamp, version) == (VertexMemory.Stamp, SkinMatrices.Version))
            return;
        (stamp, version) = (VertexMemory.Stamp, SkinMatrices.Version);
        bones = Write(MemoryMarshal.Cast<SkinMatrix, Vector4>(SkinMatrices.All));
    }

    /// <param name="first">of the <see cref="SkinMatrices"/></param>
    public static uint BonesAt(int first) => bones + (uint)first * 3;

    public static uint ValuesOf(Material material)
    {
        // Says also whether they are others now.
        var numbers = material.Numbers;
        if (material.NumbersStamp != VertexMemory.Stamp)
            (material.NumbersPlace, material.NumbersStamp) = (Write(numbers), VertexMemory.Stamp);
        return material.NumbersPlace;
    }

    static uint Write(ReadOnlySpan<Vector4> rows)
    {
        var at = VertexMemory.Take((rows.Length + 1) * sizeof(Vector4)) + sizeof(Vector4) - 1 & -sizeof(Vector4);
        rows.CopyTo(new Span<Vector4>(VertexMemory.At(at), rows.Length));
        return (uint)(at / sizeof(Vector4));
    }
}
