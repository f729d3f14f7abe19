using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <summary>A camera that comes close looks through the model, and the model may fade by itself.</summary>
public sealed class MeshAlphaWatcher : ZModelAttrWatcher
{
    /// <summary>Of a body that is hardly to be seen the name isn't either.</summary>
    const float LeastNamed = 0.1f;

    bool isNameless;

    protected override uint[] CheckAttrIndex => WatchedAttrs.Of(ECameraAlpha, ECameraAngleAlpha, EModelEffectAlpha, EAttrModelType.EDisappearType);

    protected override void OnCreate() => isNameless = false;

    public override void OnAttrChanged()
    {
        var own = AlphaOf(EModelEffectAlpha);
        if (own < LeastNamed != isNameless)
            HudUtility.SetHudInVisible(Model, EHudVisibleSource.ELod, isNameless = !isNameless);
        ZModelHelper.RefreshAlpha(Model, EModelRenderMask.All);
        var alpha = MathF.Min(own, MathF.Min(AlphaOf(ECameraAlpha), AlphaOf(ECameraAngleAlpha)));
        Model.GetZModelComp<EffectComp>()?.SetAlpha(alpha);
        Model.GetZModelComp<WeaponEffectComp>()?.SetAlpha(alpha);
        Model.AnimFishingComp?.ShowRodLineRenderer(alpha >= LeastNamed);
        Model.GetZModelComp<ModelDisappearComp>()?.DisappearType = (EDisappearType)Model.GetAttr<uint>(EAttrModelType.EDisappearType);
    }

    float AlphaOf(EAttrModelType type) => Model.TryGetAttr<float>(type, out var alpha) ? alpha : 1;
}
