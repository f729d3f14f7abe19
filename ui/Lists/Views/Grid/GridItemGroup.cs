/*
 * Holds the cells of one grid line as a doubly linked chain, so that cells can come and go at both
 * ends without moving the others. The links live in the cells themselves, so a cell can be in one
 * chain at a time. First and Last are either both null or both set.
 */
namespace Orvex.ZUi;

/// <summary>The cells of one row, or of one column where those are filled first, as a chain.</summary>
sealed class GridItemGroup
{
    /// <summary>The row or column.</summary>
    public int GroupIndex { get; set; } = -1;

    public ZLoopGridViewItem? First { get; private set; }
    public ZLoopGridViewItem? Last { get; private set; }

    public void AddFirst(ZLoopGridViewItem item)
    {
        (item.PrevItem, item.NextItem) = (null, First);
        if (First == null)
            Last = item;
        else
            First.PrevItem = item;
        First = item;
    }

    public void AddLast(ZLoopGridViewItem item)
    {
        (item.PrevItem, item.NextItem) = (Last, null);
        if (Last == null)
            First = item;
        else
            Last.NextItem = item;
        Last = item;
    }

    /// <summary>
    /// Null when the chain is empty. The removed cell keeps its old NextItem; adding it to a chain
    /// overwrites both links.
    /// </summary>
    public ZLoopGridViewItem? RemoveFirst()
    {
        var removed = First;
        First = removed?.NextItem;
        if (First == null)
            Last = null;
        else
            First.PrevItem = null;
        return removed;
    }

    public ZLoopGridViewItem? RemoveLast()
    {
        var removed = Last;
        Last = removed?.PrevItem;
        if (Last == null)
            First = null;
        else
            Last.NextItem = null;
        return removed;
    }

    /// <summary>
    /// curItem has to be in this chain, as its links decide which neighbours or ends now point to
    /// newItem.
    /// </summary>
    public void ReplaceItem(ZLoopGridViewItem curItem, ZLoopGridViewItem newItem)
    {
        (newItem.PrevItem, newItem.NextItem) = (curItem.PrevItem, curItem.NextItem);
        if (newItem.PrevItem == null)
            First = newItem;
        else
            newItem.PrevItem.NextItem = newItem;
        if (newItem.NextItem == null)
            Last = newItem;
        else
            newItem.NextItem.PrevItem = newItem;
    }

    public ZLoopGridViewItem? Find(int itemIndex)
    {
        var item = First;
        while (item != null && item.ItemIndex != itemIndex)
            item = item.NextItem;
        return item;
    }
}
