/*
 * Turns about all three axes, with the stored vectors used directly as angles.
 */
namespace Orvex.ZUi;

[Serializable]
public sealed class ZTweenRotData : ZTweenRotDataBase<Vector3>
{
    public ZTweenRotData() { }

    public ZTweenRotData(MotweenProviderConfigCurve config) : base(config, static v => (Vector3)v) { }

    private protected override Vector3 AnglesOf(Vector3 end) => end;

    private protected override void OnInit()
    {
        base.OnInit();
        // Replaces the start computed from from_; without a RectTransform that one stays.
        if (ingoreForm_ && Rect is { } rect)
            curVal = rect.LocalRotation;
    }
}
