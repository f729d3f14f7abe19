using VeltEngine.Entities;

namespace VeltEngine;

/// <summary>Those who are drawn alike but for their bones and the plain numbers of their materials.</summary>
sealed class CrowdGroup
{
    ArraySegment<CrowdMember> members;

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
    public void Place(CrowdMember[] all, int first)
    {
        members = new(all, first, Count);
        Count = 0;
    }

    public void Add(in CrowdMember member) => members[Count++] = member;

    public void End()
    {
        Mesh = null!;
        members = default;
    }
}
