/*
 * Binds EBowstring records to ZBowstringShowInfo and opts out of passive plays.
 */
namespace Orvex.ZGame;

public sealed class BowstringShowComp : ZShowComp<ZBowstringShowInfo, BowstringData>
{
    protected override EShowDataAssetType Kind => EShowDataAssetType.EBowstring;
    protected override bool PlaysPassive => false;
}
