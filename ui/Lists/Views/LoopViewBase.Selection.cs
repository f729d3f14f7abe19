namespace Orvex.ZUi;

// Items are selected by their index, whether they have a cell or not.
partial class LoopViewBase
{
    /// <summary>Several items may be selected; clicks also take them out again.</summary>
    public bool mCanMultiSelected;

    /// <summary>A click on the selected item takes it out.</summary>
    public bool mCanCancelSelected;

    /// <summary>What items without a cell are told as soon as they get one.</summary>
    readonly Dictionary<int, bool> mCachedSelectedDict = [];

    public bool CanMultiSelected { get => mCanMultiSelected; set => mCanMultiSelected = value; }
    public bool CanCancelSelected { get => mCanCancelSelected; set => mCanCancelSelected = value; }

    /// <summary>In the order in which they were selected.</summary>
    public List<int> SelectedList { get; } = [];

    /// <summary>-1 when there is none.</summary>
    public int SelectedIndex => SelectedList.Count > 0 ? SelectedList[0] : -1;

    public void OnPointerClickItem(int index, bool isClick)
    {
        if (Shown(index) is { CanSelected: false })
            return;
        if (!IsSelected(index))
        {
            if (!mCanMultiSelected)
                UnSelectIndex(SelectedIndex);
            SelectIndex(index, isClick);
        }
        else if (mCanMultiSelected || mCanCancelSelected)
            UnSelectIndex(index);
    }

    public void SelectIndex(int index, bool isClick)
    {
        if (!IsSelected(index))
            SelectedList.Add(index);
        refreshSelectedItem(index, true, isClick);
    }

    public void UnSelectIndex(int index)
    {
        if (SelectedList.Remove(index))
            refreshSelectedItem(index, false, false);
    }

    /// <param name="ignoreCallback">The cells that are shown hear nothing.</param>
    public void ClearAllSelect(bool ignoreCallback)
    {
        // Cells take themselves out on the way.
        for (var i = SelectedList.Count - 1; i >= 0; i--)
            if (i < SelectedList.Count && !(ignoreCallback && Shown(SelectedList[i])))
                refreshSelectedItem(SelectedList[i], false, false);
        SelectedList.Clear();
    }

    internal bool IsSelected(int index) => SelectedList.Contains(index);

    private protected abstract LoopViewItemBase? Shown(int index);

    private protected void ForgetSelection()
    {
        SelectedList.Clear();
        mCachedSelectedDict.Clear();
    }

    /// <summary>A new cell hears what happened to its item in the meantime.</summary>
    private protected void TellSelection(LoopViewItemBase item)
    {
        if (mCachedSelectedDict.Remove(item.ItemIndex, out var isSelected))
            item.OnSelected(isSelected, false);
    }

    void refreshSelectedItem(int index, bool isSelect, bool isClick)
    {
        if (Shown(index) is { } item)
            item.OnSelected(isSelect, isClick);
        else
            mCachedSelectedDict[index] = isSelect;
    }
}
