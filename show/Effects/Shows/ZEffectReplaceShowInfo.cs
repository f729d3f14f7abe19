namespace Orvex.ZGame;

/// <summary>Hits on the host look as this buff says. The buff that came last and is still there counts.</summary>
public sealed class ZEffectReplaceShowInfo : ZShowInfo<ZEffectReplaceShowInfo, EffectReplaceData>
{
    protected override void OnShow() => Host!.SetAttr(EAttrLocalType.EEffectReplaceId, ShowId);

    protected override void OnStop()
    {
        if (Host!.GetAttr<long>(EAttrLocalType.EEffectReplaceId) == ShowId)
            Host!.SetAttr(EAttrLocalType.EEffectReplaceId, FindOther()?.ShowId ?? 0);
    }
}
