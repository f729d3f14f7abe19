/*
 * Ties EUISkillSlotCtrl records to their show, valid only where the host is the player and with
 * passive play off.
 */
namespace Orvex.ZGame;

public sealed class UISkillSlotCtrlShowComp : ZShowComp<ZUISkillSlotShowInfo, UISkillSlotCtrlInfo>
{
    public override bool IsValid => Show.Host.IsPlayer;
    public override bool ForcePlayer => true;
    protected override EShowDataAssetType Kind => EShowDataAssetType.EUISkillSlotCtrl;
    protected override bool PlaysPassive => false;
}
