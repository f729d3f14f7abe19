using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <inheritdoc cref="SkillPreLoadAttrWatcher"/>
public sealed class TempSkillPreLoadAttrWatcher : ZModelAttrWatcher
{
    protected override uint[] CheckAttrIndex => WatchedAttrs.Of(EModelTempSkillAnimClips, EModelTempSkillEffects, EModelTempSkillWeaponAnimClips);

    public override void OnAttrChanged()
    {
        if (Model.GetZModelComp<EffectComp>() is { IsCulled: false } effects)
            effects.PreLoadSkillEffects(true).Forget();
        if (Model.AnimComp is { IsCulled: false } body)
            body.PreLoadSkillClips(true).Forget();
        if (Model.AnimWeaponComp is { IsCulled: false } weapons)
            weapons.PreLoadClips(true).Forget();
    }
}
