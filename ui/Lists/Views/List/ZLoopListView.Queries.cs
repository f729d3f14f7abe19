/*
 * Finds shown cells and measures them against the view. ItemList holds cells of consecutive items,
 * so a cell's place in it is the item's index less that of the first cell: with item 12 first,
 * item 15 is at place 3. Code that changes ItemList must keep this order, or the lookups return
 * the wrong cell.
 */
namespace Orvex.ZUi;

partial class ZLoopListView
{
    public int ShownItemCount => ItemList.Count;
    /// <summary>
    /// Along the scroll direction: the height of a vertical list, the width of a horizontal one.
    /// </summary>
    public float ViewPortSize => SizeOf(mViewPortRectTransform!);

    /// <summary>Null when the item has no cell now.</summary>
    public ZLoopListViewItem? GetShownItemByItemIndex(int itemIndex) => ItemList.Count == 0 ? null : GetShownItemByIndex(itemIndex - ItemList[0].ItemIndex);

    public ZLoopListViewItem? GetItemByItemIndex(int itemIndex) => GetShownItemByItemIndex(itemIndex);

    /// <summary>The cell of the item, or the one that is nearest to it.</summary>
    public ZLoopListViewItem? GetShownItemNearestItemIndex(int itemIndex) =>
        ItemList.Count == 0 ? null : ItemList[Math.Clamp(itemIndex - ItemList[0].ItemIndex, 0, ItemList.Count - 1)];

    /// <param name="index">Among the cells.</param>
    public ZLoopListViewItem? GetShownItemByIndex(int index) => index >= 0 && index < ItemList.Count ? ItemList[index] : null;

    /// <summary>
    /// Throws when the index is outside the shown cells.
    /// </summary>
    public ZLoopListViewItem GetShownItemByIndexWithoutCheck(int index) => ItemList[index];

    public int GetIndexInShownItemList(ZLoopListViewItem? item) => item == null ? -1 : ItemList.IndexOf(item);

    public void DoActionForEachShownItem(Action<ZLoopListViewItem, object?>? action, object? param)
    {
        if (action == null)
            return;
        // Walks ItemList itself, so the action must not add or recycle cells meanwhile.
        foreach (var item in ItemList)
            action(item, param);
    }

    /// <summary>In the view's own units.</summary>
    public Vector3 GetItemCornerPosInViewPort(ZLoopListViewItem item, ItemCornerEnum corner)
    {
        var rect = item.CachedRectTransform.Rect;
        var (x, y) = (corner is ItemCornerEnum.LeftBottom or ItemCornerEnum.LeftTop ? rect.X : rect.X + rect.Width,
            corner is ItemCornerEnum.LeftBottom or ItemCornerEnum.RightBottom ? rect.Y : rect.Y + rect.Height);
        // Goes from the cell's units through world space to the view's, so scrolling and scale are
        // accounted for.
        return mViewPortRectTransform!.InverseTransformPoint(item.CachedRectTransform.TransformPoint(new(x, y)));
    }
}
