/*
 * Passes the weapon skin id to the host's WeaponComp, on creation and on each change; a host
 * without that component is left alone.
 */
using Zproto;

namespace Orvex.ZGame;

public sealed class WeaponSkinAttrWatcher : ZEntityAttrWatcher
{
    static readonly uint[] sCheckAttrIndex_ = [ZAttrCreator.ToIndex(EAttrType.AttrProfessionSkinId)];

    protected override uint[] CheckAttrIndex => sCheckAttrIndex_;

    protected override void OnCreate() => OnAttrChanged();

    public override void OnAttrChanged() => Host.GetComponent<WeaponComp>()?.ChangeWeaponSkin(Host.GetAttr<int>(EAttrType.AttrProfessionSkinId));
}
