/*
 * Starts elemental effects for monsters whose deadly property is not 0; other hosts are not valid
 * here. Play asks for attack records and then for the others, whether passive or not.
 */
using DAraz;
using Zproto;

namespace Orvex.ZGame;

public sealed class ChemicalEffectShowComp : ZShowComp<ZChemicalEffectShowInfo, ChemicalEffectData>
{
    public override bool IsValid => Show.Host.EntType == EEntityType.EntMonster && Show.Host.GetAttrDeadlyProperty() != 0;
    protected override EShowDataAssetType Kind => EShowDataAssetType.EChemicalEffect;

    /// <summary>For stages and for hits alike.</summary>
    public override void Play(ZShowDataCore showDataCore, long showId, int categoryId, bool isPassive)
    {
        foreach (var isAttack in (ReadOnlySpan<bool>)[true, false])
            Start(showDataCore, Show.Host.Uuid, showId, categoryId, isAttack, categoryId, Any);
    }

    protected override void Start(ChemicalEffectData record, long showId, int categoryId)
    {
        var host = Show.Host;
        // Both lists are needed: one gives the effect for the element, the other the points it
        // hangs on. Without either, nothing could be shown.
        if (record.Share.effectList.Count == 0 || record.Share.attachList.Count == 0)
            ZDebug.LogError($"元素特效地址为空,配置id:{showId} 阶段id:{categoryId} 来源:{Show.Source} entId:{host.EntId} entType:{host.EntType} uuid:{host.Uuid} 实体配置id:{host.BaseId}");
        else
            base.Start(record, showId, categoryId);
    }
}
