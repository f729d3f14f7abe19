using Orvex.ZGame;

namespace Orvex.ZUi;

/// <summary>Where a pointer stands that leads to something beside or behind the picture: on an oval round the middle of the screen.</summary>
static class ScreenEdge
{
    const float Wide = 2 / 7f, High = 1 / 3f, QuarterTurn = 90, HalfTurn = 180;

    /// <returns>false for what can be seen</returns>
    public static bool TryLead(RectTransform pointer, Vector3 target)
    {
        if (CameraManager.Instance.MainCamera is not { } camera)
            return false;
        var (at, screen) = (camera.WorldToScreen(target), ZUiRoot.Instance.CurScreenSize);
        if (at.Z >= 0 && at.X >= 0 && at.X < screen.X && at.Y >= 0 && at.Y < screen.Y)
            return false;
        Place(pointer, AngleOf(at, screen), ZUiRoot.Instance.CurCanvasSize);
        return true;
    }

    /// <summary>In degrees, from the right towards the top. Seen from behind all is turned.</summary>
    public static float AngleOf(Vector3 at, Vector2 screen) =>
        MathF.Atan2(at.Y - screen.Y / 2, at.X - screen.X / 2) * Mathf.Rad2Deg + (at.Z < 0 ? HalfTurn : 0);

    public static void Place(RectTransform pointer, float angle, Vector2 canvas)
    {
        var (sin, cos) = MathF.SinCos(angle * Mathf.Deg2Rad);
        Vector2 half = new(canvas.X * Wide, canvas.Y * High);
        var (along, across) = MathF.SinCos(MathF.Atan2(half.X * sin, half.Y * cos));
        pointer.AnchoredPosition = new(half.X * across, half.Y * along);
        pointer.LocalRotation = Quaternion.AngleAxis(angle + QuarterTurn, Vector3.Forward);
    }
}
