namespace VeltEngine;

/// <summary>Between screen points and rectangles. Without a camera a world position is a screen point, as on overlay canvases.</summary>
public static class RectUtility
{
    public static bool ScreenToLocal(RectTransform r, Vector2 screen, Camera? cam, out Vector2 local)
    {
        if (!cam)
            return StraightToLocal(r.LocalToWorld, screen, out local);
        var ray = cam!.ScreenToRay(screen);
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

    /// <summary>On overlay canvases one looks straight ahead, so that depth does not matter.</summary>
    static bool StraightToLocal(in Matrix4x4 m, Vector2 screen, out Vector2 local)
    {
        var (x, y, area) = (screen.X - m.M03, screen.Y - m.M13, m.M00 * m.M11 - m.M01 * m.M10);
        local = area == 0 ? default : new((m.M11 * x - m.M01 * y) / area, (m.M00 * y - m.M10 * x) / area);
        return area != 0;
    }

    public static bool Contains(RectTransform r, Vector2 screen, Camera? cam = null) => ScreenToLocal(r, screen, cam, out var local) && r.Rect.Contains(local);

    public static Vector2 WorldToScreen(Camera? cam, Vector3 world) => cam ? cam!.WorldToScreen(world) : world;
}
