/*
 * Starts the effects of a bullet's records for a stage and ignores passive plays. Play asks for
 * attack records and then for the others, and the record overload of Start decides whether one
 * goes on to the base.
 */
using DAraz;

namespace Orvex.ZGame;

public sealed class BulletShowComp : ZShowComp<ZBulletShowInfo, BulletData>
{
    protected override EShowDataAssetType Kind => EShowDataAssetType.EBullet;
    protected override bool PlaysPassive => false;

    /// <summary>For stages and for hits alike.</summary>
    public override void Play(ZShowDataCore showDataCore, long showId, int categoryId, bool isPassive)
    {
        if (isPassive)
            return;
        foreach (var isAttack in (ReadOnlySpan<bool>)[true, false])
            Start(showDataCore, Show.Host.Uuid, showId, categoryId, isAttack, categoryId, Any);
    }

    protected override void Start(BulletData record, long showId, int categoryId)
    {
        var host = Show.Host;
        // Needs both the record's wish and the host's attribute, and comes first so that a hidden
        // effect logs no missing address.
        if (record.Share.isHideEffectWhenClose && host.GetAttr<bool>(EAttrLocalType.EBulletNearHideEffect))
            return;
        if (string.IsNullOrEmpty(record.Share.fxpath))
            ZDebug.LogError($"特效地址为空,配置id:{showId} 阶段id:{categoryId} 来源:{Show.Source} entId:{host.EntId} entType:{host.EntType} uuid:{host.Uuid} 实体配置id:{host.BaseId}");
        else
            base.Start(record, showId, categoryId);
    }
}
