/*
 * Starts line effects from records and lets callers find running lines or change their targets.
 * Both lookups walk Infos and compare ids, so a line can be reached only while its info is in
 * there.
 */
using DAraz;
using Zproto;

namespace Orvex.ZGame;

public sealed class LineRendererShowComp : ZShowComp<ZLineRendererShowInfo, LineRendererData>
{
    protected override EShowDataAssetType Kind => EShowDataAssetType.ELineRenderer;

    public bool HasLine(long showId, int categoryId, int showUuid)
    {
        // Show, category and uuid must all match, as one show may have lines in several
        // categories.
        foreach (var info in Infos)
            if (info is ZLineRendererShowInfo && info.ShowUuid == showUuid && info.ShowId == showId && info.CategoryId == categoryId)
                return true;
        return false;
    }

    public void SetLineTarget(long showId, int uuid, bool isDelete, RepeatedField<ActorUuidStru> targetUuidList, int stateId)
    {
        // Goes on after a match, so several lines with the same show, uuid and state get the same
        // change.
        foreach (var info in Infos)
            if (info is ZLineRendererShowInfo line && line.ShowId == showId && line.ShowUuid == uuid && line.StateId == stateId)
                line.SetLineTarget(isDelete, targetUuidList);
    }

    protected override void Start(LineRendererData record, long showId, int categoryId)
    {
        var (share, host) = (record.Share, Show.Host);
        // A line needs both an address and a source for its data; a record lacking either is
        // logged and not started.
        if (string.IsNullOrEmpty(share.lineFxpath) || share.dataFrom == ELineRendererDataFromType.ENull)
            ZDebug.LogError($"连线特效配置错误(lineFxpath={share.lineFxpath},dataFrom={share.dataFrom}),配置id:{showId} 阶段id:{categoryId} 来源:{Show.Source} entId:{host.EntId} entType:{host.EntType} uuid:{host.Uuid} 实体配置id:{host.BaseId}");
        else
            base.Start(record, showId, categoryId);
    }
}
