using VeltEngine.Events;

namespace Orvex.ZUi;

/// <summary>Makes a carousel of a list view: cells grow towards the middle, and the one in the middle is chosen when a drag ends.</summary>
public sealed class ZHouseLevelScroll : VeltBehaviour
{
    /// <summary>The scale of the cell in the middle.</summary>
    public float selectSize_ = 1.2f;

    /// <summary>For scripts.</summary>
    public float motweenAnimTime_ = 0.7f;
    public ZScrollRect? scrollRect;
    public ZLoopListView? loopListView;

    /// <summary>Cells grow when they are so near to the middle.</summary>
    public float centerRangex;

    /// <summary>Room before the first and after the last cell.</summary>
    public float leftOffset, rightOffset;

    readonly VeltAction refresh, choose;
    int mSelectIndex_ = -1;

    public ZHouseLevelScroll() => (refresh, choose) = (RefreshAllItemSize, OnEndDragEvent);

    /// <summary>Hears which item a drag has chosen.</summary>
    public Action<int>? OnDragEndCb { get; set; }

    /// <inheritdoc cref="motweenAnimTime_"/>
    public Action<int>? OnSelectItemCb { get; set; }

    public void SetCenter(int selectIndex)
    {
        var list = loopListView!;
        var container = list.ContainerTrans!;
        list.ScrollRect!.StopMovement();
        container.AnchoredPosition = new(-list.GetCenterItemPos(selectIndex), container.AnchoredPosition.Y);
        RefreshAllItemSize();
        if (!list.SelectedList.Contains(selectIndex))
            list.OnPointerClickItem(selectIndex, false);
    }

    public void RefreshAllItemSize()
    {
        var list = loopListView!;
        var (middle, least) = (-(list.ContainerTrans?.AnchoredPosition.X ?? 0), float.MaxValue);
        foreach (var item in list.ItemList)
        {
            RefreshItemSize(item, middle, out var distance);
            if (distance < least)
                (least, mSelectIndex_) = (distance, item.ItemIndex);
        }
    }

    public void RefreshItemSize(ZLoopListViewItem item, float centerPos, out float distance)
    {
        distance = MathF.Abs(item.CachedRectTransform.AnchoredPosition.X - centerPos);
        var nearness = centerRangex == 0 ? 0 : Math.Max(1 - distance / centerRangex, 0);
        var size = 1 + (selectSize_ - 1) * nearness;
        item.CachedRectTransform.LocalScale = new(size, size, 1);
    }

    public void OnEndDragEvent()
    {
        // The last step of the drag was told before the content moved.
        RefreshAllItemSize();
        if (mSelectIndex_ == -1)
            return;
        if (loopListView is { CanMultiSelected: false } list && list.SelectedIndex != mSelectIndex_)
            list.UnSelectIndex(list.SelectedIndex);
        loopListView!.SelectIndex(mSelectIndex_, false);
        OnDragEndCb?.Invoke(mSelectIndex_);
        SetCenter(mSelectIndex_);
    }

    protected override void OnEnable()
    {
        scrollRect!.OnDragEvent.AddListener(refresh);
        scrollRect.OnEndDragEvent.AddListener(choose);
        (loopListView!.LeftOffset, loopListView.RightOffset) = (leftOffset, rightOffset);
    }

    protected override void OnDisable()
    {
        if (!scrollRect)
            return;
        scrollRect!.OnDragEvent.RemoveListener(refresh);
        scrollRect.OnEndDragEvent.RemoveListener(choose);
    }
}
