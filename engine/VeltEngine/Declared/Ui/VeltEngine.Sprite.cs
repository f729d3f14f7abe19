/*
 * Sprite object that links a texture to its rectangles, border, pivot and pixel density.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine;

public sealed class Sprite : VeltObject
{
    public Texture2D? Texture { get; set; }
    public Rect Rect { get; set; }
    public Rect TextureRect { get; set; }
    public Vector4 Border { get; set; }
    public Vector2 Pivot { get; set; }
    public float PixelsPerUnit { get; set; }
    /// <summary>
    /// Separate from Texture and nullable, so its absence must be handled.
    /// </summary>
    public Texture2D? AlphaTexture { get; set; }
}
