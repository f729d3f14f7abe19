using VeltEngine.UI;

namespace VeltEngine;

/// <summary>Filters and sorts what a camera sees, and draws it.</summary>
static class DrawQueue
{
    /// <summary>Canvases have this place whatever their materials say.</summary>
    const int CanvasQueue = 3000;

    static readonly List<DrawItem> items = [];

    public static void Draw(CullingResults seen, in DrawingSettings d, in FilteringSettings f)
    {
        Fill(seen, d, f);
        foreach (var item in items)
            item.Draw();
        items.Clear();
    }

    /// <summary>One line for each draw, in order.</summary>
    public static string Describe(CullingResults seen, in DrawingSettings d, in FilteringSettings f)
    {
        Fill(seen, d, f);
        var lines = items.ConvertAll(item => item.Canvas is { } canvas ? $"canvas {canvas.Name}" : $"{item.Renderer!.Name}[{item.Part}] {item.Material!.Shader.Passes[item.Pass].Name}");
        items.Clear();
        return string.Join("\n", lines);
    }

    static void Fill(CullingResults seen, in DrawingSettings d, in FilteringSettings f)
    {
        foreach (var renderer in seen.Renderers)
            if (renderer && renderer.Shadows != ShadowCasting.ShadowsOnly && (renderer.RenderingLayerMask & f.RenderingLayerMask) != 0 && (f.LayerMask & (1 << renderer.Scenode.Layer)) != 0)
                Add(renderer, d, f);
        if (f.Queue.Contains(CanvasQueue) && d.OverrideMaterial is null && HasTag(d, ShaderTag.Unlit))
            foreach (var canvas in seen.Canvases)
                if (canvas && (f.LayerMask & (1 << canvas.Scenode.Layer)) != 0)
                    items.Add(new DrawItem(KeyOf(d.Sorting, canvas.SortingLayer, canvas.SortingOrder, CanvasQueue, canvas.Root.Transform.Position, 0), items.Count, null, canvas, null, 0, 0));
        items.Sort();
    }

    static void Add(Renderer renderer, in DrawingSettings d, in FilteringSettings f)
    {
        var materials = renderer.Materials;
        var center = renderer.Bounds.Center;
        var parts = Math.Min(materials.Length, renderer.Mesh?.SubMeshCount ?? 0);
        for (var part = 0; part < parts; part++)
        {
            if (materials[part] is not { } material || !material || !f.Queue.Contains(material.RenderQueue))
                continue;
            var key = KeyOf(d.Sorting, renderer.SortingLayer, renderer.SortingOrder, material.RenderQueue, center, material.InstanceId);
            if (d.OverrideMaterial is { } instead)
            {
                items.Add(new DrawItem(key, items.Count, renderer, null, instead, part, d.OverridePass));
                continue;
            }
            if (!AddPasses(renderer, material, part, key, d) && d.FallbackMaterial is { } fallback)
                AddPasses(renderer, fallback, part, key, d);
        }
    }

    static bool AddPasses(Renderer renderer, Material material, int part, ulong key, in DrawingSettings d)
    {
        var found = false;
        for (var tag = 0; tag < d.TagCount; tag++)
        {
            var name = d.TagAt(tag).Name;
            var pass = material.PassTagged(name);
            if (pass < 0)
                continue;
            found = true;
            if (material.IsPassEnabled(name))
                items.Add(new DrawItem(key, items.Count, renderer, null, material, part, pass));
        }
        return found;
    }

    static bool HasTag(in DrawingSettings d, ShaderTag wanted)
    {
        for (var i = 0; i < d.TagCount; i++)
            if (d.TagAt(i) == wanted)
                return true;
        return false;
    }

    /// <summary>From the top: 8 bits layer, 16 order, 13 queue, then 27 for a distance, or 12 for a coarse one and 15 for the material.</summary>
    static ulong KeyOf(in SortingSettings s, int layer, int order, int queue, Vector3 at, int material)
    {
        var key = 0ul;
        if ((s.Flags & SortFlags.SortingLayer) != 0)
            key = (ulong)(Math.Clamp(layer, -128, 127) + 128) << 56 | (ulong)(Math.Clamp(order, short.MinValue, short.MaxValue) - short.MinValue) << 40;
        if ((s.Flags & SortFlags.RenderQueue) != 0)
            key |= (ulong)queue << 27;
        // The bits of positive floats are in the order of their values.
        var distance = BitConverter.SingleToUInt32Bits(MathF.Max(s.Camera.DepthOf(at), 0));
        if ((s.Flags & SortFlags.BackToFront) != 0)
            return key | (0x7FFFFFFu - (distance >> 4));
        if ((s.Flags & SortFlags.QuantizedFrontToBack) != 0 && s.Camera.OpaqueSort != OpaqueSort.NoDistance)
            key |= (ulong)(distance >> 19) << 15;
        if ((s.Flags & SortFlags.StateChanges) != 0)
            key |= (uint)material & 0x7FFF;
        return key;
    }
}
