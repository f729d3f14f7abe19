using VeltEngine;
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <summary>What new skills need is there before they are used.</summary>
public sealed class SkillPreloadAttrWatcher : ZModelAttrWatcher
{
    protected override uint[] CheckAttrIndex { get; } = WatchedAttrs.Of(EModelSkillAnimClips, EModelSkillEffects, EModelSkillWeaponAnimClips);

    public override void OnAttrChanged()
    {
        Model.GetZModelComp<EffectComp>()?.PreLoadSkillEffects(false).Forget();
        Model.AnimComp?.PreLoadSkillClips().Forget();
        Model.AnimWeaponComp?.PreLoadClips(false).Forget();
    }
}
