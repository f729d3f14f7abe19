namespace Orvex.ZUi;

// Everything is reckoned from the list's start towards its end, whichever way that leads. In centre mode cells hang on their
// middle, otherwise on their start.
partial class ZLoopListView
{
    /// <summary>Upwards and to the right is 1.</summary>
    float Way => mArrangeType is ListItemArrangeType.BottomToTop or ListItemArrangeType.LeftToRight ? 1 : -1;

    float On(Vector2 v) => IsVertList ? v.Y : v.X;

    float SizeOf(RectTransform rect) => On(rect.Rect.Size);

    /// <summary>Where an item hangs in the content.</summary>
    float PlaceOf(ZLoopListViewItem item) => Way * On(item.CachedRectTransform.AnchoredPosition);

    void Put(ZLoopListViewItem item, float place) =>
        item.CachedRectTransform.AnchoredPosition = IsVertList ? new(item.StartPosOffset, Way * place) : new(Way * place, item.StartPosOffset);

    /// <summary>How far the list is scrolled.</summary>
    float Scrolled
    {
        get => -Way * On(mContainerTrans!.AnchoredPosition);
        set
        {
            var at = mContainerTrans!.AnchoredPosition;
            mContainerTrans.AnchoredPosition = IsVertList ? new(at.X, -Way * value) : new(-Way * value, at.Y);
        }
    }

    /// <summary>From where to where it can be scrolled.</summary>
    (float Low, float High) Range
    {
        get
        {
            var room = Math.Max(SizeOf(mContainerTrans!) - ViewPortSize, 0);
            return mIsCenter ? (-room / 2, room / 2) : (0, room);
        }
    }

    /// <summary>From where to where a rectangle reaches in its own units.</summary>
    (float Start, float End) Reach(Rect rect)
    {
        var (low, size) = IsVertList ? (rect.Y, rect.Height) : (rect.X, rect.Width);
        return Way > 0 ? (low, low + size) : (-low - size, -low);
    }

    /// <summary>The same for a cell, as the view sees it.</summary>
    (float Start, float End) Reach(ZLoopListViewItem item, float origin)
    {
        var rect = item.CachedRectTransform;
        var (start, end) = Reach(rect.Rect);
        var at = origin + Way * On((Vector2)rect.LocalPosition);
        return (start + at, end + at);
    }

    /// <summary>Where the content's own origin lies in the view.</summary>
    float ContentOrigin => Way * On((Vector2)mViewPortRectTransform!.InverseTransformPoint(mContainerTrans!.Position));

    /// <summary>Hangs a rectangle on the list's start, or on the middle.</summary>
    void Adjust(RectTransform rect, bool pivotOnly = false)
    {
        var (pivot, min, max) = (rect.Pivot, rect.AnchorMin, rect.AnchorMax);
        if (mIsCenter)
            pivot = min = max = new(0.5f, 0.5f);
        else if (IsVertList)
            pivot.Y = min.Y = max.Y = Way > 0 ? 0 : 1;
        else
            pivot.X = min.X = max.X = Way > 0 ? 0 : 1;
        if (!pivotOnly)
            (rect.AnchorMin, rect.AnchorMax) = (min, max);
        // The rectangle itself stays where it is.
        var (low, high) = (rect.OffsetMin, rect.OffsetMax);
        rect.Pivot = pivot;
        (rect.OffsetMin, rect.OffsetMax) = (low, high);
    }

    private protected override void AdjustItem(RectTransform item) => Adjust(item);
}
