/*
 * Collects what one view holds: renderers, instances, crowds, effects, canvases and lights. Of
 * takes a result from a shared pool, which grows when all are in use, and fills it by Collect.
 * EndFrame empties those in use and gives them back, so a result must not be kept beyond it: the
 * next frame fills the same object for another view.
 */
using VeltEngine.UI;

namespace VeltEngine;

/// <summary>What a camera sees. Good until the frame ends.</summary>
public sealed partial class CullingResults
{
    static readonly List<CullingResults> pool = [];
    static int inUse;

    readonly VisibleLights lights = new();
    readonly List<VisibleLight> visibleLights = [];
    CullingParameters view;

    /// <summary>Suns first, then by their brightness at the camera.</summary>
    public IReadOnlyList<VisibleLight> VisibleLights => visibleLights;

    internal List<Renderer> Renderers { get; } = [];
    internal List<MeshInstance> Instances { get; } = [];
    internal List<Canvas> Canvases { get; } = [];

    internal static CullingResults Of(in CullingParameters p)
    {
        if (inUse == pool.Count)
            pool.Add(new());
        var results = pool[inUse++];
        // Must be set before Collect, which reads mask, camera and planes from it.
        results.view = p;
        results.Collect();
        return results;
    }

    /// <summary>Nothing that was seen is held on to.</summary>
    internal static void EndFrame()
    {
        while (inUse > 0)
            pool[--inUse].Clear();
    }

    internal void Clear()
    {
        Renderers.Clear();
        Instances.Clear();
        ClearCrowds();
        Canvases.Clear();
        Effects.Clear();
        visibleLights.Clear();
    }

    void Collect()
    {
        var frustum = new Frustum(view);
        foreach (var renderer in Renderer.Running)
        {
            var layer = renderer.Scenode.Layer;
            if ((view.CullingMask & (1 << layer)) == 0 || renderer.Mesh is null)
                continue;
            var bounds = renderer.Bounds;
            // A skin with UpdateWhenOffscreen gets past the frustum only; the layer's distance
            // still counts for it.
            if (renderer is not SkinnedMeshRenderer { UpdateWhenOffscreen: true } && !frustum.Touches(bounds) || IsTooFar(view.Camera, layer, bounds.Center))
                continue;
            renderer.MarkSeen();
            Renderers.Add(renderer);
        }
        CollectEffects(frustum);
        // Needs the finished list, so it comes after the loop.
        Skinning.Prepare(Renderers);
        foreach (var source in InstanceSource.All)
            source.Collect(view, frustum, this);
        foreach (var canvas in CanvasOrder.BackToFront())
            if ((view.CullingMask & (1 << canvas.Scenode.Layer)) != 0 && CameraCanvases.IsSeenBy(canvas, view.Camera))
                Canvases.Add(canvas);
        lights.Collect(view, visibleLights);
    }

    static bool IsTooFar(Camera camera, int layer, Vector3 point)
    {
        var farthest = camera.LayerCullDistances[layer];
        // A limit of 0 means none. With a limit of 100, a point at depth 80 and 80 to the side
        // stays, but under SphericalLayerCull its distance of about 113 leaves it out.
        return farthest > 0 && farthest < (camera.SphericalLayerCull ? (point - camera.Transform.Position).Length : camera.DepthOf(point));
    }
}
