/*
 * Sorts the members of a crowd that the view holds into depth bands, nearest first, and later
 * tells where their slots lie in VertexMemory. Add appends member numbers to one list, and each
 * CrowdDraw is a range of that list. SlotsOf writes the slots of all ranges on its first use, and
 * again only when the memory's stamp or the version of the skin matrices has changed.
 */
using System.Runtime.InteropServices;

namespace VeltEngine;

public sealed partial class CullingResults
{
    static int[] found = new int[256];

    /// <summary>By their numbers in their groups.</summary>
    readonly List<int> members = [];
    (int Memory, int Bones) writtenFor = (-1, -1);
    nint slots;

    internal List<CrowdDraw> Crowds { get; } = [];

    /// <summary>Takes whom the view holds.</summary>
    /// <param name="bands">the <see cref="DepthBand"/> of each box; <see cref="DepthBand.Count"/> for those outside</param>
    internal void Add(CrowdGroup group, ReadOnlySpan<byte> bands)
    {
        var all = group.Members;
        if (found.Length < all.Length)
            found = new int[all.Length * 2];
        // One count more than there are bands: the last is for members outside the view.
        Span<int> counts = stackalloc int[DepthBand.Count + 1];
        counts.Clear();
        var count = 0;
        for (var i = 0; i < all.Length; i++)
        {
            var band = bands[all[i].Box];
            // Written for outsiders too, but then count stays and the next member overwrites it.
            // So the loop needs no branch.
            found[count] = i;
            count += band < DepthBand.Count ? 1 : 0;
            counts[band]++;
        }
        if (count == 0)
            return;
        var first = members.Count;
        CollectionsMarshal.SetCount(members, first + count);
        Span<int> next = stackalloc int[DepthBand.Count];
        // Turns counts into starts: with first at 10 and counts of 3, 0 and 2, the bands begin at
        // 10, 13 and 13.
        for (int band = 0, at = first; band < next.Length; at += counts[band++])
            next[band] = at;
        // Taken after SetCount, which may move the list's array.
        var into = CollectionsMarshal.AsSpan(members);
        for (var i = 0; i < count; i++)
            into[next[bands[all[found[i]].Box]]++] = found[i];
        // What is seen through is drawn one by one, from the back.
        var most = group.Material.RenderQueue > RenderQueueRange.Opaque.To ? 1 : int.MaxValue;
        // By now next[band] stands at the band's end, so taking its count away gives its start
        // again.
        for (var band = 0; band < next.Length; band++)
            for (int at = next[band] - counts[band], size; at < next[band]; at += size)
            {
                size = Math.Min(next[band] - at, most);
                Crowds.Add(new(group, at, size, all[into[at]].Center));
            }
    }

    /// <summary>Grows the box by all of them.</summary>
    internal void Encapsulate(ref Bounds box)
    {
        foreach (ref readonly var draw in CollectionsMarshal.AsSpan(Crowds))
            for (var i = draw.First; i < draw.First + draw.Count; i++)
                box.Encapsulate(draw.Group.Members[members[i]].Center);
    }

    /// <summary>Where those of a draw lie in the <see cref="VertexMemory"/>. Nothing moves there until they are drawn.</summary>
    /// <param name="instead">takes the place of their materials</param>
    internal nint SlotsOf(in CrowdDraw draw, Material? instead)
    {
        if (instead is not null)
        {
            // These slots hold the numbers of another material, so they are written anew at each
            // call and never kept in slots.
            CrowdMemory.Begin(instead.Shader.NumberCount, draw.Count);
            var into = CrowdMemory.Take(draw.Count, out var place);
            Write(draw, into, instead);
            return place;
        }
        if (writtenFor != (VertexMemory.Stamp, SkinMatrices.Version))
        {
            var rows = 0;
            foreach (ref readonly var each in CollectionsMarshal.AsSpan(Crowds))
                rows += each.Count * (each.Group.Material.Shader.NumberCount + 1);
            // Room is asked for all crowds at once, before any slot is written.
            CrowdMemory.Begin(rows, members.Count);
            writtenFor = (VertexMemory.Stamp, SkinMatrices.Version);
            var all = CrowdMemory.Take(members.Count, out slots);
            foreach (ref readonly var each in CollectionsMarshal.AsSpan(Crowds))
                Write(each, all[each.First..], null);
        }
        // Slots lie in the order of members, so the number of a draw's first member gives its
        // place.
        return slots + draw.First * CrowdMemory.SlotSize;
    }

    void Write(in CrowdDraw draw, Span<CrowdSlot> into, Material? instead)
    {
        var own = CollectionsMarshal.AsSpan(members).Slice(draw.First, draw.Count);
        if (instead is null)
        {
            draw.Group.WriteSlots(own, into);
            return;
        }
        for (var i = 0; i < own.Length; i++)
            into[i] = CrowdMemory.SlotOf(draw.Group.Members[own[i]].Bones, instead, !draw.Group.Filter.ReceiveShadows);
    }

    void ClearCrowds()
    {
        Crowds.Clear();
        members.Clear();
        // Matches no real pair, so the next view writes its own slots.
        writtenFor = (-1, -1);
    }
}
