using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <summary>A camera that comes close looks through the model, and the model may fade by itself.</summary>
public sealed class MeshAlphaWatcher : ZModelAttrWatcher
{
    /// <summary>Of a body that is hardly to be seen the name isn't either.</summary>
    const float LeastNamed = 0.1f;

    bool isNameless;

    protected override uint[] CheckAttrIndex { get; } = WatchedAttrs.Of(ECameraAlpha, ECameraAngleAlpha, EModelEffectAlpha, EAttrModelType.EDisappearType);

    protected override void OnInit()
    {
        Model.SetAttr(ECameraAlpha, 1f);
        Model.SetAttr(ECameraAngleAlpha, 1f);
        Model.SetAttr(EModelEffectAlpha, 1f);
        Model.SetAttr(EAttrModelType.EDisappearType, 0u);
    }

    public override void OnAttrChanged()
    {
        if (Model.GetAttr<float>(EModelEffectAlpha) < LeastNamed != isNameless)
            HudUtility.SetHudInVisible(Model, EHudVisibleSource.ELod, isNameless = !isNameless);
        ZModelHelper.RefreshAlpha(Model, EModelRenderMask.All);
        var alpha = MathF.Min(Model.GetAttr<float>(EModelEffectAlpha), MathF.Min(Model.GetAttr<float>(ECameraAlpha), Model.GetAttr<float>(ECameraAngleAlpha)));
        Model.GetZModelComp<EffectComp>()?.SetAlpha(alpha);
        Model.GetZModelComp<WeaponEffectComp>()?.SetAlpha(alpha);
        Model.GetZModelComp<ModelDisappearComp>()?.DisappearType = (EDisappearType)Model.GetAttr<uint>(EAttrModelType.EDisappearType);
    }
}
