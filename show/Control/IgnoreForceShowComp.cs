/*
 * Ties EIgnoreForce records to their show, with ForcePlayer on and passive play off.
 */
namespace Orvex.ZGame;

public sealed class IgnoreForceShowComp : ZShowComp<ZIgnoreForceShowInfo, IgnoreForceData>
{
    public override bool ForcePlayer => true;
    protected override EShowDataAssetType Kind => EShowDataAssetType.EIgnoreForce;
    protected override bool PlaysPassive => false;
}
