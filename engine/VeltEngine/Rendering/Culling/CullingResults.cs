using VeltEngine.UI;

namespace VeltEngine;

/// <summary>What a camera sees. Good until the frame ends.</summary>
public sealed class CullingResults
{
    static readonly List<CullingResults> pool = [];
    static int inUse;

    internal List<Renderer> Renderers { get; } = [];
    internal List<Canvas> Canvases { get; } = [];

    internal static CullingResults Of(in CullingParameters p)
    {
        if (inUse == pool.Count)
            pool.Add(new());
        var results = pool[inUse++];
        results.Collect(p);
        return results;
    }

    internal static void EndFrame() => inUse = 0;

    void Collect(in CullingParameters p)
    {
        Renderers.Clear();
        Canvases.Clear();
        foreach (var renderer in Renderer.Running)
        {
            var layer = renderer.Scenode.Layer;
            if ((p.CullingMask & (1 << layer)) == 0 || renderer.Mesh is null)
                continue;
            var bounds = renderer.Bounds;
            if (renderer is not SkinnedMeshRenderer { UpdateWhenOffscreen: true } && !p.Sees(bounds) || IsTooFar(p.Camera, layer, bounds.Center))
                continue;
            renderer.MarkSeen();
            Renderers.Add(renderer);
        }
        Skinning.Prepare(Renderers);
        foreach (var canvas in CanvasOrder.BackToFront())
            if ((p.CullingMask & (1 << canvas.Scenode.Layer)) != 0 && CameraCanvases.IsSeenBy(canvas, p.Camera))
                Canvases.Add(canvas);
    }

    static bool IsTooFar(Camera camera, int layer, Vector3 point)
    {
        var farthest = camera.LayerCullDistances[layer];
        return farthest > 0 && farthest < (camera.SphericalLayerCull ? (point - camera.Transform.Position).Length : camera.DepthOf(point));
    }
}
