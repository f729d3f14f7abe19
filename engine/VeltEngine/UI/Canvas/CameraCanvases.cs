namespace VeltEngine.UI;

/// <summary>Canvases that are seen through a camera.</summary>
internal static class CameraCanvases
{
    /// <summary>One that stands in the world shows in every camera, the others in their own; both only when it draws their layer.</summary>
    public static bool IsSeenBy(Canvas canvas, Camera camera) =>
        canvas.Root is { IsOverlay: false } root && (root.RenderMode == RenderMode.WorldSpace || root.WorldCamera == camera)
        && (camera.CullingMask & (1 << canvas.Scenode.Layer)) != 0;
}
