using Orvex.Utility;
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <summary>Hides and halts the effects of the model.</summary>
public sealed class ModelEffectCtrlAttrWatcher : ZModelAttrWatcher
{
    bool isInvisible_, isRenderInvisible_, isFrozen_;

    protected override uint[] CheckAttrIndex => WatchedAttrs.Of(EModelEffectInvisible, EModelEffectRenderInvisible, EModelEffectFreeze);

    protected override void OnCreate() => (isInvisible_, isRenderInvisible_, isFrozen_) =
        (Model.GetAttr<bool>(EModelEffectInvisible), Model.GetAttr<bool>(EModelEffectRenderInvisible), Model.GetAttr<bool>(EModelEffectFreeze));

    public override void OnAttrChanged()
    {
        var effects = Model.GetZModelComp<EffectComp>();
        if (Changed(ref isInvisible_, EModelEffectInvisible))
            effects?.SetEffectVisible(!isInvisible_);
        if (Changed(ref isRenderInvisible_, EModelEffectRenderInvisible))
            effects?.SetRenderLayerMask(isRenderInvisible_ ? ZRenderingLayerUtils.RENDERING_LAYER_MASK_INVISIBLE : ZRenderingLayerUtils.RENDERING_LAYER_MASK_DEFAULT);
        if (Changed(ref isFrozen_, EModelEffectFreeze))
        {
            effects?.SetEffectFreeze(isFrozen_);
            Model.GetZModelComp<WeaponEffectComp>()?.SetEffectSpeed(isFrozen_ ? 0 : 1);
        }
    }

    bool Changed(ref bool known, EAttrModelType attribute)
    {
        var now = Model.GetAttr<bool>(attribute);
        (var before, known) = (known, now);
        return now != before;
    }
}
