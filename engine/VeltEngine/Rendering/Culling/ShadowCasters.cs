/*
 * Gathers what can throw a shadow into one map, then draws it, tells whether there is anything, or
 * measures how far it reaches. Draw, Any and BoundsOf each let Collect fill the shared results in
 * found from the running renderers and the instance sources, use them and clear them. So no two of
 * them may run at once, and found must be empty when Collect begins.
 */
using System.Runtime.InteropServices;

namespace VeltEngine;

/// <summary>What throws shadows into a light's map, also from outside the camera's view.</summary>
internal static class ShadowCasters
{
    static readonly CullingResults found = new();

    /// <summary>Draws them with their pass for shadows into the current target.</summary>
    public static void Draw(in ShadowDrawingSettings s)
    {
        if (!s.Results.CastsShadows(s.Light))
            return;
        var light = s.Results.VisibleLights[s.Light].Light!;
        Collect(s.Results, light, s.Split, int.MaxValue, s.OnlySeen);
        var drawing = new DrawingSettings(ShaderTag.ShadowCaster, new SortingSettings(s.Results.Camera) { Flags = SortFlags.StateChanges }) { Instancing = true, ForShadows = true };
        var filtering = new FilteringSettings { RenderingLayerMask = s.TestRenderingLayers ? light.RenderingLayerMask : uint.MaxValue };
        Skinning.Prepare(found.Renderers);
        // What stands before the near plane casts the sun's shadows, but it may be the housing of a lamp.
        Drawing.ClampDepth(s.Kind != CullingProjection.Perspective);
        DrawQueue.Draw(found, drawing, filtering, s.Kept);
        // Taken back so that later draws do not inherit it.
        Drawing.ClampDepth(false);
        found.Clear();
    }

    public static bool Any(CullingResults seen, int light, in ShadowSplitData split)
    {
        Collect(seen, seen.VisibleLights[light].Light!, split, 1);
        var any = found.Renderers.Count + found.Instances.Count + found.Crowds.Count > 0;
        found.Clear();
        return any;
    }

    public static bool BoundsOf(CullingResults seen, int light, in Bounds reach, out Bounds all)
    {
        var box = new ShadowSplitData { PlaneCount = 6 };
        for (var i = 0; i < box.PlaneCount; i++)
        {
            // Even planes face up their axis, odd ones down it. For a centre of 10 and extents of
            // 2 the pair asks for x - 8 >= 0 and 12 - x >= 0, which leaves 8 to 12.
            var normal = Vector3.Zero;
            normal[i / 2] = i % 2 == 0 ? 1 : -1;
            box.SetPlane(i, new Plane(normal, reach.Extents[i / 2] - Vector3.Dot(normal, reach.Center)));
        }
        Collect(seen, seen.VisibleLights[light].Light!, box, int.MaxValue);
        var any = found.Renderers.Count + found.Instances.Count + found.Crowds.Count > 0;
        // The box starts at a point of something that was found; started at the origin, it would
        // take that in as well.
        all = new Bounds(!any ? default : found.Renderers.Count > 0 ? found.Renderers[0].Bounds.Center : found.Instances.Count > 0 ? found.Instances[0].Center : found.Crowds[0].Place, default);
        foreach (var renderer in found.Renderers)
            all.Encapsulate(renderer.Bounds);
        // An instance carries a centre but no extents, so it counts as a point.
        foreach (ref readonly var instance in CollectionsMarshal.AsSpan(found.Instances))
            all.Encapsulate(instance.Center);
        found.Encapsulate(ref all);
        found.Clear();
        return any;
    }

    static void Collect(CullingResults seen, Light light, in ShadowSplitData split, int most, bool onlySeen = false)
    {
        var view = new CullingParameters
        {
            Camera = seen.Camera, CullingMask = seen.CullingMask & light.CullingMask, PlaneCount = split.PlaneCount, ForShadows = true, OnlySeenShadows = onlySeen,
        };
        for (var i = 0; i < split.PlaneCount; i++)
            view.SetPlane(i, split.GetPlane(i));
        var frustum = new Frustum(view);
        foreach (var renderer in Renderer.Running)
        {
            // The limit counts renderers alone. Any passes 1, since one find answers it, and
            // returning here skips the sources too.
            if (found.Renderers.Count == most)
                return;
            if (renderer.Shadows != ShadowCasting.Off && (view.CullingMask & 1 << renderer.Scenode.Layer) != 0 && renderer.Mesh is not null && frustum.Touches(renderer.Bounds))
                found.Renderers.Add(renderer);
        }
        foreach (var source in InstanceSource.All)
            source.Collect(view, frustum, found);
    }
}
