/*
 * Arranges children in a grid in four steps that build on each other. The horizontal input reports
 * widths from the number of columns, SetLayoutHorizontal gives children their size, the vertical
 * input derives the height from the columns that fit the width, and SetLayoutVertical places
 * everything. Lines, Span and Fitting convert between children, cells and lengths.
 */
namespace VeltEngine.UI;

/// <summary>Children in cells of one size, line by line.</summary>
public class GridLayoutGroup : LayoutGroup
{
    /// <summary>Keeps a cell that fits exactly from being lost to rounding.</summary>
    const float Tolerance = 0.001f;

    [SerializeField] Vector2 cellSize_ = new(100, 100);
    [SerializeField] Vector2 spacing_;
    [SerializeField] Constraint constraint_;
    [SerializeField] int constraintCount_ = 2;
    [SerializeField] Corner startCorner_;
    [SerializeField] Axis startAxis_;

    public Vector2 CellSize { get => cellSize_; set => Change(ref cellSize_, value); }
    public Vector2 Spacing { get => spacing_; set => Change(ref spacing_, value); }
    /// <summary>Flexible takes as many columns as fit.</summary>
    public Constraint Constraint { get => constraint_; set => Change(ref constraint_, value); }
    /// <summary>
    /// At least 1, because Lines divides by it.
    /// </summary>
    public int ConstraintCount { get => constraintCount_; set => Change(ref constraintCount_, Math.Max(1, value)); }
    /// <summary>Where the first child stands.</summary>
    public Corner StartCorner { get => startCorner_; set => Change(ref startCorner_, value); }
    /// <summary>Whether lines are rows or columns.</summary>
    public Axis StartAxis { get => startAxis_; set => Change(ref startAxis_, value); }

    int Children => RectChildren.Count;

    public override void CalculateLayoutInputHorizontal()
    {
        base.CalculateLayoutInputHorizontal();
        // A flexible grid can shrink to one column and prefers a square: 7 children give a root of
        // 2.65, so 3 columns. With 2 fixed rows the same 7 need 4 columns.
        var (min, preferred) = constraint_ switch
        {
            Constraint.FixedColumnCount => (constraintCount_, constraintCount_),
            Constraint.FixedRowCount => (Lines(Children, constraintCount_), Lines(Children, constraintCount_)),
            _ => (1, (int)MathF.Ceiling(MathF.Sqrt(Children))),
        };
        SetSizes(Axis.Horizontal, Span(Axis.Horizontal, min) + PaddingOn(Axis.Horizontal), Span(Axis.Horizontal, preferred) + PaddingOn(Axis.Horizontal), -1);
    }

    public override void CalculateLayoutInputVertical()
    {
        // Flexible rows depend on the group's present width, so that must be set before this pass.
        var rows = constraint_ switch
        {
            Constraint.FixedColumnCount => Lines(Children, constraintCount_),
            Constraint.FixedRowCount => constraintCount_,
            _ => Lines(Children, Fitting(Axis.Horizontal)),
        };
        var height = Span(Axis.Vertical, rows) + PaddingOn(Axis.Vertical);
        SetSizes(Axis.Vertical, height, height, -1);
    }

    /// <summary>Places only depend on the width after it is final, so all of them are given in the second pass.</summary>
    public override void SetLayoutHorizontal()
    {
        foreach (var child in RectChildren)
        {
            // Both anchors in the parent's upper left corner make SizeDelta the size itself.
            child.AnchorMin = child.AnchorMax = Vector2.Up;
            child.SizeDelta = cellSize_;
        }
    }

    public override void SetLayoutVertical()
    {
        // Without children the upper limit of the clamp below would be 0, under its lower limit of
        // 1, and Math.Clamp would throw.
        if (Children == 0)
            return;
        var (columns, rows) = constraint_ switch
        {
            Constraint.FixedColumnCount => (constraintCount_, Lines(Children, constraintCount_)),
            Constraint.FixedRowCount => (Lines(Children, constraintCount_), constraintCount_),
            _ => (Fitting(Axis.Horizontal), Fitting(Axis.Vertical)),
        };
        var byRows = startAxis_ == Axis.Horizontal;
        var perLine = byRows ? columns : rows;
        // Only cells in use count for the alignment: 2 children where 5 fit make a block of 2.
        // perLine itself stays uncapped for the division below.
        var (inLine, lines) = (Math.Clamp(perLine, 1, Children), Lines(Children, perLine));
        (columns, rows) = byRows ? (inLine, lines) : (lines, inLine);
        var (left, top) = (StartOf(Axis.Horizontal, Span(Axis.Horizontal, columns)), StartOf(Axis.Vertical, Span(Axis.Vertical, rows)));
        for (var i = 0; i < Children; i++)
        {
            var (line, place) = Math.DivRem(i, perLine);
            var (x, y) = byRows ? (place, line) : (line, place);
            // Other corners mirror the index: of 3 columns, 0 becomes 2.
            if (startCorner_ is Corner.UpperRight or Corner.LowerRight)
                x = columns - 1 - x;
            if (startCorner_ is Corner.LowerLeft or Corner.LowerRight)
                y = rows - 1 - y;
            Place(RectChildren[i], Axis.Horizontal, left + x * (cellSize_.X + spacing_.X), cellSize_.X);
            Place(RectChildren[i], Axis.Vertical, top + y * (cellSize_.Y + spacing_.Y), cellSize_.Y);
        }
    }

    /// <summary>
    /// Division rounded up: 7 children at 3 per line give 3. It is done in long because Fitting may
    /// return int.MaxValue.
    /// </summary>
    static int Lines(int children, int perLine) => (int)(((long)children + perLine - 1) / perLine);

    /// <summary>
    /// There is one gap less than cells: 3 cells of 100 with spacing 10 take 3 * 110 - 10 = 320. No
    /// cells would give -10, hence the floor of 0.
    /// </summary>
    float Span(Axis axis, int cells) => Math.Max(cells * On(cellSize_ + spacing_, axis) - On(spacing_, axis), 0);

    /// <summary>How many cells the group's own size takes.</summary>
    int Fitting(Axis axis)
    {
        var step = On(cellSize_ + spacing_, axis);
        // Reverses Span: a width of 320 without padding gives 330.001 / 110, so 3. At least one
        // cell is taken even if it is too large, and a step of 0 or less puts all children in one
        // line.
        return step <= 0 ? int.MaxValue : (int)Math.Clamp(MathF.Floor((SizeOn(axis) - PaddingOn(axis) + On(spacing_, axis) + Tolerance) / step), 1, int.MaxValue / 2);
    }
}
