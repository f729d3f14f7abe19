/*
 * Moves along X by handing index 0 to its base.
 */
namespace Orvex.ZUi;

[Serializable]
public sealed class ZTweenXMoveData : ZTweenAxisMoveData
{
    public ZTweenXMoveData() : base(0) { }

    public ZTweenXMoveData(MotweenProviderConfigCurve config) : base(0, config) { }
}
