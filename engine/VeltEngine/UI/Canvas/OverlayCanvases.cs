/*
 * Binds the camera target, sets a projection of one unit per pixel and draws the canvases below
 * overlay roots, back to front.
 */
namespace VeltEngine.UI;

/// <summary>Draws the canvases that lie over the finished frame.</summary>
internal static class OverlayCanvases
{
    /// <summary>
    /// Reaches equally far both ways, so content with z between -10000 and 10000 is not clipped.
    /// </summary>
    const float Depth = 10000;

    public static void Draw()
    {
        if (CanvasTree.Running.Count == 0 || !GraphicsDevice.HasGl || MainWindow.IsMinimized || RenderLoop.IsSkipped)
            return;
        RenderTargets.Bind(RenderTargetId.CameraTarget);
        Drawing.SetViewProjection(Matrix4x4.Identity, Matrix4x4.Ortho(0, Screen.Width, 0, Screen.Height, -Depth, Depth));
        foreach (var canvas in CanvasOrder.BackToFront())
            if (canvas.Root.IsOverlay)
                canvas.Batches.Draw(canvas.Root.Transform.LocalToWorld);
    }
}
