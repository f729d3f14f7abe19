/*
 * Serves as the pipeline RenderLoop falls back on. Render clears the camera target to black, sorts
 * the cameras into ordered, then culls once for each camera and draws opaque and transparent
 * objects from that one result. The list begun remembers which targets were cleared during this
 * call, so cameras that share a target add to one picture.
 */
namespace VeltEngine;

/// <summary>Draws all cameras one after the other, solid things before transparent ones, for as long as no other pipeline is set.</summary>
sealed class PlainPipeline : RenderPipeline
{
    static readonly ShaderTag[] tags = [ShaderTag.Unlit, ShaderTag.Forward, ShaderTag.ForwardOnly];

    readonly List<Camera> ordered = [];
    readonly List<RenderTexture?> begun = [];

    protected internal override void Render(RenderContext c, Camera[] cameras) => Render(c, new List<Camera>(cameras));

    protected internal override void Render(RenderContext c, List<Camera> cameras)
    {
        RenderEvents.RaiseBeginContext(c, cameras);
        RenderTargets.Bind(RenderTargetId.CameraTarget);
        RenderTargets.Clear(ClearFlag.All, Color.Black, 1, 0);
        Order(cameras);
        begun.Clear();
        foreach (var camera in ordered)
            Draw(c, camera);
        RenderEvents.RaiseEndContext(c, cameras);
    }

    void Draw(RenderContext c, Camera camera)
    {
        // A camera that stops here raises no events and does not enter begun, so the next one on
        // its target still clears the colours.
        if (!camera.TryGetCullingParameters(out var parameters))
            return;
        RenderEvents.RaiseBeginCamera(c, camera);
        c.SetupCamera(camera);
        // A later camera draws over the picture of the earlier ones.
        var isFirst = !begun.Contains(camera.Target);
        // Depth goes in either case, so earlier cameras' objects cannot hide this one's.
        RenderTargets.Clear(isFirst ? ClearFlag.All : RenderTargets.DepthAndStencil, camera.Background.Linear, 1, 0);
        if (isFirst)
            begun.Add(camera.Target);
        var seen = c.Cull(ref parameters);
        Draw(camera, seen, RenderQueueRange.Opaque, SortFlags.CommonOpaque);
        Draw(camera, seen, RenderQueueRange.Transparent, SortFlags.CommonTransparent);
        RenderEvents.RaiseEndCamera(c, camera);
    }

    static void Draw(Camera camera, CullingResults seen, RenderQueueRange queue, SortFlags order)
    {
        var drawing = new DrawingSettings(tags[0], new SortingSettings(camera) { Flags = order });
        for (var i = 1; i < tags.Length; i++)
            drawing.SetTag(i, tags[i]);
        var filtering = new FilteringSettings { Queue = queue };
        DrawQueue.Draw(seen, drawing, filtering);
    }

    void Order(List<Camera> cameras)
    {
        ordered.Clear();
        foreach (var camera in cameras)
        {
            var at = ordered.Count;
            // Insertion from the back with a strict comparison keeps cameras of equal depth in the
            // order given: depths 1, 0, 1 become 0, 1, 1 with the first 1 still ahead.
            while (at > 0 && ordered[at - 1].Depth > camera.Depth)
                at--;
            ordered.Insert(at, camera);
        }
    }
}
