namespace Orvex.ZGame;

public sealed class FootLightShowComp : ZShowComp<ZFootLightShowInfo, FootLightData>
{
    public override bool IsValid => Show.Host.IsPlayer;
    protected override EShowDataAssetType Kind => EShowDataAssetType.EFootLight;
    protected override bool PlaysPassive => false;
}
