using VeltEngine;

namespace Orvex.Hud;

static class HudAreas
{
    /// <summary>The smallest area that holds both.</summary>
    public static Rect Around(this in Rect a, in Rect b)
    {
        float x = MathF.Min(a.X, b.X), y = MathF.Min(a.Y, b.Y);
        return new Rect(x, y, MathF.Max(a.X + a.Width, b.X + b.Width) - x, MathF.Max(a.Y + a.Height, b.Y + b.Height) - y);
    }

    /// <summary>How much of the smaller one lies in the other.</summary>
    public static float SharedWith(this in Rect a, in Rect b)
    {
        float width = MathF.Min(a.X + a.Width, b.X + b.Width) - MathF.Max(a.X, b.X), height = MathF.Min(a.Y + a.Height, b.Y + b.Height) - MathF.Max(a.Y, b.Y);
        return width > 0 && height > 0 ? width * height / MathF.Min(a.Width * a.Height, b.Width * b.Height) : 0;
    }
}
