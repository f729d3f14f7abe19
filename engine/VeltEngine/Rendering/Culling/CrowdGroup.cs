using VeltEngine.Entities;

namespace VeltEngine;

/// <summary>Those who are drawn alike but for their bones and the plain numbers of their materials.</summary>
sealed class CrowdGroup
{
    ArraySegment<CrowdMember> members;
    ArraySegment<CrowdSlot> slots;
    int stamp;

    public Mesh Mesh { get; private set; } = null!;
    public int Part { get; private set; }
    public RenderFilter Filter { get; private set; }
    public uint RenderingLayers { get; private set; }
    public bool IsMirrored { get; private set; }

    /// <summary>Grows while they are looked for; only then they have their places.</summary>
    public int Count { get; set; }

    public ReadOnlySpan<CrowdMember> Members => members;

    /// <summary>One of theirs.</summary>
    public Material Material => Members[0].Material;

    public void Begin(Mesh mesh, int part, RenderFilter filter, bool isMirrored)
    {
        (Mesh, Part, Filter, IsMirrored) = (mesh, part, filter, isMirrored);
        RenderingLayers = filter.Motion == MotionVectorMode.None ? filter.RenderingLayerMask & ~Renderer.MotionVectorLayer : filter.RenderingLayerMask;
    }

    /// <summary>Gives its members room from <paramref name="first"/> on.</summary>
    public void Place(CrowdMember[] all, CrowdSlot[] allSlots, int first)
    {
        (members, slots, stamp) = (new(all, first, Count), new(allSlots, first, Count), -1);
        Count = 0;
    }

    /// <summary>Copies where shaders find some of the members. All views of a frame share it.</summary>
    public void WriteSlots(ReadOnlySpan<int> some, Span<CrowdSlot> into)
    {
        var known = slots.AsSpan();
        if (stamp != VertexMemory.Stamp)
        {
            known.Clear();
            stamp = VertexMemory.Stamp;
        }
        for (var i = 0; i < some.Length; i++)
        {
            ref var slot = ref known[some[i]];
            if (slot == default)
                slot = CrowdMemory.SlotOf(members[some[i]].Bones, members[some[i]].Material, !Filter.ReceiveShadows);
            into[i] = slot;
        }
    }

    public void Add(in CrowdMember member) => members[Count++] = member;

    public void End()
    {
        Mesh = null!;
        (members, slots) = (default, default);
    }
}
