/*
 * Sets the size of its own rectangle from a ratio whenever it is enabled, its dimensions change or
 * a property is set. All of these lead to Fit, so the layout passes have nothing to do.
 */
using VeltEngine.EventSystems;

namespace VeltEngine.UI;

/// <summary>Keeps the proportions of its rectangle, alone or against the parent's size.</summary>
public class AspectRatioFitter : UIBehaviour, ILayoutSelfController
{
    [SerializeField] AspectMode aspectMode_;
    [SerializeField] float aspectRatio_ = 1;
    bool isFitting;

    public AspectMode AspectMode
    {
        get => aspectMode_;
        set
        {
            aspectMode_ = value;
            Fit();
        }
    }

    /// <summary>Width for a height of 1.</summary>
    public float AspectRatio
    {
        get => aspectRatio_;
        set
        {
            aspectRatio_ = value;
            Fit();
        }
    }

    public virtual void SetLayoutHorizontal() { }
    public virtual void SetLayoutVertical() { }

    protected override void OnEnable() => Fit();

    protected override void OnRectTransformDimensionsChange() => Fit();

    void Fit()
    {
        if (isFitting || aspectMode_ == AspectMode.None || aspectRatio_ <= 0 || Transform is not RectTransform rect || !IsActive())
            return;
        // Setting the size can raise OnRectTransformDimensionsChange, which calls Fit again; the
        // flag stops that recursion.
        isFitting = true;
        if (aspectMode_ == AspectMode.WidthControlsHeight)
            rect.SetSizeWithCurrentAnchors(Axis.Vertical, rect.Rect.Width / aspectRatio_);
        else if (aspectMode_ == AspectMode.HeightControlsWidth)
            rect.SetSizeWithCurrentAnchors(Axis.Horizontal, rect.Rect.Height * aspectRatio_);
        else if (rect.Parent is RectTransform parent)
        {
            var area = parent.Rect.Size;
            // Stretched anchors let this one hear when the parent's size changes.
            (rect.AnchorMin, rect.AnchorMax, rect.AnchoredPosition) = (Vector2.Zero, Vector2.One, Vector2.Zero);
            // For a parent of 200 by 100 and ratio 1, full width would need a height of 200, which
            // covers the parent. Enveloping takes that, 200 by 200; fitting goes by height, 100 by
            // 100.
            var byWidth = area.X / aspectRatio_ >= area.Y == (aspectMode_ == AspectMode.EnvelopeParent);
            // With stretched anchors SizeDelta is the difference from the parent's size, hence the
            // subtraction.
            rect.SizeDelta = (byWidth ? new Vector2(area.X, area.X / aspectRatio_) : new Vector2(area.Y * aspectRatio_, area.Y)) - area;
        }
        isFitting = false;
    }
}
