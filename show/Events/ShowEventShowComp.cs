namespace Orvex.ZGame;

public sealed class ShowEventShowComp : ZShowComp<ZShowEventShowInfo, ShowEventData>
{
    protected override EShowDataAssetType Kind => EShowDataAssetType.EShowEvent;
}
