/*
 * Transform with anchors, pivot, size and offsets for placing UI rectangles.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine;

public sealed class RectTransform : Transform
{
    public Vector2 AnchorMin { get; set; }
    public Vector2 AnchorMax { get; set; }
    public Vector2 Pivot { get; set; }
    public Vector2 AnchoredPosition { get; set; }
    public Vector2 SizeDelta { get; set; }
    public Vector2 OffsetMin { get; set; }
    public Vector2 OffsetMax { get; set; }
    public Rect Rect => throw null!;
    /// <summary>
    /// Sizes one axis only, so setting both width and height takes two calls.
    /// </summary>
    public void SetSizeWithCurrentAnchors(Axis axis, float size) => throw null!;
    /// <summary>
    /// The caller supplies the array for the corners, so it can be reused; a rectangle has four.
    /// </summary>
    public void GetLocalCorners(Vector3[] c) => throw null!;
    public void GetWorldCorners(Vector3[] c) => throw null!;
}
