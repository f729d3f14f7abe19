/*
 * Ties EUIEffect records to their show, valid only where the host is the player.
 */
namespace Orvex.ZGame;

public sealed class UIEffectShowComp : ZShowComp<ZUIEffectShowInfo, UIEffectData>
{
    public override bool IsValid => Show.Host.IsPlayer;
    public override bool ForcePlayer => true;
    protected override EShowDataAssetType Kind => EShowDataAssetType.EUIEffect;
    protected override bool PlaysPassive => false;
}
