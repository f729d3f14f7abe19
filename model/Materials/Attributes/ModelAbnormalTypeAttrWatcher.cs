/*
 * Hands the abnormal type to the renderers under the full mask, on change and once at creation, so
 * that a value set earlier counts too.
 */
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <summary>Bodies held by fire, ice and the like.</summary>
public sealed class ModelAbnormalTypeAttrWatcher : ZModelAttrWatcher
{
    protected override uint[] CheckAttrIndex => WatchedAttrs.Of(EModelAbnormalType);

    protected override void OnCreate() => OnAttrChanged();

    public override void OnAttrChanged() => Model.RenderComp?.SetAbnormal(Model.GetAttr<int>(EModelAbnormalType), (uint)EModelRenderMask.All);
}
