using Orvex.Utility;
using VeltEngine.UI;

namespace Orvex.ZUi;

// The children of the content in order: cells that are free, those of the items from start to end, and free ones again.
partial class ZLoopScrollRect
{
    const float LinesBeyondView = 1.5f;

    /// <summary>Cells differ in size, so each is laid out once it shows its item.</summary>
    [SerializeField] bool isMultiItemSize_;

    int itemTypeStart_, itemTypeEnd_;
    int deletedItemTypeStart_, deletedItemTypeEnd_;

    /// <summary>Lines stay until they are so far beyond the view.</summary>
    float threshold_;

    /// <summary>The lines take no room, so none would ever fill the view.</summary>
    bool isFlat_;

    /// <returns>The size of the new line with the space before the next one, or -1 when none came.</returns>
    async VeltTask<float> AddItemAtHeader(Turn turn)
    {
        var count = ContentConstraintCount;
        if (isFlat_ || totalCount_ >= 0 && itemTypeStart_ < count || !await GatherCells(count, turn))
            return -1;
        var (size, isFirst) = (0f, itemTypeStart_ == itemTypeEnd_);
        for (var i = 0; i < count; i++)
        {
            var cell = TakeFree();
            cell.SetSiblingIndex(deletedItemTypeStart_);
            Bind(cell, --itemTypeStart_);
            if (IsOver(turn))
                return -1;
            size = Math.Max(size, GetSize(cell, !isFirst));
        }
        Joined(size, isFirst);
        if (!ReverseDirection)
            Shift(GetVector(size));
        return size;
    }

    /// <inheritdoc cref="AddItemAtHeader"/>
    async VeltTask<float> AddItemAtTail(Turn turn)
    {
        var line = ContentConstraintCount;
        // The last line may have been cut short by the end that the list had then.
        var count = line - (itemTypeEnd_ - itemTypeStart_) % line;
        if (totalCount_ >= 0)
            count = Math.Min(count, totalCount_ - itemTypeEnd_);
        if (isFlat_ || count <= 0 || !await GatherCells(count, turn))
            return -1;
        var (size, isFirst) = (0f, itemTypeStart_ == itemTypeEnd_);
        for (var i = 0; i < count; i++)
        {
            var cell = TakeFree();
            cell.SetSiblingIndex(content_!.ChildCount - 1 - deletedItemTypeEnd_);
            Bind(cell, itemTypeEnd_++);
            if (IsOver(turn))
                return -1;
            size = Math.Max(size, GetSize(cell, !isFirst));
        }
        Joined(size, isFirst);
        if (ReverseDirection)
            Shift(GetVector(-size));
        return size;
    }

    /// <returns>The size of the line that went, or 0.</returns>
    float DeleteItemAtFront()
    {
        var count = Math.Min(ContentConstraintCount, itemTypeEnd_ - itemTypeStart_);
        if (count == 0 || IsMoving && totalCount_ >= 0 && itemTypeEnd_ >= totalCount_ - ContentConstraintCount)
            return 0;
        var size = 0f;
        for (var i = 0; i < count; i++, itemTypeStart_++)
            size = Math.Max(size, GetSize((RectTransform)content_!.GetChild(deletedItemTypeStart_++), true));
        if (!ReverseDirection)
            Shift(GetVector(-size));
        return size;
    }

    /// <inheritdoc cref="DeleteItemAtFront"/>
    float DeleteItemAtTail()
    {
        if (itemTypeStart_ == itemTypeEnd_ || IsMoving && totalCount_ >= 0 && itemTypeStart_ < ContentConstraintCount)
            return 0;
        var size = 0f;
        do
            size = Math.Max(size, GetSize((RectTransform)content_!.GetChild(content_.ChildCount - ++deletedItemTypeEnd_), true));
        while (--itemTypeEnd_ > itemTypeStart_ && (itemTypeEnd_ - itemTypeStart_) % ContentConstraintCount != 0);
        if (ReverseDirection)
            Shift(GetVector(size));
        return size;
    }

    bool IsMoving => dragging_ || Velocity != default;

    /// <summary>Waits until there are cells for a whole line: one that is cut short leaves no trace.</summary>
    async VeltTask<bool> GatherCells(int count, Turn turn)
    {
        while (deletedItemTypeStart_ + deletedItemTypeEnd_ < count)
        {
            var node = await TmpletSource.GetObject();
            if (!node)
                return false;
            var item = node!.GetComponent<ZLoopScrollRectItem>();
            if (IsOver(turn) || !item)
            {
                if (!item)
                    ZDebug.LogError("{0}未添加ZLoopScrollRectItem组件", node.Name);
                TmpletSource.ReturnObject(node.Transform, false);
                return false;
            }
            Adopt(node, item!);
            if (IsOver(turn))
                return false;
            // Nobody sees it before the rest of the line is there.
            if (deletedItemTypeStart_ + deletedItemTypeEnd_ < count)
                node.SetActive(false);
        }
        return !IsOver(turn);
    }

    void Adopt(Scenode node, ZLoopScrollRectItem item)
    {
        node.SetActive(false);
        node.Transform.SetParent(content_, false);
        deletedItemTypeEnd_++;
        node.SetActive(true);
        if (selectedAndForceRebuildLayout_ && !isMultiItemSize_)
            LayoutRebuilder.ForceRebuild((RectTransform)node.Transform);
        item.Init(this);
        onAddItemEvent_?.Invoke(item);
    }

    RectTransform TakeFree()
    {
        if (deletedItemTypeStart_ == 0)
            return (RectTransform)content_!.GetChild(content_.ChildCount - deletedItemTypeEnd_--);
        deletedItemTypeStart_--;
        return (RectTransform)content_!.GetChild(0);
    }

    void Bind(Transform cell, int index)
    {
        cell.Scenode.SetActiveEx(true);
        var item = cell.GetComponent<ZLoopScrollRectItem>()!;
        item.SetGoName(TmpletSource.GetObjectName());
        item.Index = index;
        if (isMultiItemSize_)
            LayoutRebuilder.ForceRebuild((RectTransform)cell);
        if (needPlayAnim_)
            item.OnBeforePlayAnim();
    }

    void Joined(float size, bool isFirst)
    {
        threshold_ = Math.Max(threshold_, size * LinesBeyondView);
        isFlat_ = size + (isFirst ? ContentSpacing : 0) <= 0;
        if (isFlat_)
            ZDebug.LogError("{0} has cells without a size", Scenode.GetCompleteParentsName());
    }

    /// <summary>Gives back the cells that are free.</summary>
    void ClearTempPool()
    {
        while (deletedItemTypeStart_ > 0)
        {
            deletedItemTypeStart_--;
            TmpletSource.ReturnObject(content_!.GetChild(0), true);
        }
        while (deletedItemTypeEnd_ > 0)
        {
            deletedItemTypeEnd_--;
            TmpletSource.ReturnObject(content_!.GetChild(content_.ChildCount - 1), true);
        }
    }
}
