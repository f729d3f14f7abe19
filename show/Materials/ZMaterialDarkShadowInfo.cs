namespace Orvex.ZGame;

public sealed class ZMaterialDarkShadowInfo : ZMaterialShowInfo<ZMaterialDarkShadowInfo>
{
    ModelDarkShadowData Shadow => new(Look.darkShadow, Look.rimColor, Look.shadowColorRed, Look.shadowColorGreen, Look.shadowColorBlue,
        Look.shadowColorBlack, Look.useFresnel, Look.fresnelColor, Look.fresnelParms, false);

    protected override void OnShow() => Wear(Shadow);

    protected override void OnStop() => Wear(FindOther()?.Shadow ?? ModelDarkShadowData.Default);

    void Wear(in ModelDarkShadowData shadow) => Host!.SetAttr(EAttrModelType.EModelDarkShadow, shadow, true);
}
