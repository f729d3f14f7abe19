namespace Orvex.ZGame;

/// <summary>Dresses the body in another set of materials.</summary>
public sealed class ZMaterialChangeShowInfo : ZMaterialShowInfo<ZMaterialChangeShowInfo>
{
    MaterialModelComp? Materials => Host?.Model?.GetZModelComp<MaterialModelComp>();

    protected override void OnShow()
    {
        ShowHolders.Hold(Host!, typeof(ZMaterialChangeShowInfo));
        Materials?.SwitchMat(Look.changedMatId);
    }

    protected override void OnStop()
    {
        if (ShowHolders.Release(Host!, typeof(ZMaterialChangeShowInfo)))
            Materials?.ResetMat();
    }
}
