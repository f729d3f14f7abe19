using Zproto;
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <summary>Shows and hides the effects of the weapons.</summary>
public sealed class WeaponEffectAttrWatcher : ZModelAttrWatcher
{
    protected override uint[] CheckAttrIndex => WatchedAttrs.Of(EModelWeaponEffectL, EModelWeaponEffectR);

    protected internal override bool IsValid => Model.EntType == EEntityType.EntChar;

    public override void OnAttrChanged() => Model.GetZModelComp<WeaponEffectComp>()?.SetCurrentEffectVisible();
}
