using VeltEngine.Entities;

namespace VeltEngine;

/// <summary>Those who are drawn alike but for their bones and the plain numbers of their materials.</summary>
sealed class CrowdGroup(Mesh mesh, int part, RenderFilter filter, bool isMirrored)
{
    public readonly Mesh Mesh = mesh;
    public readonly int Part = part;
    public readonly RenderFilter Filter = filter;
    public readonly uint RenderingLayers = filter.Motion == MotionVectorMode.None ? filter.RenderingLayerMask & ~Renderer.MotionVectorLayer : filter.RenderingLayerMask;
    public readonly bool IsMirrored = isMirrored;
    public readonly List<CrowdMember> Members = [];

    /// <summary>One of theirs.</summary>
    public Material Material => Members[0].Material;
}
