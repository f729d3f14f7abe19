/*
 * Ties EUIProfessionBuffEffect records to their show, valid only where the host is the player and
 * with passive play off.
 */
namespace Orvex.ZGame;

public sealed class UIProfessionBuffEffectShowComp : ZShowComp<ZUIProfessionBuffEffectShowInfo, UIProfessionBuffEffectData>
{
    public override bool IsValid => Show.Host.IsPlayer;
    public override bool ForcePlayer => true;
    protected override EShowDataAssetType Kind => EShowDataAssetType.EUIProfessionBuffEffect;
    protected override bool PlaysPassive => false;
}
