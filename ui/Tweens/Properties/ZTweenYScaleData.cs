/*
 * Scales along Y by handing index 1 to its base.
 */
namespace Orvex.ZUi;

[Serializable]
public sealed class ZTweenYScaleData : ZTweenAxisScaleData
{
    public ZTweenYScaleData() : base(1) { }

    public ZTweenYScaleData(MotweenProviderConfigCurve config) : base(1, config) { }
}
