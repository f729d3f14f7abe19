namespace Orvex.ZGame;

public sealed class FixedLightShowComp : ZShowComp<ZFixedLightShowInfo, FixedLightData>
{
    public override bool ForcePlayer => true;
    protected override EShowDataAssetType Kind => EShowDataAssetType.EFixedLight;
    protected override bool PlaysPassive => false;
}
