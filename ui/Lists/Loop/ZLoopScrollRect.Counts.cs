using Orvex.Utility;
using VeltEngine.UI;

namespace Orvex.ZUi;

// What scripts tell the list about its items.
partial class ZLoopScrollRect
{
    int totalCount_;
    bool needPlayAnim_;

    /// <summary>Less than 0 for a list without end. Written, it changes no cell yet.</summary>
    public int TotalCount { get => totalCount_; set => totalCount_ = value; }

    /// <summary>Of the first and the last cell, which may lie just beyond the view.</summary>
    public int FirstItemIndex => FindShown(0, 1);
    public int LastItemIndex => FindShown(content_ ? content_!.ChildCount - 1 : 0, -1);

    /// <summary>Shows the items anew.</summary>
    /// <param name="displayOffset">The item that comes first in the view.</param>
    /// <param name="playAnim">The cells come in with their animation.</param>
    /// <param name="fillViewRect">Adds empty items until lines fill the view.</param>
    public void UpdateCount(int count, int displayOffset = 0, bool playAnim = false, bool fillViewRect = false)
    {
        (totalCount_, needPlayAnim_) = (count, playAnim);
        ScrollToCell(displayOffset, fillViewRect, Begin()).Forget();
    }

    /// <summary>Shows the end of the list.</summary>
    /// <param name="displayOffset">So many items after the shown ones are left out.</param>
    public void UpdateCountFromEnd(int count, int displayOffset = 0)
    {
        totalCount_ = count;
        RefillCellsFromEnd(displayOffset, Begin()).Forget();
    }

    /// <summary>As <see cref="UpdateCount"/>, until the token is cancelled.</summary>
    /// <param name="onEnd">Hears when the cells are there, or other work has taken the place of this one.</param>
    public void AsyncUpdateCount(int count, int displayOffset, bool playAnim, bool fillViewRect, uint cancelToken, Action? onEnd, Action<Exception>? onException)
    {
        (totalCount_, needPlayAnim_) = (count, playAnim);
        ScrollToCell(displayOffset, fillViewRect, Begin(cancelToken), onEnd).Forget(onException);
    }

    /// <summary>Gives all cells their index again, after the data behind them changed.</summary>
    public void RefreshCells()
    {
        if (!IsActive())
            return;
        var turn = Begin();
        if (itemTypeStart_ >= totalCount_ && totalCount_ > 0)
        {
            RefillCellsFromEnd(0, turn).Forget();
            return;
        }
        itemTypeEnd_ = itemTypeStart_ = totalCount_ == 0 ? 0 : StartOfLine(itemTypeStart_);
        deletedItemTypeStart_ = 0;
        deletedItemTypeEnd_ = content_!.ChildCount;
        while (deletedItemTypeEnd_ > 0 && (totalCount_ < 0 || itemTypeEnd_ < totalCount_))
        {
            // The next child is the next cell: it stays where it is.
            deletedItemTypeEnd_--;
            Bind(content_.GetChild(itemTypeEnd_ - itemTypeStart_), itemTypeEnd_++);
            if (IsOver(turn))
                return;
        }
        ClearTempPool();
        LayoutRebuilder.ForceRebuild(content_);
        if (itemTypeStart_ > 0 && itemTypeEnd_ == totalCount_ && EndsInView())
            RefillCellsFromEnd(0, turn).Forget();
        else
            UpdateCells();
        updateScrollbars(default);
    }

    /// <summary>Gives all cells back; nothing is selected any more.</summary>
    public void ClearCells()
    {
        Begin();
        totalCount_ = itemTypeStart_ = itemTypeEnd_ = deletedItemTypeStart_ = deletedItemTypeEnd_ = 0;
        needPlayAnim_ = false;
        multiSelected_?.Clear();
        if (!content_ || isDropDownRect_ && Name == "template")
            return;
        for (var i = content_!.ChildCount - 1; i >= 0; i--)
            TmpletSource.ReturnObject(content_.GetChild(i), true);
        (content_.SizeDelta, content_.AnchoredPosition) = (contentOrgSize_, contentOrgPos_);
    }

    bool EndsInView() => Span(ScrollMotion.BoundsOf(content_!, ViewRect), Along).Tail < Span(ViewRect.Rect, Along).Tail;

    /// <summary>Brings the cells in together. Null when the content has none.</summary>
    public ZMotweenContainerGroupAnim? GetContainerGroupAnimComp() => content_ ? content_!.GetComponent<ZMotweenContainerGroupAnim>() : null;

    async VeltTask ScrollToCell(int index, bool fillViewRect, Turn turn, Action? onEnd = null)
    {
        var exists = totalCount_ < 0 || index >= 0 && index < totalCount_;
        if (exists || fillViewRect)
        {
            if (needPlayAnim_)
                GetContainerGroupAnimComp()?.ClearAllTweenContainers();
            await RefillCells(exists ? index : 0, fillViewRect, turn);
            if (IsCanceled(turn) || turn.Number <= lastTurnOfFormerLife)
                return;
            if (needPlayAnim_ && !IsOver(turn))
                playAnim();
        }
        else if (totalCount_ == 0)
            ClearCells();
        else
            ZDebug.LogError("{0} invalid index {1}", Scenode.GetCompleteParentsName(), index);
        onEnd?.Invoke();
    }

    void playAnim()
    {
        needPlayAnim_ = false;
        if (GetContainerGroupAnimComp() is { } group)
            group.Restart();
        else
            for (var i = itemTypeStart_; i < itemTypeEnd_; i++)
                getItemByIndex(i)?.OnPlayAnim();
    }

    /// <summary>Null when the item has no cell now.</summary>
    ZLoopScrollRectItem? getItemByIndex(int index) =>
        index < itemTypeStart_ || index >= itemTypeEnd_ ? null
            : content_!.GetChild(index - itemTypeStart_ + deletedItemTypeStart_).GetComponent<ZLoopScrollRectItem>();

    int FindShown(int from, int step)
    {
        if (!content_)
            return 0;
        for (var i = from; i >= 0 && i < content_!.ChildCount; i += step)
        {
            var at = (Vector2)content_.InverseTransformPoint(content_.GetChild(i).Position);
            if (at != Vector2.Zero && content_.Rect.Contains(at))
                return content_.GetChild(i).GetComponent<ZLoopScrollRectItem>()?.Index ?? 0;
        }
        return 0;
    }
}
