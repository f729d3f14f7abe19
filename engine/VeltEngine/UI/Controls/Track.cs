using VeltEngine.EventSystems;

namespace VeltEngine.UI;

/// <summary>The way that the handle of a slider or scroll bar goes along its parent.</summary>
internal readonly struct Track(SliderDirection direction)
{
    bool IsHorizontal => direction < SliderDirection.BottomToTop;
    bool IsReversed => direction is SliderDirection.RightToLeft or SliderDirection.TopToBottom;

    /// <summary>How far along a pointer is, from 0 to 1 and beyond; null where it cannot be told.</summary>
    public float? ShareAt(RectTransform track, PointerEventData d)
    {
        if (!RectUtility.ScreenToLocal(track, d.Position, d.PressCamera, out var local))
            return null;
        var r = track.Rect;
        var share = IsHorizontal ? (local.X - r.X) / Math.Max(r.Width, 1e-3f) : (local.Y - r.Y) / Math.Max(r.Height, 1e-3f);
        return IsReversed ? 1 - share : share;
    }

    /// <summary>Stretches a part over a piece of the way by its anchors.</summary>
    public void Place(RectTransform part, float from, float to)
    {
        if (IsReversed)
            (from, to) = (1 - to, 1 - from);
        part.AnchorMin = IsHorizontal ? new Vector2(from, 0) : new Vector2(0, from);
        part.AnchorMax = IsHorizontal ? new Vector2(to, 1) : new Vector2(1, to);
    }
}
