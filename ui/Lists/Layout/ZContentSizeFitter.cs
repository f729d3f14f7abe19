/*
 * Takes part in the layout pass: SetLayoutHorizontal and SetLayoutVertical each hand one axis to
 * Fit, which has AreValid check the limits and then sets the size. The mode setters, enabling and
 * changes of the rectangle only mark it for a rebuild, so a new size comes with the next pass.
 */
using VeltEngine.EventSystems;
using VeltEngine.UI;

namespace Orvex.ZUi;

/// <summary>Gives its rectangle the size that its content asks for, within limits.</summary>
public sealed partial class ZContentSizeFitter : UIBehaviour, ILayoutSelfController, IWidget
{
    public const string DEFAULT_NAME = "ContentSizeFitter";
    public const string SHORT_NAME = "ContentSizeFitter";

    /// <summary>
    /// The four limits are read only by the modes that are named for them. Below 0, a maximum, or a
    /// minimum that is used alone, is refused and the size stays as it is.
    /// </summary>
    [SerializeField] float maxWidth_ = -1;
    [SerializeField] float maxHeight_ = -1;
    [SerializeField] float minWidth_ = -1;
    [SerializeField] float minHeight_ = -1;
    [SerializeField] ZFitMode m_HorizontalFit;
    [SerializeField] ZFitMode m_VerticalFit;

    public string DefaultName => DEFAULT_NAME;
    public string ShortName => SHORT_NAME;

    /// <summary>Counts from the next layout on.</summary>
    public float MaxHeight { get => maxHeight_; set => maxHeight_ = value; }

    public ZFitMode horizontalFit { get => m_HorizontalFit; set => Change(ref m_HorizontalFit, value); }
    public ZFitMode verticalFit { get => m_VerticalFit; set => Change(ref m_VerticalFit, value); }

    RectTransform Rect => (RectTransform)Transform;

    public void Init() { }
    public void UnInit() { }
    public void ClearAll() { }

    public void SetLayoutHorizontal() => Fit(Axis.Horizontal, m_HorizontalFit, minWidth_, maxWidth_);

    public void SetLayoutVertical() => Fit(Axis.Vertical, m_VerticalFit, minHeight_, maxHeight_);

    protected override void OnEnable() => SetDirty();
    /// <summary>
    /// Marks directly, without the test of IsActive in SetDirty, so that the layout is done again
    /// even though this component is going out of use.
    /// </summary>
    protected override void OnDisable() => LayoutRebuilder.MarkForRebuild(Rect);
    /// <summary>
    /// A size set from elsewhere thus leads to a new pass, in which Fit sets its own again on the
    /// axes that it controls.
    /// </summary>
    protected override void OnRectTransformDimensionsChange() => SetDirty();

    void Fit(Axis axis, ZFitMode mode, float min, float max)
    {
        if (mode == ZFitMode.Unconstrained || !AreValid(axis, mode, min, max))
            return;
        var preferred = LayoutUtility.GetPreferredSize(Rect, axis);
        // With limits 100 and 300, a preferred 80, 200 or 350 is clamped to 100, 200 or 300.
        // Math.Clamp throws when min is above max, which AreValid has ruled out by now.
        Rect.SetSizeWithCurrentAnchors(axis, mode switch
        {
            ZFitMode.MinSize => LayoutUtility.GetMinSize(Rect, axis),
            ZFitMode.PreferredUntilMinSize => Math.Max(preferred, min),
            ZFitMode.PreferredUntilMaxSize => Math.Min(preferred, max),
            ZFitMode.PreferredUntilMinOrMaxSize => Math.Clamp(preferred, min, max),
            _ => preferred,
        });
    }

    bool AreValid(Axis axis, ZFitMode mode, float min, float max)
    {
        var side = axis == Axis.Horizontal ? "Width" : "Height";
        switch (mode)
        {
            case ZFitMode.PreferredUntilMinSize when min < 0:
                ZDebug.LogError("{0} : {1} can't be less than 0", ZTransformUtility.GetHierarchyPath(Transform), "min" + side);
                return false;
            case ZFitMode.PreferredUntilMaxSize when max < 0:
                ZDebug.LogError("{0} : {1} can't be less than 0", ZTransformUtility.GetHierarchyPath(Transform), "max" + side);
                return false;
            // Equal limits are allowed. With both at -1 this case doesn't apply, and the next one
            // refuses them.
            case ZFitMode.PreferredUntilMinOrMaxSize when max < min:
                ZDebug.LogError("minValue should less than maxValue");
                return false;
            case ZFitMode.PreferredUntilMinOrMaxSize when max < 0:
                ZDebug.LogError("maxValue can't be less than 0");
                return false;
            default:
                return true;
        }
    }

    void Change(ref ZFitMode field, ZFitMode value)
    {
        if (field == value)
            return;
        field = value;
        SetDirty();
    }

    void SetDirty()
    {
        // While inactive it needs no mark, as OnEnable makes one.
        if (IsActive())
            LayoutRebuilder.MarkForRebuild(Rect);
    }
}
