using System.Runtime.InteropServices;

namespace VeltEngine;

/// <summary>Puts what shaders read of each one in a crowd into the <see cref="VertexMemory"/>: the matrices of bones, and the values of materials.</summary>
static unsafe class CrowdMemory
{
    public const uint Binding = 7;
    const uint Shadowless = 1u << 31;

    static int stamp = -1, version = -1;
    static uint bones;

    /// <summary>Room for so many who look like the material, side by side. Nothing moves until they are drawn.</summary>
    /// <param name="place">in the memory</param>
    public static Span<CrowdSlot> Begin(Material material, int count, out nint place)
    {
        VertexMemory.Ensure((nint)(count * (material.Shader.NumberCount + 1) + SkinMatrices.Count * 3 + 1) * sizeof(Vector4) + (count + 1) * sizeof(CrowdSlot));
        if ((stamp, version) != (VertexMemory.Stamp, SkinMatrices.Version))
        {
            (stamp, version) = (VertexMemory.Stamp, SkinMatrices.Version);
            bones = Write(MemoryMarshal.Cast<SkinMatrix, Vector4>(SkinMatrices.All));
        }
        place = Take(count, sizeof(CrowdSlot));
        return new(VertexMemory.At(place), count);
    }

    public static CrowdSlot SlotOf(in MeshInstance instance, Material material) => new(bones + (uint)instance.Bones * 3,
        ValuesOf(material) | ((instance.RenderingLayers & Renderer.ShadowlessLayer) != 0 ? Shadowless : 0));

    static uint ValuesOf(Material material)
    {
        // Says also whether they are others now.
        var numbers = material.Numbers;
        if (material.NumbersStamp != VertexMemory.Stamp)
            (material.NumbersPlace, material.NumbersStamp) = (Write(numbers), VertexMemory.Stamp);
        return material.NumbersPlace;
    }

    static uint Write(ReadOnlySpan<Vector4> rows)
    {
        var at = Take(rows.Length, sizeof(Vector4));
        rows.CopyTo(new Span<Vector4>(VertexMemory.At(at), rows.Length));
        return (uint)(at / sizeof(Vector4));
    }

    static nint Take(int count, int size) => VertexMemory.Take((count + 1) * size) + size - 1 & -size;
}
