/*
 * Has the mount component place the weapons again when a watched mount attribute or the weapon
 * scale changes, and starts the scale at 1 on init.
 */
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <summary>Where weapons hang, and how large they are.</summary>
public sealed class WeaponMountInfoAttrWatcher : ZModelAttrWatcher
{
    protected override uint[] CheckAttrIndex =>
        [.. WatchedAttrs.Between(EModelWeaponRMountArray, EModelWeaponLMount), .. WatchedAttrs.Of(EModelWeaponScale)];

    protected override void OnInit() => Model.SetAttr(EModelWeaponScale, 1f);

    public override void OnAttrChanged() => Model.MountComp?.ChangeWeaponMount();
}
