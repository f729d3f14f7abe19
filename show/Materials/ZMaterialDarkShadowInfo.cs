namespace Orvex.ZGame;

public sealed class ZMaterialDarkShadowInfo : ZMaterialShowInfo<ZMaterialDarkShadowInfo>
{
    protected override void OnShow()
    {
        ShowHolders.Hold(Host!, typeof(ZMaterialDarkShadowInfo));
        Host!.SetAttr(EAttrModelType.EModelDarkShadow, new ModelDarkShadowData(Look.darkShadow, Look.rimColor, Look.shadowColorRed, Look.shadowColorGreen, Look.shadowColorBlue,
            Look.shadowColorBlack, Look.useFresnel, Look.fresnelColor, Look.fresnelParms, false), true);
    }

    protected override void OnStop()
    {
        if (ShowHolders.Release(Host!, typeof(ZMaterialDarkShadowInfo)))
            Host!.SetAttr(EAttrModelType.EModelDarkShadow, ModelDarkShadowData.Default, true);
    }
}
