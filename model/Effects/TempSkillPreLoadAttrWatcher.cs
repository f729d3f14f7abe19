using VeltEngine;
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <inheritdoc cref="SkillPreLoadAttrWatcher"/>
public sealed class TempSkillPreLoadAttrWatcher : ZModelAttrWatcher
{
    protected override uint[] CheckAttrIndex => WatchedAttrs.Of(EModelTempSkillAnimClips, EModelTempSkillEffects, EModelTempSkillWeaponAnimClips);

    public override void OnAttrChanged()
    {
        Model.GetZModelComp<EffectComp>()?.PreLoadSkillEffects(true).Forget();
        Model.AnimComp?.PreLoadSkillClips(true).Forget();
        Model.AnimWeaponComp?.PreLoadClips(true).Forget();
    }
}
