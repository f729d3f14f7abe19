/*
 * Has the render component refresh its colours when one of the listed skin, eye, hair or make-up
 * colour attributes changes; the watcher itself keeps no colour.
 */
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <summary>The colours of skin and face.</summary>
public sealed class ModelMatColorAttrWatcher : ZModelAttrWatcher
{
    protected override uint[] CheckAttrIndex { get; } = WatchedAttrs.Of(EModelSkinColor, EModelLEyeArrColor, EModelREyeArrColor, EModelLashColor, EModelBeardColor,
        EModelBrowColor, EModelFeatureColor, EModelEyeShadowColor, EModelLipColor, EModelDecalColor);

    public override void OnAttrChanged() => Model.RenderComp?.RefreshColors();
}
