using System.Numerics;
using DAraz.Pool.Collections;

namespace Zproto;

/// <summary>
/// Where each attribute lies with the owners of one kind, which have much the same ones: all look it up in the same place, and each
/// has no more of its own than a row of attributes.
/// </summary>
public sealed class ZAttrLayout
{
    const uint Spread = 0x9E3779B1;

    // A table of keys and the places after them, at most half full: a look-up hardly ever meets another key.
    (uint Key, int Next)[] slots = new (uint, int)[64];
    readonly List<uint> keys = [];
    PlaceSet objects;

    public int Count => keys.Count;

    /// <summary>Those whose values are objects, or have some.</summary>
    public ref PlaceSet Objects => ref objects;

    public uint KeyAt(int place) => keys[place];

    /// <returns>-1 for an attribute that no owner has yet</returns>
    public int Find(uint attrIndex) => slots[SlotOf(attrIndex)].Next - 1;

    public int FindOrAdd(uint attrIndex)
    {
        if (Find(attrIndex) is >= 0 and var place)
            return place;
        keys.Add(attrIndex);
        if (2 * keys.Count > slots.Length)
        {
            slots = new (uint, int)[2 * slots.Length];
            for (var i = 0; i < keys.Count - 1; i++)
                slots[SlotOf(keys[i])] = (keys[i], i + 1);
        }
        slots[SlotOf(attrIndex)] = (attrIndex, keys.Count);
        return keys.Count - 1;
    }

    /// <summary>That of the key, or the free one where it belongs.</summary>
    int SlotOf(uint attrIndex)
    {
        var slots = this.slots;
        var slot = (int)(attrIndex * Spread >> BitOperations.LeadingZeroCount((uint)slots.Length - 1));
        while (slots[slot].Next != 0 && slots[slot].Key != attrIndex)
            slot = slot + 1 & slots.Length - 1;
        return slot;
    }
}
