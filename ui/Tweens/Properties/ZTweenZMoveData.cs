/*
 * Moves along Z by handing index 2 to its base.
 */
namespace Orvex.ZUi;

[Serializable]
public sealed class ZTweenZMoveData : ZTweenAxisMoveData
{
    public ZTweenZMoveData() : base(2) { }

    public ZTweenZMoveData(MotweenProviderConfigCurve config) : base(2, config) { }
}
