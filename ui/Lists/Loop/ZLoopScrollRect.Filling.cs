using VeltEngine.UI;

namespace Orvex.ZUi;

// Cells come from a source that may take its time. One piece of work goes on at a time, and the newest wins.
partial class ZLoopScrollRect
{
    /// <param name="Token">That of a caller who may cancel it.</param>
    readonly record struct Turn(int Number, uint? Token);

    /// <summary>The number of the newest work.</summary>
    int turn_;

    /// <summary>That of the last work before the list was put away.</summary>
    int lastTurnOfFormerLife;

    /// <summary>The list is filled anew: moves bring no cells meanwhile.</summary>
    bool isChangingCells_;

    /// <summary>What still goes on ends at its next wait.</summary>
    Turn Begin(uint? token = null)
    {
        isChangingCells_ = false;
        return new Turn(++turn_, token);
    }

    bool IsOver(Turn turn) => turn.Number != turn_ || IsCanceled(turn);

    static bool IsCanceled(Turn turn) => turn.Token is { } token && ZCancelSource.IsCanceled(token);

    async VeltTask RefillCells(int offset, bool fillViewRect, Turn turn)
    {
        if (!content_)
            return;
        BeginRefill();
        try
        {
            var room = OnAxis(ViewRect.Rect.Size, Along);
            if (fillViewRect && !await FillCount(room, turn))
                return;
            itemTypeStart_ = itemTypeEnd_ = StartOfLine(ReverseDirection ? totalCount_ - offset : offset);
            var filled = await AddLines(atTail: !ReverseDirection, 0, room, turn);
            await AddLines(atTail: ReverseDirection, filled, room, turn);
        }
        finally
        {
            EndRefill(turn);
        }
        if (!IsOver(turn))
            Settle(atEnd: false);
    }

    /// <param name="endItem">So many items beyond the shown ones are left out.</param>
    async VeltTask RefillCellsFromEnd(int endItem, Turn turn)
    {
        if (!content_)
            return;
        BeginRefill();
        try
        {
            var room = OnAxis(ViewRect.Rect.Size, Along);
            var end = ReverseDirection ? endItem : Math.Max(totalCount_ - endItem, 0);
            itemTypeStart_ = itemTypeEnd_ = StartOfLine(end);
            // The last line may not be full.
            var filled = itemTypeEnd_ < end ? Math.Max(await AddItemAtTail(turn), 0) : 0;
            filled = await AddLines(atTail: ReverseDirection, filled, room, turn);
            await AddLines(atTail: !ReverseDirection, filled, room, turn);
        }
        finally
        {
            EndRefill(turn);
        }
        if (!IsOver(turn))
            Settle(atEnd: true);
    }

    /// <summary>The cells that are there will be used again.</summary>
    void BeginRefill()
    {
        (isChangingCells_, isFlat_, Velocity) = (true, false, default);
        itemTypeEnd_ = itemTypeStart_;
        (deletedItemTypeStart_, deletedItemTypeEnd_) = ReverseDirection ? (content_!.ChildCount, 0) : (0, content_!.ChildCount);
    }

    /// <summary>Also one that failed or was cancelled, unless the cells belong to a newer one.</summary>
    void EndRefill(Turn turn)
    {
        if (turn.Number != turn_)
            return;
        isChangingCells_ = false;
        ClearTempPool();
    }

    /// <returns>How much of the room is filled then.</returns>
    async VeltTask<float> AddLines(bool atTail, float filled, float room, Turn turn)
    {
        while (filled < room)
        {
            var size = atTail ? await AddItemAtTail(turn) : await AddItemAtHeader(turn);
            if (size < 0)
                break;
            filled += size;
        }
        return filled;
    }

    /// <summary>Puts the first or the last line at its edge of the view.</summary>
    void Settle(bool atEnd)
    {
        LayoutRebuilder.ForceRebuild(content_!);
        var beyond = atEnd ? Math.Max(OnAxis(content_!.Rect.Size, Along) - OnAxis(ViewRect.Rect.Size, Along), 0) : 0;
        var at = content_!.AnchoredPosition;
        at += GetVector((ReverseDirection ? -beyond : beyond) - GetDimension(at));
        content_.AnchoredPosition = contentStartPosition_ = at;
        // The content may have been on its way back to an edge while cells were loading.
        Velocity = default;
        Measure();
        updateScrollbars(default);
        updatePrevData();
    }

    /// <summary>Raises the count until whole lines fill the view.</summary>
    /// <returns>False when there are no cells to be had.</returns>
    async VeltTask<bool> FillCount(float room, Turn turn)
    {
        var size = await asyncGetSize(turn);
        if (size <= 0)
            return false;
        var line = ContentConstraintCount;
        var least = line * (int)MathF.Ceiling(room / size);
        if (totalCount_ < least)
            totalCount_ = least;
        else if (totalCount_ > least)
            totalCount_ += line - totalCount_ % line;
        return true;
    }

    /// <summary>Measures a cell that never joins the list.</summary>
    async VeltTask<float> asyncGetSize(Turn turn)
    {
        var node = await TmpletSource.GetObject();
        if (!node)
            return 0;
        var size = 0f;
        if (!IsOver(turn))
        {
            var cell = (RectTransform)node!.Transform;
            cell.SetParent(content_, false);
            node.SetActive(true);
            LayoutRebuilder.ForceRebuild(cell);
            size = GetSize(cell, true);
            initContentConstraintCount();
        }
        TmpletSource.ReturnObject(node!.Transform, false);
        return size;
    }
}
