namespace VeltEngine.UI;

/// <summary>Canvases that are seen through a camera.</summary>
internal static class CameraCanvases
{
    static readonly List<Camera> ordered = [];

    /// <summary>All cameras in order, for as long as no pipeline draws them: the first screens need none.</summary>
    public static void DrawAll(RenderContext context, List<Camera> cameras)
    {
        ordered.Clear();
        foreach (var camera in cameras)
        {
            var at = ordered.Count;
            while (at > 0 && ordered[at - 1].Depth > camera.Depth)
                at--;
            ordered.Insert(at, camera);
        }
        foreach (var camera in ordered)
        {
            context.SetupCamera(camera);
            foreach (var canvas in CanvasOrder.BackToFront())
                if (IsSeenBy(canvas, camera))
                    canvas.Batches.Draw(canvas.Root.Transform.LocalToWorld);
        }
        Camera.Current = null;
    }

    /// <summary>One that stands in the world shows in every camera, the others in their own; both only when it draws their layer.</summary>
    public static bool IsSeenBy(Canvas canvas, Camera camera) =>
        canvas.Root is { IsOverlay: false } root && (root.RenderMode == RenderMode.WorldSpace || root.WorldCamera == camera)
        && (camera.CullingMask & (1 << canvas.Scenode.Layer)) != 0;
}
