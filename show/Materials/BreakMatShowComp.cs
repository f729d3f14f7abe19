namespace Orvex.ZGame;

public sealed class BreakMatShowComp : ZShowComp<ZBreakMatShowInfo, BreakMatData>
{
    protected override EShowDataAssetType Kind => EShowDataAssetType.EBreakMat;
    protected override bool PlaysPassive => false;
}
