namespace Orvex.ZGame;

/// <summary>Dresses the body in another set of materials.</summary>
public sealed class ZMaterialChangeShowInfo : ZMaterialShowInfo<ZMaterialChangeShowInfo>
{
    protected override void OnShow() => Host?.GetComponent<MaterialComp>()?.SwitchMat(Look.changedMatId);

    protected override void OnStop() => Host?.GetComponent<MaterialComp>()?.DeleteMat(Look.changedMatId);
}
