/*
 * Starts warning effects for stages that are not passive, once their addresses are checked.
 */
using DAraz;

namespace Orvex.ZGame;

public sealed class WarningEffectShowComp : ZShowComp<ZWarningEffectShowInfo, WarningEffectData>
{
    protected override EShowDataAssetType Kind => EShowDataAssetType.EWarningEffect;
    protected override bool PlaysPassive => false;

    protected override void Start(WarningEffectData record, long showId, int categoryId)
    {
        var host = Show.Host;
        // The area and its arrows have separate addresses, and a record lacking either is logged
        // and shows nothing, not even the other half.
        if (string.IsNullOrEmpty(record.fxpath) || string.IsNullOrEmpty(record.Share2.ArrowEffectFxPath))
            ZDebug.LogError($"预警特效地址为空,配置id:{showId} 阶段id:{categoryId} 来源:{Show.Source} entId:{host.EntId} entType:{host.EntType} uuid:{host.Uuid} 实体配置id:{host.BaseId}");
        else
            base.Start(record, showId, categoryId);
    }
}
