/*
 * Binds EFashionChange records to ZFashionChangeShowInfo, sets ForcePlayer and opts out of passive
 * plays.
 */
namespace Orvex.ZGame;

public sealed class FashionChangeShowComp : ZShowComp<ZFashionChangeShowInfo, FashionChangeData>
{
    public override bool ForcePlayer => true;
    protected override EShowDataAssetType Kind => EShowDataAssetType.EFashionChange;
    protected override bool PlaysPassive => false;
}
