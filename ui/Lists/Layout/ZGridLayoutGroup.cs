using VeltEngine.UI;

namespace Orvex.ZUi;

/// <summary>A grid that tells how many columns and rows it has made.</summary>
public sealed class ZGridLayoutGroup : GridLayoutGroup, IWidget
{
    /// <summary>As in the grid itself: a cell that fits exactly is not lost to rounding.</summary>
    const float Tolerance = 0.001f;

    public string DefaultName => "ZGridLayoutGroup";
    public string ShortName => "GLayoutGroup";

    public int ColumnCount { get; private set; }
    public int RowCount { get; private set; }

    RectTransform Own => (RectTransform)Transform;

    public void Init() { }
    public void UnInit() { }
    public void ClearAll() { }

    public void SetItemCellSize(float x, float y) => CellSize = new(x, y);

    public override void SetLayoutHorizontal()
    {
        base.SetLayoutHorizontal();
        calculateCount();
    }

    public override void SetLayoutVertical()
    {
        base.SetLayoutVertical();
        calculateCount();
    }

    /// <summary>Where the columns that fit end, at half the height, on the screen.</summary>
    public Vector3 GetFillRangeLeftScreenPos()
    {
        var area = Own.Rect;
        var end = area.X + (float)Fitting(Axis.Horizontal) * (CellSize.X + Spacing.X);
        return ZTransformUtility.WorldToScreenPoint(Own.TransformPoint(new Vector3(end, area.Center.Y)), true, null);
    }

    void calculateCount()
    {
        var children = RectChildren.Count;
        (ColumnCount, RowCount) = Constraint switch
        {
            Constraint.FixedColumnCount => (ConstraintCount, Lines(children)),
            Constraint.FixedRowCount => (Lines(children), ConstraintCount),
            _ => (Fitting(Axis.Horizontal), Fitting(Axis.Vertical)),
        };
    }

    /// <summary>One line is there before its first cell.</summary>
    int Lines(int children) => Math.Max((int)MathF.Ceiling((float)children / ConstraintCount), 1);

    int Fitting(Axis axis)
    {
        var step = On(CellSize + Spacing, axis);
        return step <= 0 ? int.MaxValue : (int)Math.Clamp(MathF.Floor((SizeOn(axis) - PaddingOn(axis) + On(Spacing, axis) + Tolerance) / step), 1, int.MaxValue);
    }
}
