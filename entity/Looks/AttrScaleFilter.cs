using DAraz;
using Orvex.ZGame.DI;
using Zproto;

namespace Orvex.ZGame;

[RegisterService]
public sealed class AttrScaleFilter : AttrFieldFilter<float, AttrScaleComponent>
{
    public override EAttrType AttrType => EAttrType.AttrScale;

    protected override void SetValue(ref AttrScaleComponent component, float value)
    {
        if (!float.IsFinite(value))
        {
            ZDebug.LogError("[AttrScaleFilter]SetValue Invalid float:{0}", value);
            value = 1;
        }
        component.Scale = value;
    }
}
