namespace VeltEngine.UI;

/// <summary>Canvases that lie over the finished frame, in their order.</summary>
internal static class OverlayCanvases
{
    const float Depth = 10000;

    static readonly List<Canvas> ordered = [];

    /// <summary>Back to front. Canvases of one order stand as they were switched on.</summary>
    public static IReadOnlyList<Canvas> Order()
    {
        ordered.Clear();
        foreach (var canvas in CanvasTree.Running)
        {
            if (!canvas.HasOwnBatches || !canvas.Root.IsOverlay)
                continue;
            var at = ordered.Count;
            while (at > 0 && Compare(ordered[at - 1], canvas) > 0)
                at--;
            ordered.Insert(at, canvas);
        }
        return ordered;
    }

    public static void Draw()
    {
        var canvases = Order();
        if (canvases.Count == 0 || !GraphicsDevice.HasGl)
            return;
        RenderTargets.Bind(RenderTargetId.CameraTarget);
        Drawing.SetViewProjection(Matrix4x4.Identity, Matrix4x4.Ortho(0, Screen.Width, 0, Screen.Height, -Depth, Depth));
        foreach (var canvas in canvases)
            canvas.Batches.Draw(canvas.Root.Transform.LocalToWorld);
    }

    public static int Compare(Canvas a, Canvas b) => a.SortingLayer != b.SortingLayer ? a.SortingLayer.CompareTo(b.SortingLayer) : a.SortingOrder.CompareTo(b.SortingOrder);
}
