/*
 * Scales along X by handing index 0 to its base.
 */
namespace Orvex.ZUi;

[Serializable]
public sealed class ZTweenXScaleData : ZTweenAxisScaleData
{
    public ZTweenXScaleData() : base(0) { }

    public ZTweenXScaleData(MotweenProviderConfigCurve config) : base(0, config) { }
}
