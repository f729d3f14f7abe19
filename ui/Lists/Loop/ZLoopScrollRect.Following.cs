/*
 * Fits the cells to the view after a move: lines too far outside it go, lines are added until it
 * is covered, and the layout is then rebuilt and measured. When the view has left the cells
 * altogether, TurnPages() first moves the item range close to it. Until that rebuild, head and
 * tail are kept by arithmetic alone. Adding a line awaits, so IsOver() is asked after each await
 * whether this turn may still touch the list.
 */
using VeltEngine.UI;

namespace Orvex.ZUi;

// Brings the cells in line with the view after every move of the content. Distances are seen along the list.
partial class ZLoopScrollRect
{
    void UpdateCells()
    {
        if (isChangingCells_ || !content_)
            Measure();
        else
            UpdateCells(Begin()).Forget();
    }

    async VeltTask UpdateCells(Turn turn)
    {
        var isChanged = await UpdateItems(turn);
        if (IsOver(turn))
            return;
        if (isChanged)
        {
            // The rebuild gives the content its new size, so Measure() has to come after it.
            ClearTempPool();
            LayoutRebuilder.ForceRebuild(content_!);
        }
        Measure();
    }

    async VeltTask<bool> UpdateItems(Turn turn)
    {
        var (viewHead, viewTail) = Span(ViewRect.Rect, Along);
        var (head, tail) = Span(ScrollMotion.BoundsOf(content_!, ViewRect), Along);
        var isChanged = itemTypeStart_ < itemTypeEnd_ && (viewTail < head || viewHead > tail) && TurnPages(viewHead, viewTail, ref head, ref tail);

        // The 1 only lets the loop start; a size of 0 says that nothing was deleted and ends it.
        for (var size = 1f; size > 0 && viewTail < tail - threshold_; tail -= size)
            isChanged |= (size = DeleteItemAtTail()) > 0;
        for (var size = 1f; size > 0 && viewHead > head + threshold_; head += size)
            isChanged |= (size = DeleteItemAtFront()) > 0;

        // One line stays, however far the view is beyond the list's ends.
        for (var size = 1f; size > 0 && (viewTail > tail || itemTypeStart_ == itemTypeEnd_); tail += size)
        {
            size = await AddItemAtTail(turn);
            if (IsOver(turn))
                return false;
            isChanged |= size > 0;
        }
        for (var size = 1f; size > 0 && (viewHead < head || itemTypeStart_ == itemTypeEnd_); head -= size)
        {
            size = await AddItemAtHeader(turn);
            if (IsOver(turn))
                return false;
            isChanged |= size > 0;
        }
        return isChanged;
    }

    /// <summary>The view is past all cells: skips what lies in between instead of going there line by line.</summary>
    bool TurnPages(float viewHead, float viewTail, ref float head, ref float tail)
    {
        var count = ContentConstraintCount;
        var size = tail - head;
        // Three lines that take 320 with a spacing of 10 give (320 - 20) / 3 + 10 = 110 from line
        // to line.
        var step = (size - ContentSpacing * (CurrentLines - 1)) / CurrentLines + ContentSpacing;
        if (step <= 0)
            return false;
        var shown = itemTypeEnd_ - itemTypeStart_;
        if (viewTail < head)
        {
            deletedItemTypeEnd_ += shown;
            var lines = (int)MathF.Floor((head - viewTail) / step);
            if (totalCount_ >= 0)
                lines = Math.Min(lines, itemTypeStart_ / count);
            itemTypeEnd_ = itemTypeStart_ -= lines * count;
            head -= lines * step;
            tail = head;
            // With ReverseDirection the tail is the end to place, and it also moves back by the
            // size of the cells that go.
            Shift(GetVector(lines * step + (ReverseDirection ? size : 0)));
        }
        else
        {
            deletedItemTypeStart_ += shown;
            var next = itemTypeStart_ + CurrentLines * count;
            var lines = (int)MathF.Floor((viewHead - tail) / step);
            // The limit leaves a last page to fill and can lead back: of 100 items in single lines
            // with 85 to 94 shown, next is 95, the limit is 90 - 95 = -5, and the range begins at
            // 90.
            if (totalCount_ >= 0)
                lines = Math.Min(lines, (StartOfLine(Math.Max(totalCount_ - shown, 0)) - next) / count);
            itemTypeStart_ = itemTypeEnd_ = next + lines * count;
            tail += lines * step;
            head = tail;
            Shift(GetVector(-lines * step - (ReverseDirection ? 0 : size)));
        }
        return true;
    }
}
