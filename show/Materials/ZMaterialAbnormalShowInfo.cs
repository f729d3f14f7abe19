namespace Orvex.ZGame;

/// <summary>The look of poison, frost and the like.</summary>
public sealed class ZMaterialAbnormalShowInfo : ZMaterialShowInfo<ZMaterialAbnormalShowInfo>
{
    protected override void OnShow()
    {
        ShowHolders.Hold(Host!, typeof(ZMaterialAbnormalShowInfo));
        Host!.SetAttr(EAttrModelType.EModelAbnormalType, Look.changedMatId);
    }

    protected override void OnStop()
    {
        if (ShowHolders.Release(Host!, typeof(ZMaterialAbnormalShowInfo)))
            Host!.SetAttr(EAttrModelType.EModelAbnormalType, 0);
    }
}
