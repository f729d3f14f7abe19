/*
 * Ties EResultCtrl records to their show, with passive play off.
 */
namespace Orvex.ZGame;

public sealed class ResultControlShowComp : ZShowComp<ZResultControlShowInfo, ResultCtrlData>
{
    protected override EShowDataAssetType Kind => EShowDataAssetType.EResultCtrl;
    protected override bool PlaysPassive => false;
}
