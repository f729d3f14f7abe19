/*
 * Fades through the CanvasGroup on the target, which is looked up on first use and then kept.
 */
namespace Orvex.ZUi;

/// <summary>Fades a part of a view.</summary>
[Serializable]
public sealed class ZTweenCanvasGroupData : ZTweenDataBase<float, float>
{
    CanvasGroup? canvasGroup_;

    public ZTweenCanvasGroupData() { }

    /// <summary>
    /// The alpha is the fourth component of the configured vectors.
    /// </summary>
    public ZTweenCanvasGroupData(MotweenProviderConfigCurve config) : base(config, static v => v.W) { }

    CanvasGroup? CanvasGroup => canvasGroup_ ? canvasGroup_ : canvasGroup_ = Target.GetComponent<CanvasGroup>();

    /// <summary>
    /// Without a group to read from, the last value stays as the start.
    /// </summary>
    private protected override void OnInit() => curVal = !ingoreForm_ ? from_ : CanvasGroup?.Alpha ?? curVal;

    private protected override void Write(float value)
    {
        if (CanvasGroup is { } group)
            group.Alpha = value;
    }

    public override void Restoration(MotweenProviderRectData saved) => Write(saved.Alpha);
}
