/*
 * Moves along Y by handing index 1 to its base.
 */
namespace Orvex.ZUi;

[Serializable]
public sealed class ZTweenYMoveData : ZTweenAxisMoveData
{
    public ZTweenYMoveData() : base(1) { }

    public ZTweenYMoveData(MotweenProviderConfigCurve config) : base(1, config) { }
}
