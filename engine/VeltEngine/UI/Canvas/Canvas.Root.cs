using VeltEngine.UI;

namespace VeltEngine;

public sealed partial class Canvas
{
    float scaleFactor = 1;

    /// <summary>The rectangle as it was before the canvas stood alone and took that of the screen.</summary>
    (Vector2 Min, Vector2 Max, Vector2 Pivot, Vector2 Size, Vector2 Place, Vector3 Scale)? own;

    /// <summary>
    /// Roots and nested ones that are sorted for themselves have a picture of their own, unless a canvas above is switched off.
    /// </summary>
    internal bool HasOwnBatches
    {
        get
        {
            var above = CanvasTree.Above(this);
            if (above is not null && !overrideSorting_)
                return false;
            for (; above is not null; above = CanvasTree.Above(above))
                if (!above.IsRunning)
                    return false;
            return true;
        }
    }

    internal CanvasBatches Batches { get; } = new();
    internal bool IsStale { get; set; } = true;

    /// <summary>Drawn over the finished frame. A camera canvas without a camera is, too.</summary>
    internal bool IsOverlay => renderMode_ == RenderMode.ScreenSpaceOverlay || renderMode_ == RenderMode.ScreenSpaceCamera && !worldCamera_;

    /// <summary>The camera that events look through.</summary>
    internal Camera? EventCamera => IsOverlay ? null : worldCamera_;

    /// <summary>Fits a root to the screen. One that stands in the world keeps its own rectangle and place.</summary>
    internal void FitScreen()
    {
        var scaler = GetComponent<CanvasScaler>();
        var screen = worldCamera_ && !IsOverlay ? new Vector2(worldCamera_!.PixelWidth, worldCamera_.PixelHeight) : new Vector2(Screen.Width, Screen.Height);
        scaleFactor = renderMode_ == RenderMode.WorldSpace || scaler is not { IsActiveAndEnabled: true } ? 1 : scaler.FactorFor(screen);
        if (renderMode_ == RenderMode.WorldSpace)
            return;
        var rect = Rect;
        own ??= (rect.AnchorMin, rect.AnchorMax, rect.Pivot, rect.SizeDelta, rect.AnchoredPosition, rect.LocalScale);
        rect.AnchorMin = rect.AnchorMax = default;
        rect.Pivot = new Vector2(0.5f, 0.5f);
        rect.SizeDelta = screen / scaleFactor;
        if (IsOverlay)
            SetPose(new Vector3(screen.X / 2, screen.Y / 2), Quaternion.Identity, scaleFactor);
        else
            FitCamera(worldCamera_!, screen);
    }

    /// <summary>Hung below another canvas, it is a part of that one again.</summary>
    internal void ParentChanged()
    {
        if (own is not { } before || IsRoot)
            return;
        own = null;
        var rect = Rect;
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot, rect.SizeDelta) = (before.Min, before.Max, before.Pivot, before.Size);
        (rect.AnchoredPosition, rect.LocalScale) = (before.Place, before.Scale);
    }

    /// <summary>Fills the camera's view at the plane's distance.</summary>
    void FitCamera(Camera camera, Vector2 screen)
    {
        var height = camera.Orthographic ? camera.OrthoSize * 2 : 2 * planeDistance_ * MathF.Tan(camera.FieldOfView * Mathf.Deg2Rad / 2);
        var eye = camera.Transform;
        var (position, rotation) = (eye.Position, eye.Rotation);
        SetPose(position + eye.Forward * planeDistance_, rotation, height / screen.Y * scaleFactor);
        // One that hangs below the canvas must not be carried along.
        if (!eye.Position.Equals(position))
            eye.SetPositionAndRotation(position, rotation);
    }

    void SetPose(Vector3 position, Quaternion rotation, float scale)
    {
        var at = Transform;
        var size = new Vector3(scale, scale, scale);
        if (!at.LocalScale.Equals(size))
            at.LocalScale = size;
        if (!at.Rotation.Equals(rotation))
            at.Rotation = rotation;
        if (!at.Position.Equals(position))
            at.Position = position;
    }
}
