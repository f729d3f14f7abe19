/*
 * Holds what MemoryPack reads for one sprite, singly for PreparedSprite or in an array for
 * PreparedAtlas.
 */
using MemoryPack;

namespace VeltEngine;

/// <summary>A sprite as bundles store it.</summary>
[MemoryPackable]
sealed partial class SpriteData
{
    public AssetKey Texture;
    [WholeText] public string Name = "";
    public Rect Rect, TextureRect;
    public Vector4 Border;
    public Vector2 Pivot = new(0.5f, 0.5f);
    public float PixelsPerUnit = 100;
}
