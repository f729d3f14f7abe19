using Orvex.ZAnim;

namespace Orvex.ZGame;

/// <summary>A slider of the eyes: these move while a face is shown.</summary>
public abstract class ModelEyeWatcher(EAttrModelType slider, EAnimHeadLayerAdj layer) : ZModelAttrWatcher
{
    protected override uint[] CheckAttrIndex => WatchedAttrs.Of(slider);

    public override void OnAttrChanged() => Model.AnimHeadComp?.PlayAdj(layer, Model.GetAttr<PinchHeadData>(slider).Weight);
}
