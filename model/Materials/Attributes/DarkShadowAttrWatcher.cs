/*
 * Passes a model's dark shadow data to its renderers for the parts named in Darkened, at creation
 * and on change, and resets them at the end.
 */
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <summary>Figures in the dark, with the light behind them.</summary>
public sealed class DarkShadowAttrWatcher : ZModelAttrWatcher
{
    protected override uint[] CheckAttrIndex => WatchedAttrs.Of(EModelDarkShadow);

    const uint Darkened = (uint)(EModelRenderMask.Npc | EModelRenderMask.NpcFace | EModelRenderMask.Monster | EModelRenderMask.Hair | EModelRenderMask.HeadWear | EModelRenderMask.WpNpc | EModelRenderMask.WpNpcFace);

    protected override void OnCreate() => OnAttrChanged();

    public override void OnAttrChanged()
    {
        // Without the attribute the renderers are left as they are.
        if (Model.TryGetAttr<ModelDarkShadowData>(EModelDarkShadow, out var shadow))
            Model.RenderComp?.SetDarkShadow(shadow, Darkened);
    }

    protected override void OnDestroy()
    {
        // Default data is written only if the attribute is there to undo.
        if (Model.TryGetAttr<ModelDarkShadowData>(EModelDarkShadow, out _))
            Model.RenderComp?.SetDarkShadow(default, Darkened);
    }
}
