/*
 * Hands override records to the infos that apply them, with passive play turned off.
 */
namespace Orvex.ZGame;

public sealed class OverrideAnimStateComp : ZShowComp<ZOverrideAnimStateShowInfo, OverrideAnimStateData>
{
    protected override EShowDataAssetType Kind => EShowDataAssetType.EOverrideAnimState;
    protected override bool PlaysPassive => false;
}
