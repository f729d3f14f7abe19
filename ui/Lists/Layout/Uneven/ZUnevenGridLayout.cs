using VeltEngine.UI;

namespace Orvex.ZUi;

/// <summary>Breaks its children into rows by their widths. Each call lays out new children; those of the last one go.</summary>
public sealed class ZUnevenGridLayout : VeltBehaviour, IWidget
{
    /// <summary>A row, with a layout for what is in it. It is as wide as all rows are.</summary>
    [SerializeField] Scenode? itemRootTemplate_;

    readonly List<Scenode> rows = [];

    public string DefaultName => "ZUnevenGridLayout";
    public string ShortName => "unevenLayout";

    public void Init() { }
    public void UnInit() => resetLayout();
    public void ClearAll() { }

    public void SetLayoutGroup()
    {
        resetLayout();
        if (!itemRootTemplate_ || itemRootTemplate_!.GetComponent<HorizontalLayoutGroup>() is not { } layout)
        {
            ZDebug.LogError("{0}: the row template has no horizontal layout group", ZTransformUtility.GetHierarchyPath(Transform));
            return;
        }
        var rowOf = new List<(Transform Item, int Row)>();
        var (lineWidth, row, inRow, width) = (((RectTransform)itemRootTemplate_.Transform).Rect.Width, 0, 0, 0f);
        foreach (var child in Transform)
        {
            var own = ((RectTransform)child).Rect.Width + layout.Padding.Left + layout.Padding.Right;
            width += own + layout.Spacing * inRow;
            if (width > lineWidth)
            {
                if (own > lineWidth)
                {
                    ZDebug.LogError("单个子元素已经超过最长长度了！！检查子元素大小或ItemRoot的Layout布局设置");
                    return;
                }
                (row, inRow, width) = (row + 1, 0, own);
            }
            rowOf.Add((child, row));
            inRow++;
        }
        foreach (var (item, at) in rowOf)
        {
            if (at == rows.Count)
                rows.Add(MakeRow());
            item.SetParent(rows[at].Transform);
        }
        LayoutRebuilder.ForceRebuild((RectTransform)Transform);
    }

    protected override void OnDestroy() => UnInit();

    Scenode MakeRow()
    {
        var made = VeltObject.Instantiate(itemRootTemplate_!, Transform);
        made.SetActive(true);
        return made;
    }

    void resetLayout()
    {
        foreach (var made in rows)
            if (made)
            {
                // It leaves at once, so that nobody counts it any more.
                made.Transform.SetParent(Transform.Parent);
                VeltObject.Destroy(made);
            }
        rows.Clear();
    }
}
