namespace VeltEngine;

/// <summary>
/// A rectangle that hangs on its parent's: anchors are fractions of the parent's area, the rest are units. Its place in the
/// hierarchy follows from that, and writing the local position changes the anchored one.
/// </summary>
public sealed partial class RectTransform : Transform
{
    [SerializeField] Vector2 anchorMin_ = new(0.5f, 0.5f);
    [SerializeField] Vector2 anchorMax_ = new(0.5f, 0.5f);
    [SerializeField] Vector2 pivot_ = new(0.5f, 0.5f);
    [SerializeField] Vector2 anchoredPosition_;
    [SerializeField] Vector2 sizeDelta_ = new(100, 100);
    Vector2 size = new(100, 100);
    bool isPlacing;

    public Vector2 AnchorMin { get => anchorMin_; set => Change(ref anchorMin_, value); }
    public Vector2 AnchorMax { get => anchorMax_; set => Change(ref anchorMax_, value); }
    public Vector2 AnchoredPosition { get => anchoredPosition_; set => Change(ref anchoredPosition_, value); }
    /// <summary>Size beyond what the anchors span.</summary>
    public Vector2 SizeDelta { get => sizeDelta_; set => Change(ref sizeDelta_, value); }

    public Vector2 Pivot
    {
        get => pivot_;
        set
        {
            if (pivot_.Equals(value))
                return;
            pivot_ = value;
            Refresh(areaMoved: true);
        }
    }

    /// <summary>Lower left corner, measured from the lower anchor.</summary>
    public Vector2 OffsetMin
    {
        get => anchoredPosition_ - Multiply(sizeDelta_, pivot_);
        set
        {
            var moved = value - OffsetMin;
            sizeDelta_ -= moved;
            anchoredPosition_ += Multiply(moved, Vector2.One - pivot_);
            Refresh();
        }
    }

    /// <summary>Upper right corner, measured from the upper anchor.</summary>
    public Vector2 OffsetMax
    {
        get => anchoredPosition_ + Multiply(sizeDelta_, Vector2.One - pivot_);
        set
        {
            var moved = value - OffsetMax;
            sizeDelta_ += moved;
            anchoredPosition_ += Multiply(moved, pivot_);
            Refresh();
        }
    }

    /// <summary>The area, measured from the pivot.</summary>
    public Rect Rect => new(-pivot_.X * size.X, -pivot_.Y * size.Y, size.X, size.Y);

    public void SetSizeWithCurrentAnchors(Axis axis, float size)
    {
        var (_, parent) = ParentArea;
        var delta = sizeDelta_;
        if (axis == Axis.Horizontal)
            delta.X = size - (anchorMax_.X - anchorMin_.X) * parent.X;
        else
            delta.Y = size - (anchorMax_.Y - anchorMin_.Y) * parent.Y;
        SizeDelta = delta;
    }

    /// <summary>Bottom left, top left, top right, bottom right.</summary>
    public void GetLocalCorners(Vector3[] c)
    {
        var r = Rect;
        c[0] = new Vector3(r.X, r.Y);
        c[1] = new Vector3(r.X, r.Y + r.Height);
        c[2] = new Vector3(r.X + r.Width, r.Y + r.Height);
        c[3] = new Vector3(r.X + r.Width, r.Y);
    }

    public void GetWorldCorners(Vector3[] c)
    {
        GetLocalCorners(c);
        for (var i = 0; i < 4; i++)
            c[i] = TransformPoint(c[i]);
    }

    void Change(ref Vector2 field, Vector2 value)
    {
        if (field.Equals(value))
            return;
        field = value;
        Refresh();
    }

    static Vector2 Multiply(Vector2 a, Vector2 b) => new(a.X * b.X, a.Y * b.Y);
}
