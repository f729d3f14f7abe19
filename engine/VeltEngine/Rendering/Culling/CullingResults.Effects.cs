/*
 * Gathers the effects a camera sees and writes their corners into VertexMemory. CollectEffects
 * filters by layer, quads, frustum and distance, then sorts by queue and from the back.
 * WriteEffects goes through them in that order, so neighbours in the list are neighbours in
 * memory, which lets DrawQueue draw them together.
 */
using System.Runtime.InteropServices;

namespace VeltEngine;

public sealed partial class CullingResults
{
    /// <summary>As transparent things are drawn: neighbours there have neighbouring corners.</summary>
    static readonly Comparison<SeenEffect> backToFront = (a, b) => a.Queue != b.Queue ? a.Queue.CompareTo(b.Queue) : b.Depth.CompareTo(a.Depth);

    int effectStamp = -1;

    internal List<SeenEffect> Effects { get; } = [];

    /// <summary>Where this camera's corners begin.</summary>
    internal nint EffectMemory { get; private set; }

    void CollectEffects(in Frustum frustum)
    {
        effectStamp = -1;
        foreach (var effect in EffectRenderer.Shown)
        {
            var layer = effect.Scenode.Layer;
            if ((view.CullingMask & (1 << layer)) == 0 || effect.QuadCount == 0)
                continue;
            var bounds = effect.Bounds;
            if (!frustum.Touches(bounds) || IsTooFar(view.Camera, layer, bounds.Center))
                continue;
            effect.MarkSeen();
            // Without a material it sorts as queue 0; DrawQueue leaves it out.
            Effects.Add(new SeenEffect(effect, effect.SharedMaterial?.RenderQueue ?? 0, view.Camera.DepthOf(bounds.Center)));
        }
        Effects.Sort(backToFront);
    }

    /// <summary>Once for all draws of this view.</summary>
    internal unsafe void WriteEffects()
    {
        // The corners hold as long as the stamp stays the same; CollectEffects resets it for a new
        // list.
        if (effectStamp == VertexMemory.Stamp)
            return;
        var all = CollectionsMarshal.AsSpan(Effects);
        var room = 0;
        // An effect may be gone since it was collected: it gets no room, and its First equals its
        // End.
        foreach (ref readonly var effect in all)
            room += effect.Renderer ? effect.Renderer.QuadCount : 0;
        EffectMemory = VertexMemory.Take(room * 4, sizeof(EffectVertex));
        effectStamp = VertexMemory.Stamp;
        var corners = new Span<EffectVertex>(VertexMemory.At(EffectMemory), room * 4);
        var eye = new EffectView(view.Camera);
        var quads = 0;
        foreach (ref var effect in all)
        {
            // First and End count quads, not corners: 3 quads after 5 others give 5 and 8, in
            // corners 20 to 31.
            effect.First = quads;
            if (effect.Renderer)
                quads += effect.Renderer.Write(eye, corners[(quads * 4)..]);
            effect.End = quads;
        }
    }
}
