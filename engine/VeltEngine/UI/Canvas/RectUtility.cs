namespace VeltEngine;

/// <summary>Between screen points and rectangles. Without a camera a world position is a screen point, as on overlay canvases.</summary>
public static class RectUtility
{
    public static bool ScreenToLocal(RectTransform r, Vector2 screen, Camera? cam, out Vector2 local)
    {
        var ray = cam ? cam!.ScreenToRay(screen) : new Ray(new Vector3(screen.X, screen.Y, -1), Vector3.Forward);
        var toLocal = r.WorldToLocal;
        var origin = toLocal.MultiplyPoint3x4(ray.Origin);
        var direction = toLocal.MultiplyVector(ray.Direction);
        if (MathF.Abs(direction.Z) < 1e-9f)
        {
            local = default;
            return false;
        }
        local = origin + direction * (-origin.Z / direction.Z);
        return true;
    }

    public static bool Contains(RectTransform r, Vector2 screen, Camera? cam = null) => ScreenToLocal(r, screen, cam, out var local) && r.Rect.Contains(local);

    public static Vector2 WorldToScreen(Camera? cam, Vector3 world) => cam ? cam!.WorldToScreen(world) : world;
}
