/*
 * Summons an EResonance model for the host on show, or recycles the one there if IsDelete is set.
 * On stop the body goes, unless another show still has a say in it.
 */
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
        ZModelManager.Instance.SummonModel(Host!, Data.Share.ModelId, ESummonModelType.EResonance, Data.Share.MatId, true);
    }

    protected override void OnStop()
    {
        var own = Data.Share;
        // A body that another record took away doesn't come back.
        if (own.IsDelete || !ZModelManager.Instance.TryGetSummonModel(Host!, ESummonModelType.EResonance, out _))
            return;
        // Another with a higher Order is left alone. A lower one shows again only if it deletes or
        // looks different: model 5 over model 5 with the same material just stays.
        if (FindOther() is not { } other)
            ZModelManager.Instance.RecycleSummonModel(Host!, ESummonModelType.EResonance, true);
        else if (other.Order < Order && other.Data.Share is var last && (last.IsDelete || (last.ModelId, last.MatId) != (own.ModelId, own.MatId)))
            other.OnShow();
    }
}
