using System.Runtime.InteropServices;

namespace Orvex.Hud;

/// <summary>All elements of one class. Classes are drawn one over the other.</summary>
sealed class HudMesh(EHudClass hudClass, HudSlots slots)
{
    const uint SameForAll = 2;
    const int SlotShift = 8;

    readonly List<HudTextBase> elements = [];

    public EHudClass HudClass => hudClass;
    public ReadOnlySpan<HudTextBase> Elements => CollectionsMarshal.AsSpan(elements);

    /// <summary>Numbers and tips don't follow the size that the settings give the rest.</summary>
    uint SizeBit => hudClass is EHudClass.ENumber or EHudClass.EBuffTips ? SameForAll : 0;

    public void Add(HudTextBase element)
    {
        element.MeshIndex = elements.Count;
        element.Slot = slots.Rent();
        elements.Add(element);
    }

    public void Remove(HudTextBase element)
    {
        var last = elements[^1];
        elements[element.MeshIndex] = last;
        last.MeshIndex = element.MeshIndex;
        elements.RemoveAt(elements.Count - 1);
        slots.Return(element.Slot);
    }

    public uint SourceOf(HudTextBase element, uint atlas) => (uint)element.Slot << SlotShift | SizeBit | atlas;
}
