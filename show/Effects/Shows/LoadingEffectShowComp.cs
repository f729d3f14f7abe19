namespace Orvex.ZGame;

public sealed class LoadingEffectShowComp : ZShowComp<ZLoadingEffectShowInfo, LoadingShowData>
{
    public override bool IsValid => Show.Host.IsPlayer;
    public override bool ForcePlayer => true;
    protected override EShowDataAssetType Kind => EShowDataAssetType.ELoadingEffect;
    protected override bool PlaysPassive => false;
}
