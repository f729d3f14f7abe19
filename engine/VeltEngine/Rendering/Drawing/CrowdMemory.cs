using System.Runtime.InteropServices;

namespace VeltEngine;

/// <summary>Puts what shaders read of each one in a crowd into the <see cref="VertexMemory"/>: the matrices of bones, and the values of materials.</summary>
static unsafe class CrowdMemory
{
    public static readonly int SlotSize = sizeof(CrowdSlot);
    const uint Shadowless = 1u << 31;

    static int stamp = -1, version = -1;
    static uint bones;

    /// <summary>Nothing moves until so many values and slots were written.</summary>
    public static void Begin(int values, int slots)
    {
        VertexMemory.Ensure((nint)(values + SkinMatrices.All.Length * 3 + 3) * sizeof(Vector4) + (slots + 1) * sizeof(CrowdSlot));
        if ((stamp, version) == (VertexMemory.Stamp, SkinMatrices.Version))
            return;
        (stamp, version) = (VertexMemory.Stamp, SkinMatrices.Version);
        bones = Write(MemoryMarshal.Cast<SkinMatrix, Vector4>(SkinMatrices.All));
    }

    /// <param name="place">in the memory</param>
    public static Span<CrowdSlot> Take(int count, out nint place)
    {
        place = VertexMemory.Take(count, sizeof(CrowdSlot));
        return new(VertexMemory.At(place), count);
    }

    /// <param name="first">of the <see cref="SkinMatrices"/></param>
    public static CrowdSlot SlotOf(int first, Material material, bool isShadowless) => new(bones + (uint)first * 3, ValuesOf(material) | (isShadowless ? Shadowless : 0));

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
        var at = VertexMemory.Take(rows.Length, sizeof(Vector4));
        rows.CopyTo(new Span<Vector4>(VertexMemory.At(at), rows.Length));
        return (uint)(at / sizeof(Vector4));
    }
}
