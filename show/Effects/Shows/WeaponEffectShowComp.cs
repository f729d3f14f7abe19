/*
 * Starts weapon effects through the shared base, leaving out passive plays.
 */
namespace Orvex.ZGame;

public sealed class WeaponEffectShowComp : ZShowComp<ZWeaponEffectShowInfo, WeaponEffectData>
{
    protected override EShowDataAssetType Kind => EShowDataAssetType.EWeaponEffect;
    protected override bool PlaysPassive => false;
}
