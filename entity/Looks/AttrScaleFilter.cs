/*
 * Stores the scale attribute in the entity's AttrScaleComponent. An entity without that component
 * is skipped, and NaN or infinity is logged and stored as 1.
 */
using DAraz;
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

[RegisterService]
public sealed class AttrScaleFilter : FloatAttrFilter
{
    public override EAttrType AttrType => EAttrType.AttrScale;

    protected override void SetValue(ZPureEntity entity, float value)
    {
        if (!entity.PureComponents.Has<AttrScaleComponent>())
            return;
        if (!float.IsFinite(value))
        {
            ZDebug.LogError("[AttrScaleFilter]SetValue Invalid float:{0}", value);
            value = 1;
        }
        using var writer = AttrComponentUtil.GetWriter<AttrScaleComponent>(entity);
        writer.Value.Scale = value;
    }
}
