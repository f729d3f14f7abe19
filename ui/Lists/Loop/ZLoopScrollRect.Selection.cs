using VeltEngine.UI;

namespace Orvex.ZUi;

// Items are selected by their index, whether they have a cell or not.
partial class ZLoopScrollRect
{
    /// <summary>Clicks add items to the selection and take them out of it.</summary>
    public bool CanMultiSelected;

    /// <summary>Cells change their size with the selection.</summary>
    [SerializeField] bool selectedAndForceRebuildLayout_;

    ZList<int>? multiSelected_;

    /// <summary>In the order in which they were selected. Null while the list is put away.</summary>
    public ZList<int>? MultiSelected => multiSelected_;

    /// <summary>-1 when there is none.</summary>
    public int SelectedIndex => multiSelected_ is { Count: > 0 } selected ? selected[0] : -1;

    /// <param name="isNotUnSelect">Keeps an item selected that is so already.</param>
    public void OnPointerClickItem(int index, bool isNotUnSelect)
    {
        if (index == -1)
            return;
        if (!IsSelected(index))
        {
            if (!CanMultiSelected)
                UnSelectIndex(SelectedIndex);
            multiSelected_!.Add(index);
            refreshSelectedItem(index, true);
        }
        else if (CanMultiSelected && !isNotUnSelect)
            UnSelectIndex(index);
    }

    public void UnSelectIndex(int index)
    {
        if (multiSelected_?.Remove(index) == true)
            refreshSelectedItem(index, false);
    }

    public void ClearAllSelect()
    {
        if (multiSelected_ == null)
            return;
        // Cells take themselves out on the way.
        for (var i = multiSelected_.Count - 1; i >= 0; i--)
            refreshSelectedItem(multiSelected_[i], false);
        multiSelected_.Clear();
    }

    internal bool IsSelected(int index) => multiSelected_ != null && ZListUtils.Contains(multiSelected_, index);

    void refreshSelectedItem(int index, bool isSelect)
    {
        if (index >= 0 && index < totalCount_)
            getItemByIndex(index)?.OnSelected(isSelect);
        if (selectedAndForceRebuildLayout_)
            LayoutRebuilder.ForceRebuild(ViewRect);
    }
}
