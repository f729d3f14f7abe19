using Orvex.ZGame;
using VeltEngine.Events;
using VeltEngine.Lua;

namespace Orvex.ZUi;

/// <summary>Tells which items of a list view are on screen, whenever that changes.</summary>
public sealed class ZLoopListScreenItem : VeltBehaviour
{
    readonly VeltAction<Vector2> valueChange;
    ZLoopListView? zLoopListView;
    int mMinIndex, mMaxIndex;
    ZVeltEvent<int, int>? onShowIndexChange;

    public ZLoopListScreenItem() => valueChange = _ => Report();

    /// <summary>The first and the last one.</summary>
    public ZVeltEvent<int, int> OnShowIndexChange => onShowIndexChange ??= new();

    public void SetLoopListView(ZLoopListView loopListView)
    {
        StopWatching();
        zLoopListView = loopListView;
        loopListView.ScrollRect!.OnValueChanged.AddListener(valueChange);
    }

    /// <summary>The function hears at once what was told last.</summary>
    /// <param name="clear">It replaces those that were added before.</param>
    public void AddListener(LuaFunction? func, bool clear = true)
    {
        OnShowIndexChange.AddListener(func, clear);
        OnShowIndexChange.Invoke(mMinIndex, mMaxIndex);
    }

    public void UnInit()
    {
        StopWatching();
        onShowIndexChange?.RemoveAllListeners();
    }

    void StopWatching()
    {
        if (zLoopListView && zLoopListView!.ScrollRect is { } scroll && scroll)
            scroll.OnValueChanged.RemoveListener(valueChange);
        zLoopListView = null;
    }

    void Report()
    {
        var (min, max) = (-1, -1);
        foreach (var item in zLoopListView!.ItemList)
        {
            if (!IsSeen(item))
                continue;
            min = min < 0 ? item.ItemIndex : Math.Min(min, item.ItemIndex);
            max = Math.Max(max, item.ItemIndex);
        }
        if (min < 0 || min == mMinIndex && max == mMaxIndex)
            return;
        (mMinIndex, mMaxIndex) = (min, max);
        onShowIndexChange?.Invoke(min, max);
    }

    /// <summary>Only lists from top to bottom are looked at from top to bottom, all others from the side.</summary>
    bool IsSeen(ZLoopListViewItem item)
    {
        var (low, high) = (zLoopListView!.GetItemCornerPosInViewPort(item, ItemCornerEnum.LeftBottom), zLoopListView.GetItemCornerPosInViewPort(item, ItemCornerEnum.RightTop));
        var corners = zLoopListView.ViewPortRectLocalCorners;
        return zLoopListView.ArrangeType == ListItemArrangeType.TopToBottom
            ? low.Y < corners[2].Y && high.Y >= corners[0].Y
            : low.X < corners[2].X && high.X > corners[0].X;
    }
}
