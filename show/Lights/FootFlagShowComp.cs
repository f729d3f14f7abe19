namespace Orvex.ZGame;

public sealed class FootFlagShowComp : ZShowComp<ZFootFlagInfo, FootFlagData>
{
    public override bool ForcePlayer => true;
    protected override EShowDataAssetType Kind => EShowDataAssetType.EFootFlag;
    protected override bool PlaysPassive => false;
}
