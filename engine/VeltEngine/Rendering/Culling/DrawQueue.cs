/*
 * Turns what a view holds into sorted draws and issues them. Fill makes a DrawItem with a 64-bit
 * key for each pass of whatever gets through the filters, then sorts the keys; order[i] gives the
 * number of the item to draw as the i-th. Draw walks through them and merges neighbours, while
 * Describe only lists them. The lists, hasEffects and depth are static, so one run must end with
 * Clear before the next begins.
 */
using System.Runtime.InteropServices;

namespace VeltEngine;

/// <summary>Filters and sorts what a camera sees, and draws it. What differs in its place only is drawn in one go.</summary>
static class DrawQueue
{
    /// <summary>Canvases have this place whatever their materials say.</summary>
    const int CanvasQueue = 3000;

    /// <summary>
    /// In the order they were added. They are never moved: only order is sorted, and it points
    /// here.
    /// </summary>
    static readonly List<DrawItem> items = [];
    static readonly KeyOrder order = new();
    static bool hasEffects;

    /// <summary>Distances along the view, as a row of the camera's matrix.</summary>
    static Vector4 depth;

    /// <param name="kept">What the target's depth shows. It is cleared before it is drawn anew.</param>
    public static void Draw(CullingResults seen, in DrawingSettings d, in FilteringSettings f, KeptDraws? kept = null)
    {
        if (!GraphicsDevice.HasGl)
            return;
        Fill(seen, d, f);
        // Comes before the walk, as DrawEffects reads First, End and EffectMemory.
        if (hasEffects)
            seen.WriteEffects();
        var all = CollectionsMarshal.AsSpan(items);
        var instances = CollectionsMarshal.AsSpan(seen.Instances);
        if (kept is not null)
        {
            // On true nothing is drawn, but the lists still have to be emptied, or the next run
            // would add to them.
            if (kept.Replace(all, instances))
            {
                Clear();
                return;
            }
            RenderTargets.Clear(ClearFlag.Depth, default, 1, 0);
        }
        for (var at = 0; at < all.Length;)
        {
            // References into items: nothing may be added to the list during the walk.
            ref readonly var item = ref all[order[at]];
            var next = at + 1;
            if (!ProgramTurns.Lets(item))
            {
                at = next;
                continue;
            }
            // Canvases and effects both come without a mesh, so canvases have to be asked for
            // first.
            if (item.Canvas is { } canvas)
                canvas.Batches.Draw(canvas.Root.Transform.LocalToWorld);
            else if (item.Mesh is null)
                next = DrawEffects(seen, all, at);
            else if (item.IsCrowd)
                DrawCrowd(seen, item);
            else
            {
                // Each follower is compared with the first of the run, and the run ends at the
                // first that differs. Sorting by kind is what makes such runs long.
                if (d.Instancing)
                    while (next < all.Length && next - at < ObjectRecords.MostAtOnce && item.Merges(all[order[next]]))
                        next++;
                // A single instance of a source has no renderer, so it goes through DrawTogether
                // as a run of one.
                if (next - at == 1 && item.Renderer is { } renderer)
                    Drawing.DrawRenderer(renderer, item.Material!, item.Part, item.Pass);
                else
                    DrawTogether(all, at, next, instances);
            }
            at = next;
        }
        Clear();
    }

    /// <summary>One line for each draw, in order.</summary>
    public static string Describe(CullingResults seen, in DrawingSettings d, in FilteringSettings f)
    {
        // Fills the same lists as Draw, so it shows the same order, but without merging.
        Fill(seen, d, f);
        var lines = new List<string>();
        for (var i = 0; i < items.Count; i++)
            lines.Add(items[order[i]] is { Canvas: { } canvas } ? $"canvas {canvas.Name}"
                : items[order[i]] is var item ? $"{item.Renderer?.Name ?? item.Mesh!.Name}[{item.Part}] {item.Material!.Shader.Passes[item.Pass].Name}" : "");
        Clear();
        return string.Join("\n", lines);
    }

    static void DrawTogether(ReadOnlySpan<DrawItem> all, int from, int to, ReadOnlySpan<MeshInstance> instances)
    {
        // One record for each item of the run; first tells the draw where they begin.
        var records = ObjectRecords.Reserve(to - from, out var first);
        for (var i = from; i < to; i++)
        {
            ref readonly var item = ref all[order[i]];
            if (item.Renderer is { } renderer)
                records[i - from].Set(renderer, renderer.WorldMatrix);
            else
                records[i - from].Set(instances[item.Place].World, instances[item.Place].RenderingLayers);
        }
        // Merges has made sure that mesh, part, look, pass and mirroring are the same, so the
        // first speaks for all.
        ref readonly var model = ref all[order[from]];
        // Flips the winding only for mirrored things. The same line after the draw flips it back,
        // whatever it was before.
        Drawing.InvertCulling ^= model.IsMirrored;
        Drawing.DrawInstances(model.Mesh!, model.Part, model.Material!, model.Pass, first, to - from);
        Drawing.InvertCulling ^= model.IsMirrored;
    }

    static void DrawCrowd(CullingResults seen, in DrawItem item)
    {
        var draw = seen.Crowds[item.Place];
        // An override or fallback has numbers of its own, so the slots kept for the group's
        // material can't serve.
        var slots = seen.SlotsOf(draw, ReferenceEquals(item.Material, draw.Group.Material) ? null : item.Material);
        Drawing.InvertCulling ^= item.IsMirrored;
        Drawing.DrawCrowd(item.Mesh!, item.Part, item.Material!, item.Pass, slots, draw.Count);
        Drawing.InvertCulling ^= item.IsMirrored;
    }

    /// <summary>Neighbours that are drawn alike stand side by side in memory, unless something between them was left out. Gives who comes next.</summary>
    static int DrawEffects(CullingResults seen, ReadOnlySpan<DrawItem> all, int at)
    {
        ref readonly var item = ref all[order[at]];
        var effects = CollectionsMarshal.AsSpan(seen.Effects);
        var (first, end) = (effects[item.Place].First, effects[item.Place].End);
        // Values of its own keep an effect from being drawn with others.
        var values = item.Renderer!.ValuesOf(0);
        for (at++; at < all.Length && values is null && all[order[at]] is { Mesh: null, Canvas: null } next; at++)
        {
            // Quads 0 to 4 and 4 to 10 become one draw of 10. Had an effect with quads 4 to 6 been
            // filtered out, the next would begin at 6 and the run would end at 4.
            if (!ReferenceEquals(next.Material, item.Material) || next.Pass != item.Pass || next.Renderer!.ValuesOf(0) is not null || effects[next.Place].First != end)
                break;
            end = effects[next.Place].End;
        }
        EffectDrawing.Draw(seen.EffectMemory, first, end - first, item.Material!, item.Pass, values);
        return at;
    }

    static void Clear()
    {
        hasEffects = false;
        items.Clear();
        order.Clear();
    }

    static void Fill(CullingResults seen, in DrawingSettings d, in FilteringSettings f)
    {
        // Only these sorts and the limit on distance read the row; otherwise it may stay that of
        // an earlier camera.
        if ((d.Sorting.Flags & (SortFlags.BackToFront | SortFlags.QuantizedFrontToBack)) != 0 || f.Farthest < float.MaxValue)
            depth = d.Sorting.Camera.WorldToCamera.GetRow(2);
        // Without this bit in the mask, things that have no other layer in common with it fall
        // out.
        var layers = f.ExcludeMotionVectorObjects ? f.RenderingLayerMask & ~Renderer.MotionVectorLayer : f.RenderingLayerMask;
        foreach (var renderer in seen.Renderers)
            if (renderer && (d.ForShadows || renderer.Shadows != ShadowCasting.ShadowsOnly) && (renderer.RenderingLayerMask & layers) != 0 && f.Lets(renderer.Scenode.Layer, out var tag))
                Add(renderer, d, f, tag);
        // The number in seen.Effects goes along as Place, by which DrawEffects finds the quads.
        for (var i = 0; i < seen.Effects.Count; i++)
        {
            var effect = seen.Effects[i].Renderer;
            if (!effect || (effect.RenderingLayerMask & layers) == 0 || !f.Lets(effect.Scenode.Layer, out var tag) || effect.SharedMaterial is not { } material || !material)
                continue;
            hasEffects = true;
            Add(new DrawItem(null, 0, material, 0, effect, i, false), effect.SortingLayer, effect.SortingOrder, effect.Bounds.Center, d, f, tag);
        }
        var instances = CollectionsMarshal.AsSpan(seen.Instances);
        for (var i = 0; i < instances.Length; i++)
        {
            ref readonly var instance = ref instances[i];
            // Shadow passes leave out what casts none, and other passes what is there for its
            // shadow only.
            if ((d.ForShadows ? instance.Shadows != ShadowCasting.Off : instance.Shadows != ShadowCasting.ShadowsOnly) && (instance.RenderingLayers & layers) != 0
                && (f.LayerMask & (1 << instance.Layer)) != 0 && f.Queue.Contains(instance.Material.RenderQueue))
                Add(new DrawItem(instance.Mesh, instance.SubMesh, instance.Material, 0, null, i, instance.World.Determinant < 0), 0, 0, instance.Center, d, f);
        }
        for (var i = 0; i < seen.Crowds.Count; i++)
        {
            // The place is the centre of the draw's first member, which stands for all of them in
            // sorting.
            var (group, _, _, place) = seen.Crowds[i];
            if ((d.ForShadows || group.Filter.Shadows != ShadowCasting.ShadowsOnly) && (group.RenderingLayers & layers) != 0 && (f.LayerMask & (1 << group.Filter.Layer)) != 0)
                Add(new DrawItem(group.Mesh, group.Part, group.Material, 0, null, i, group.IsMirrored, IsCrowd: true), 0, 0, place, d, f);
        }
        // Canvases have no pass to look up, so they come along only when Unlit is among the tags
        // and nothing overrides the materials.
        if (f.Queue.Contains(CanvasQueue) && d.OverrideMaterial is null && HasTag(d, ShaderTag.Unlit))
            foreach (var canvas in seen.Canvases)
                if (canvas && (f.LayerMask & (1 << canvas.Scenode.Layer)) != 0)
                    Add(KeyOf(d.Sorting, canvas.SortingLayer, canvas.SortingOrder, CanvasQueue, canvas.Root.Transform.Position, 0), new DrawItem(null, 0, null, 0, null, 0, false, canvas));
        // Has to come after the last Add, as order is read by rank from here on.
        order.Sort();
    }

    static void Add(Renderer renderer, in DrawingSettings d, in FilteringSettings f, string? onlyTag)
    {
        if (renderer.Mesh is not { } mesh)
            return;
        var materials = renderer.Materials;
        var center = renderer.Bounds.Center;
        // A skin wears the materials that are left over on its last part: fur lies above it.
        var shown = renderer is SkinnedMeshRenderer ? materials.Length : Math.Min(materials.Length, mesh.SubMeshCount);
        var isMirrored = renderer.WorldMatrix.Determinant < 0;
        // With 2 parts and 3 materials a skin draws parts 0, 1 and 1, while other renderers stop
        // after 2. Empty places among the materials are skipped.
        for (var i = 0; i < shown; i++)
            if (materials[i] is { } material && material)
                Add(new DrawItem(mesh, Math.Min(i, mesh.SubMeshCount - 1), material, 0, renderer, 0, isMirrored), renderer.SortingLayer, renderer.SortingOrder, center, d, f, onlyTag);
    }

    static void Add(in DrawItem item, int layer, int sortingOrder, Vector3 center, in DrawingSettings d, in FilteringSettings f, string? onlyTag = null)
    {
        var material = item.Material!;
        // The queue is that of the item's own material, even when another one will be drawn
        // instead.
        if (!f.Queue.Contains(material.RenderQueue) || f.Farthest < float.MaxValue && DepthBand.DepthOf(depth, center) > f.Farthest)
            return;
        // Members of a crowd may have different materials that are alike, so their likeness
        // counts; elsewhere it must be the very same material.
        var look = item.IsCrowd ? material.Likeness : material.InstanceId;
        // What is drawn alike stands side by side.
        var kind = (uint)(look * 64 + (item.Mesh?.InstanceId ?? 0) * 8 + item.Part);
        // Material 5, mesh 3 and part 1 give a kind of 5 * 64 + 3 * 8 + 1 = 345. Different things
        // may get the same number: that only mixes their order, as Merges compares them properly.
        var key = KeyOf(d.Sorting, layer, sortingOrder, material.RenderQueue, center, kind);
        // Look stays 0 here, so things of different materials can merge once they all wear the
        // override. A renderer held to one tag keeps its own material.
        if (d.OverrideMaterial is { } instead && onlyTag is null)
            Add(key, item with { Material = instead, Pass = d.OverridePass });
        else if (!AddPasses(item, look, key, d, onlyTag) && onlyTag is null && d.FallbackMaterial is { } fallback)
            AddPasses(item with { Material = fallback }, 0, key, d, null);
    }

    static bool AddPasses(in DrawItem item, int look, ulong key, in DrawingSettings d, string? onlyTag)
    {
        var found = false;
        for (var tag = 0; tag < d.TagCount; tag++)
        {
            var name = d.TagAt(tag).Name;
            // With onlyTag set, the other tags count as not found.
            var pass = onlyTag is null || onlyTag == name ? item.Material!.PassTagged(name) : -1;
            if (pass < 0)
                continue;
            // Set before asking whether the pass is enabled: a material that has switched its pass
            // off is not drawn with the fallback either.
            found = true;
            if (item.Material!.IsPassEnabled(name))
                Add(key, item with { Pass = pass, Look = look });
        }
        return found;
    }

    static void Add(ulong key, in DrawItem item)
    {
        // Both lists grow together, since a key's number is also its item's.
        order.Add(key);
        items.Add(item);
    }

    static bool HasTag(in DrawingSettings d, ShaderTag wanted)
    {
        for (var i = 0; i < d.TagCount; i++)
            if (d.TagAt(i) == wanted)
                return true;
        return false;
    }

    /// <summary>From the top: 8 bits layer, 16 order, 13 queue, then 27 for a distance, or 3 for a coarse one and 24 for what is drawn.</summary>
    static ulong KeyOf(in SortingSettings s, int layer, int order, int queue, Vector3 at, uint kind)
    {
        var key = 0ul;
        // Shifted to be positive, so that lower ones come first: layer -1 becomes 127 and layer 0
        // becomes 128.
        if ((s.Flags & SortFlags.SortingLayer) != 0)
            key = (ulong)(Math.Clamp(layer, -128, 127) + 128) << 56 | (ulong)(Math.Clamp(order, short.MinValue, short.MaxValue) - short.MinValue) << 40;
        // Queues up to 8191 fit into the 13 bits.
        if ((s.Flags & SortFlags.RenderQueue) != 0)
            key |= (ulong)queue << 27;
        // A positive float shifted by 4 leaves 27 bits. Subtracting turns the order round: depth 2
        // gives 0x3FFFFFF and depth 1 gives 0x407FFFF, so the farther comes first. Kind has no
        // room here.
        if ((s.Flags & SortFlags.BackToFront) != 0)
            return key | (0x7FFFFFFu - (DepthBand.BitsOf(DepthBand.DepthOf(depth, at)) >> 4));
        // The 8 bands fill bits 24 to 26: depth 10 is in band 2. Within a band, kind decides.
        if ((s.Flags & SortFlags.QuantizedFrontToBack) != 0 && s.Camera.OpaqueSort != OpaqueSort.NoDistance)
            key |= (ulong)DepthBand.Of(DepthBand.DepthOf(depth, at)) << 24;
        if ((s.Flags & SortFlags.StateChanges) != 0)
            key |= kind & 0xFFFFFF;
        return key;
    }
}
