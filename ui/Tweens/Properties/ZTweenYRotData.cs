/*
 * Turns about Y by handing index 1 to its base.
 */
namespace Orvex.ZUi;

[Serializable]
public sealed class ZTweenYRotData : ZTweenAxisRotData
{
    public ZTweenYRotData() : base(1) { }

    public ZTweenYRotData(MotweenProviderConfigCurve config) : base(1, config) { }
}
