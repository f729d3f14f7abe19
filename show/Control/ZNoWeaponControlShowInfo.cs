namespace Orvex.ZGame;

/// <summary>Where the weapons of others than people hang from now on.</summary>
public sealed class ZNoWeaponControlShowInfo : ZShowInfo<ZNoWeaponControlShowInfo, NoCharWeaponControlData>
{
    protected override void OnShow()
    {
        if (!string.IsNullOrEmpty(Data.Share.WeaponMountR))
            Host!.SetAttr(EAttrModelType.EModelWeaponRMount, Data.Share.WeaponMountR);
        if (!string.IsNullOrEmpty(Data.Share.WeaponMountL))
            Host!.SetAttr(EAttrModelType.EModelWeaponLMount, Data.Share.WeaponMountL);
    }
}
