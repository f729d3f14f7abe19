/*
 * Changes how one weapon is held while the show runs. OnShow takes a copy of the weapon's data,
 * alters it and hands it to WeaponComp; OnStop removes the change by weapon id and uid.
 */
namespace Orvex.ZGame;

/// <summary>Weapons are carried in another way.</summary>
public sealed class ZWeaponControlShowInfo : ZShowInfo<ZWeaponControlShowInfo, WeaponControlData>
{
    /// <summary>
    /// Zero while nothing is changed. It stays so when OnShow finds no weapon, and OnStop then has
    /// nothing to remove.
    /// </summary>
    int changedUid_;

    protected override void OnShow()
    {
        var (share, weapons) = (Data.Share, Host!.GetComponent<WeaponComp>());
        if (weapons?.CopyWeaponControlData(share.WeaponId) is not { } weapon)
            return;
        changedUid_ = weapon.Uid;
        // Idle states are replaced even where the record has none, but mounts go through Or: with
        // two present, a list of one is passed over and a list of two is taken.
        weapons.AddWeaponDataChanged(share.WeaponId, weapon with
        {
            WeaponHitType = share.WeaponHitType,
            WeaponIdleAnimStateR = share.WeaponIdleAnimStateR ?? "",
            WeaponBattleIdleAnimStateR = share.WeaponBattleIdleAnimStateR ?? "",
            WeaponIdleAnimStateL = share.WeaponIdleAnimStateL ?? "",
            WeaponBattleIdleAnimStateL = share.WeaponBattleIdleAnimStateL ?? "",
            WeaponMountR = Or(share.WeaponMountR, weapon.WeaponMountR),
            WeaponMountL = Or(share.WeaponMountL, weapon.WeaponMountL),
            WeaponMountOffsetR = Or(share.WeaponMountOffsetR, weapon.WeaponMountOffsetR),
            WeaponMountOffsetL = Or(share.WeaponMountOffsetL, weapon.WeaponMountOffsetL),
            WeaponMountRotR = Or(share.WeaponMountRotR, weapon.WeaponMountRotR),
            WeaponMountRotL = Or(share.WeaponMountRotL, weapon.WeaponMountRotL),
        });
    }

    /// <summary>What the record leaves out stays, and so does a list that it has only a part of.</summary>
    static IReadOnlyList<T> Or<T>(List<T> own, IReadOnlyList<T> present) => own.Count > 0 && own.Count >= present.Count ? own : present;

    protected override void OnStop()
    {
        if (changedUid_ > 0)
            Host?.GetComponent<WeaponComp>()?.RemoveWeaponChangedData(Data.Share.WeaponId, changedUid_);
        changedUid_ = 0;
    }
}
