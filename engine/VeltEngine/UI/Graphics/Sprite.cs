namespace VeltEngine;

/// <summary>A part of a texture as the interface shows it.</summary>
public sealed class Sprite : VeltObject
{
    public Texture2D? Texture { get; set; }

    /// <summary>The whole picture; its lower left corner is that of <see cref="TextureRect"/>, less what was trimmed off.</summary>
    public Rect Rect { get; set; }

    /// <summary>The part of the texture that holds the picture, in texels.</summary>
    public Rect TextureRect { get; set; }

    /// <summary>What keeps its size when the sprite is stretched: left, bottom, right, top.</summary>
    public Vector4 Border { get; set; }

    /// <summary>From 0 to 1 across the picture.</summary>
    public Vector2 Pivot { get; set; } = new(0.5f, 0.5f);

    public float PixelsPerUnit { get; set; } = 100;
    public Texture2D? AlphaTexture { get; set; }

    internal override VeltObject Duplicate() => new Sprite
    {
        Name = Name, Texture = Texture, Rect = Rect, TextureRect = TextureRect, Border = Border, Pivot = Pivot,
        PixelsPerUnit = PixelsPerUnit, AlphaTexture = AlphaTexture,
    };
}
