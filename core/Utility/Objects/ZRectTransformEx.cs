/*
 * Reads and writes anchors, pivot, size and offsets of a RectTransform as separate numbers. The
 * setters for anchors, pivot and size finish with Flatten, which sets the local z to 0; those for
 * the anchored position and the offsets write their one property and leave it at that.
 */
using VeltEngine;

namespace DAraz;

/// <summary>Sets single values of a rectangle. What gives it another size or place also puts it back on the canvas' plane.</summary>
public static class ZRectTransformEx
{
    public static void SetAnchorPosition(this RectTransform rect, float x, float y) => rect.AnchoredPosition = new(x, y);

    public static void GetAnchorPosition(this RectTransform rect, out float x, out float y) => (x, y) = (rect.AnchoredPosition.X, rect.AnchoredPosition.Y);

    /// <summary>
    /// Arguments go by axis, not by corner: (0, 1, 0.5, 0.5) gives the minimum (0, 0.5) and the
    /// maximum (1, 0.5).
    /// </summary>
    public static void SetAnchors(this RectTransform rect, float minX, float maxX, float minY, float maxY)
    {
        rect.AnchorMin = new(minX, minY);
        rect.AnchorMax = new(maxX, maxY);
        Flatten(rect);
    }

    public static void SetPivot(this RectTransform rect, float x, float y)
    {
        rect.Pivot = new(x, y);
        Flatten(rect);
    }

    public static void SetSizeDelta(this RectTransform rect, float x, float y)
    {
        rect.SizeDelta = new(x, y);
        Flatten(rect);
    }

    public static void SetWidth(this RectTransform rect, float width)
    {
        rect.SetSizeWithCurrentAnchors(Axis.Horizontal, width);
        Flatten(rect);
    }

    public static void SetHeight(this RectTransform rect, float height)
    {
        rect.SetSizeWithCurrentAnchors(Axis.Vertical, height);
        Flatten(rect);
    }

    public static void SetWidthAndHeight(this RectTransform rect, float width, float height)
    {
        // Each call sets one axis, so the rectangle is flattened once, after both.
        rect.SetSizeWithCurrentAnchors(Axis.Horizontal, width);
        rect.SetSizeWithCurrentAnchors(Axis.Vertical, height);
        Flatten(rect);
    }

    public static void SetOffsetMin(this RectTransform rect, float left, float bottom) => rect.OffsetMin = new(left, bottom);

    public static void SetOffsetMax(this RectTransform rect, float right, float top) => rect.OffsetMax = new(right, top);

    /// <summary>
    /// Reads the resulting rectangle, whereas GetSizeDelta reads the property that SetSizeDelta
    /// writes.
    /// </summary>
    public static void GetSize(this RectTransform rect, out float x, out float y) => (x, y) = (rect.Rect.Width, rect.Rect.Height);

    public static void GetSizeDelta(this RectTransform rect, out float x, out float y) => (x, y) = (rect.SizeDelta.X, rect.SizeDelta.Y);

    static void Flatten(RectTransform rect)
    {
        // Read after the caller's change, so x and y are kept as that change left them.
        var place = rect.LocalPosition;
        rect.LocalPosition = new(place.X, place.Y, 0);
    }
}
