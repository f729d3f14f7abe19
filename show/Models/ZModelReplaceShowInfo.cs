namespace Orvex.ZGame;

/// <summary>Another body stands for the host.</summary>
public sealed class ZModelReplaceShowInfo : ZShowInfo<ZModelReplaceShowInfo, ModelReplaceShowData>
{
    protected override void OnShow()
    {
        if (Data.Share.IsDelete)
        {
            ZModelManager.Instance.RecycleSummonModel(Host!, ESummonModelType.EResonance, true);
            return;
        }
        ShowHolders.Hold(Host!, typeof(ZModelReplaceShowInfo));
        ZModelManager.Instance.SummonModel(Host!, Data.Share.ModelId, ESummonModelType.EResonance, Data.Share.MatId, true);
    }

    protected override void OnStop()
    {
        if (!Data.Share.IsDelete && ShowHolders.Release(Host!, typeof(ZModelReplaceShowInfo)))
            ZModelManager.Instance.RecycleSummonModel(Host!, ESummonModelType.EResonance, true);
    }
}
