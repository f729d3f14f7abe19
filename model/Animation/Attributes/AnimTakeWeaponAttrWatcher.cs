using Zproto;
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <summary>Characters take their weapons into the hands, and put them away.</summary>
public sealed class AnimTakeWeaponAttrWatcher : ZModelAttrWatcher
{
    protected override uint[] CheckAttrIndex => WatchedAttrs.Of(EModelAnimTakeWeapon);

    protected internal override bool IsValid => Model is { EntType: EEntityType.EntChar } or { IsUnrealModel: true };

    public override void OnAttrChanged() => Model.AnimWeaponComp?.RefreshMountToHand(false);
}
