/*
 * Ties EInputMask records to their show, with ForcePlayer on and passive play off.
 */
namespace Orvex.ZGame;

public sealed class InputMaskShowComp : ZShowComp<ZInputMaskShowInfo, InputMaskData>
{
    public override bool ForcePlayer => true;
    protected override EShowDataAssetType Kind => EShowDataAssetType.EInputMask;
    protected override bool PlaysPassive => false;
}
