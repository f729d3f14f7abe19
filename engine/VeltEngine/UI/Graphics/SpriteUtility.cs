namespace VeltEngine;

/// <summary>Sprites in texture coordinates; vectors are left, bottom, right, top.</summary>
public static class SpriteUtility
{
    public static Vector4 OuterUv(Sprite s) => Uv(s, default);

    /// <summary>Inside the border.</summary>
    public static Vector4 InnerUv(Sprite s) => Uv(s, s.Border - Padding(s));

    /// <summary>Empty rows and columns that were cut off when the sprite was packed.</summary>
    public static Vector4 Padding(Sprite s)
    {
        var (whole, kept) = (s.Rect, s.TextureRect);
        if (kept.Width <= 0 || whole.Width <= 0)
            return default;
        float left = kept.X - whole.X, bottom = kept.Y - whole.Y;
        return new Vector4(left, bottom, whole.Width - kept.Width - left, whole.Height - kept.Height - bottom);
    }

    /// <summary>What the border alone takes.</summary>
    public static Vector2 MinSize(Sprite s) => new(s.Border.X + s.Border.Z, s.Border.Y + s.Border.W);

    static Vector4 Uv(Sprite s, Vector4 inset)
    {
        if (s.Texture is not { } texture)
            return new Vector4(0, 0, 1, 1);
        var r = s.TextureRect is { Width: > 0 } kept ? kept : s.Rect;
        return new Vector4(
            (r.X + Math.Max(inset.X, 0)) / texture.Width, (r.Y + Math.Max(inset.Y, 0)) / texture.Height,
            (r.X + r.Width - Math.Max(inset.Z, 0)) / texture.Width, (r.Y + r.Height - Math.Max(inset.W, 0)) / texture.Height);
    }
}
