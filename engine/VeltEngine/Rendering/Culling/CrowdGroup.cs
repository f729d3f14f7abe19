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

    CrowdSlot[] slots = [];
    (int Memory, int Bones) slotsFor = (-1, -1);

    /// <summary>Those that one view of the frame has found serve the others. The rest are unset.</summary>
    public Span<CrowdSlot> Slots
    {
        get
        {
            var now = (VertexMemory.Stamp, SkinMatrices.Version);
            if (slotsFor == now)
                return slots;
            slotsFor = now;
            if (slots.Length < Members.Count)
                slots = new CrowdSlot[Math.Max(Members.Count, slots.Length * 2)];
            else
                slots.AsSpan(0, Members.Count).Clear();
            return slots;
        }
    }

    public void Clear()
    {
        Members.Clear();
        slotsFor = (-1, -1);
    }

    /// <summary>One of theirs.</summary>
    public Material Material => Members[0].Material;
}
