namespace VeltEngine.UI;

/// <summary>Cells of one size, filled along an axis from a corner.</summary>
public class GridLayoutGroup : LayoutGroup
{
    [SerializeField] Vector2 cellSize_ = new(100, 100);
    [SerializeField] Vector2 spacing_;
    [SerializeField] Constraint constraint_;
    [SerializeField] int constraintCount_ = 2;
    [SerializeField] Corner startCorner_;
    [SerializeField] Axis startAxis_;

    public Vector2 CellSize { get => cellSize_; set => Change(ref cellSize_, value); }
    public Vector2 Spacing { get => spacing_; set => Change(ref spacing_, value); }
    public Constraint Constraint { get => constraint_; set => Change(ref constraint_, value); }
    public int ConstraintCount { get => constraintCount_; set => Change(ref constraintCount_, Math.Max(value, 1)); }
    public Corner StartCorner { get => startCorner_; set => Change(ref startCorner_, value); }
    public Axis StartAxis { get => startAxis_; set => Change(ref startAxis_, value); }

    public override void CalculateLayoutInputHorizontal()
    {
        base.CalculateLayoutInputHorizontal();
        var (fewest, usual) = constraint_ switch
        {
            Constraint.FixedColumnCount => (constraintCount_, constraintCount_),
            Constraint.FixedRowCount => (Divide(RectChildren.Count, constraintCount_), Divide(RectChildren.Count, constraintCount_)),
            _ => (1, (int)MathF.Ceiling(MathF.Sqrt(RectChildren.Count))),
        };
        SetInput(Axis.Horizontal, Width(fewest), Width(usual), -1);

        float Width(int columns) => PaddingOn(Axis.Horizontal) + (cellSize_.X + spacing_.X) * columns - spacing_.X;
    }

    public override void CalculateLayoutInputVertical()
    {
        var height = PaddingOn(Axis.Vertical) + (cellSize_.Y + spacing_.Y) * CellCounts.Rows - spacing_.Y;
        SetInput(Axis.Vertical, height, height, -1);
    }

    // Both axes are known only when the width is.
    public override void SetLayoutHorizontal() { }

    public override void SetLayoutVertical()
    {
        var (columns, rows) = CellCounts;
        var (left, top) = (StartOffset(Axis.Horizontal, Extent(columns, cellSize_.X, spacing_.X)), StartOffset(Axis.Vertical, Extent(rows, cellSize_.Y, spacing_.Y)));
        for (var i = 0; i < RectChildren.Count; i++)
        {
            var (column, row) = startAxis_ == Axis.Horizontal ? (i % columns, i / columns) : (i / rows, i % rows);
            if (startCorner_ is Corner.UpperRight or Corner.LowerRight)
                column = columns - 1 - column;
            if (startCorner_ is Corner.LowerLeft or Corner.LowerRight)
                row = rows - 1 - row;
            Place(RectChildren[i], Axis.Horizontal, left + column * (cellSize_.X + spacing_.X), cellSize_.X);
            Place(RectChildren[i], Axis.Vertical, top + row * (cellSize_.Y + spacing_.Y), cellSize_.Y);
        }
    }

    (int Columns, int Rows) CellCounts
    {
        get
        {
            var count = Math.Max(RectChildren.Count, 1);
            // Rounding must not push the last cell of a full row down.
            const float tolerance = 0.001f;
            var columns = constraint_ switch
            {
                Constraint.FixedColumnCount => constraintCount_,
                Constraint.FixedRowCount => Divide(count, constraintCount_),
                _ => (int)Math.Max(1, MathF.Floor((SizeOn(Axis.Horizontal) - PaddingOn(Axis.Horizontal) + spacing_.X + tolerance) / (cellSize_.X + spacing_.X))),
            };
            columns = Math.Min(columns, count);
            return (columns, Divide(count, columns));
        }
    }

    static int Divide(int count, int by) => (count + by - 1) / by;
    static float Extent(int cells, float size, float spacing) => cells * (size + spacing) - spacing;
}
