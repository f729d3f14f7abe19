/*
 * Turns about X by handing index 0 to its base.
 */
namespace Orvex.ZUi;

[Serializable]
public sealed class ZTweenXRotData : ZTweenAxisRotData
{
    public ZTweenXRotData() : base(0) { }

    public ZTweenXRotData(MotweenProviderConfigCurve config) : base(0, config) { }
}
