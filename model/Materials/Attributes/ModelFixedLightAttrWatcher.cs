using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <summary>A light of its own, which does not turn with the day.</summary>
public sealed class ModelFixedLightAttrWatcher : ZModelAttrWatcher
{
    protected override uint[] CheckAttrIndex => WatchedAttrs.Of(EModelMatFixedLight);

    protected override void OnCreate() => OnAttrChanged();

    public override void OnAttrChanged()
    {
        if (Model.TryGetAttr<ModelFixedLightData>(EModelMatFixedLight, out var light))
            Model.RenderComp?.SetFixedLight(light, (uint)EModelRenderMask.All);
    }
}
