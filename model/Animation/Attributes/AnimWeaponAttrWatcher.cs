using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <summary>Bows are drawn and staffs unfold as others ask.</summary>
public sealed class AnimWeaponAttrWatcher : ZModelAttrWatcher
{
    protected override uint[] CheckAttrIndex => WatchedAttrs.Of(EModelAnimWeaponState);

    protected override void OnCreate() => OnAttrChanged();

    public override void OnAttrChanged() => Model.AnimWeaponComp?.PlayManualClip();
}
