namespace Orvex.ZGame;

/// <summary>The look of poison, frost and the like.</summary>
public sealed class ZMaterialAbnormalShowInfo : ZMaterialShowInfo<ZMaterialAbnormalShowInfo>
{
    protected override void OnShow() => Wear(this);

    protected override void OnStop() => Wear(FindOther());

    void Wear(ZMaterialAbnormalShowInfo? shown) => Host!.SetAttr(EAttrModelType.EModelAbnormalType, shown?.Look.changedMatId ?? 0);
}
