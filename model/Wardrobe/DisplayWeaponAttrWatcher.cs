/*
 * Turns the display skin id into a weapon model, once on creation and again at each change, for
 * players and show models only.
 */
using Halvor;
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <summary>Shows the weapons of another skin.</summary>
public sealed class DisplayWeaponAttrWatcher : ZModelAttrWatcher
{
    protected override uint[] CheckAttrIndex => WatchedAttrs.Of(EModelDisplayWeaponSkinId);

    protected internal override bool IsValid => Model is { IsPlayerOrShow: true };

    protected override void OnCreate() => OnAttrChanged();

    public override void OnAttrChanged()
    {
        var skinId = Model.GetAttr<int>(EModelDisplayWeaponSkinId);
        // Zero takes the display weapon back. An id without a row changes nothing, so the last
        // weapon stays.
        if (skinId == 0)
            Model.GetZModelComp<WeaponModelComp>()?.ChangeWeaponModel(0, 0);
        else if (WeaponSkinTableBase.Rows.TryGetValue(skinId, out var skin))
            Model.GetZModelComp<WeaponModelComp>()?.ChangeWeaponModel(skin.ProfessionId, skinId);
    }
}
