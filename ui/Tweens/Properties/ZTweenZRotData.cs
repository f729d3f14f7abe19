/*
 * Fixes the axis rotation tween of its base to axis index 2.
 */
namespace Orvex.ZUi;

[Serializable]
public sealed class ZTweenZRotData : ZTweenAxisRotData
{
    public ZTweenZRotData() : base(2) { }

    public ZTweenZRotData(MotweenProviderConfigCurve config) : base(2, config) { }
}
