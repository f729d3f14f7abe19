/*
 * Fixes the axis scale tween of its base to axis index 2.
 */
namespace Orvex.ZUi;

[Serializable]
public sealed class ZTweenZScaleData : ZTweenAxisScaleData
{
    public ZTweenZScaleData() : base(2) { }

    public ZTweenZScaleData(MotweenProviderConfigCurve config) : base(2, config) { }
}
