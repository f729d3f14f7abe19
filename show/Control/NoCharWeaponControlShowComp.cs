/*
 * Ties ENoCharWeaponControl records to their show, and overrides Play to start them in two passes.
 */
namespace Orvex.ZGame;

public sealed class NoCharWeaponControlShowComp : ZShowComp<ZNoWeaponControlShowInfo, NoCharWeaponControlData>
{
    protected override EShowDataAssetType Kind => EShowDataAssetType.ENoCharWeaponControl;

    /// <summary>For stages and for hits alike.</summary>
    public override void Play(ZShowDataCore showDataCore, long showId, int categoryId, bool isPassive)
    {
        // One pass has isAttack true, the other false; isPassive isn't consulted here.
        foreach (var isAttack in (ReadOnlySpan<bool>)[true, false])
            Start(showDataCore, Show.Host.Uuid, showId, categoryId, isAttack, categoryId, Any);
    }
}
