/*
 * Ties EUISkillWarning records to their show, with passive play off.
 */
namespace Orvex.ZGame;

public sealed class UISkillWarningShowComp : ZShowComp<ZUISkillWarningShowInfo, UISkillWarningInfo>
{
    protected override EShowDataAssetType Kind => EShowDataAssetType.EUISkillWarning;
    protected override bool PlaysPassive => false;
}
