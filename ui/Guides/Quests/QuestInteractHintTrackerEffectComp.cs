/*
 * Shows an effect stretched to the hint it surrounds. Awake measures the effect once, and
 * StartEffect scales it by the ratio of the hint's present size to that measure.
 */
namespace Orvex.ZUi;

/// <summary>An effect round the hint for a quest, as large as the hint and its margin.</summary>
public sealed class QuestInteractHintTrackerEffectComp : VeltBehaviour
{
    [SerializeField] RectTransform? parentRectTransform_, effectRectTransform_;
    [SerializeField] ZUIComp? zUIComp_;
    [SerializeField] Vector2 additionalSize_;

    Vector2 defaultSize_;

    public void StartEffect()
    {
        var scale = calculateScale();
        if (zUIComp_)
            zUIComp_!.SetVisible(true, true);
        if (effectRectTransform_)
            effectRectTransform_!.LocalScale = new(scale.X, scale.Y, 1);
        else
            ZDebug.LogError("[Quest] effectRectTransform_ is null");
    }

    public void StopEffect()
    {
        if (zUIComp_)
            zUIComp_!.SetVisible(false, true);
    }

    protected override void Awake() => defaultSize_ = effectRectTransform_?.Rect.Size ?? default;

    /// <summary>
    /// Being enabled does not show it; that takes a StartEffect afterwards.
    /// </summary>
    protected override void OnEnable() => StopEffect();

    protected override void OnDisable() => StopEffect();

    Vector2 calculateScale()
    {
        if (parentRectTransform_ is not { } parent)
        {
            ZDebug.LogError("[Quest] parentRectTransform_ is null");
            return default;
        }
        // Without a measured effect or a laid out hint there is no usable ratio, so the scale
        // stays 1.
        if (defaultSize_ == default || parent.Rect.Width <= 0 || parent.Rect.Height <= 0)
            return Vector2.One;
        // A hint of 200 by 50 with a margin of 20 by 10 and an effect of 110 by 30 gives a scale
        // of 2 both ways.
        var size = parent.Rect.Size + additionalSize_;
        return new(size.X / defaultSize_.X, size.Y / defaultSize_.Y);
    }
}
