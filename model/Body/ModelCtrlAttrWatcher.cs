using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <summary>Hides what is drawn of the model, its effects and its name; all else about it stays.</summary>
public sealed class ModelCtrlAttrWatcher : ZModelAttrWatcher
{
    bool wasInvisible;

    protected override uint[] CheckAttrIndex => WatchedAttrs.Of(EModelRenderInvisible);

    protected override void OnCreate() => wasInvisible = Model.GetAttr<bool>(EModelRenderInvisible);

    public override void OnAttrChanged()
    {
        var isInvisible = Model.GetAttr<bool>(EModelRenderInvisible);
        if (isInvisible == wasInvisible)
            return;
        wasInvisible = isInvisible;
        Model.RenderComp?.RefreshVisibility();
        ZModelHelper.SetEffectRenderVisible(Model, !isInvisible);
        HudUtility.SetHudInVisible(Model, EHudVisibleSource.EDisappear, isInvisible);
    }
}
