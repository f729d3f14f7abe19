using System.Runtime.InteropServices;

namespace VeltEngine.Entities;

/// <summary>Up to 128 entities of one make-up: one column for each component type, and a bit for each that can be switched off.</summary>
sealed unsafe class EntityChunk
{
    public const int Capacity = 128;
    const int Line = 64;

    readonly byte* memory;

    public EntityChunk(Archetype archetype, ReadOnlySpan<int> shared)
    {
        (Archetype, Shared) = (archetype, shared.ToArray());
        memory = (byte*)NativeMemory.AlignedAlloc((nuint)archetype.Bytes, Line);
    }

    public Archetype Archetype { get; }

    /// <summary>Numbers of the shared values, in the order of the types that have such.</summary>
    public int[] Shared { get; }
    public int Count { get; set; }

    public Entity* Entities => (Entity*)memory;
    public byte* Column(int place) => memory + Archetype.Offsets[place];
    public ulong* Bits(int place) => (ulong*)(memory + Archetype.BitOffsets[place]);

    public bool IsOn(int place, int slot) => (Bits(place)[slot >> 6] >> slot & 1) != 0;

    public void Switch(int place, int slot, bool on)
    {
        ref var word = ref Bits(place)[slot >> 6];
        word = on ? word | 1ul << slot : word & ~(1ul << slot);
    }

    public void Free() => NativeMemory.AlignedFree(memory);
}
