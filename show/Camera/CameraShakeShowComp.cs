/*
 * Shakes the camera for what the host does and for hits on it that come from the player. PlayBeHit
 * asks for the shakes of a hit, and Start filters the single records by loop and by caster.
 */
using Zproto;

namespace Orvex.ZGame;

[SupportBeAttacked]
public sealed class CameraShakeShowComp : ZShowComp<ZCameraShakeShowInfo, CameraData>
{
    public override bool IsPlayBeHitAdvance => true;
    protected override EShowDataAssetType Kind => EShowDataAssetType.ECamera;
    protected override bool PlaysPassive => false;

    /// <summary>Hits of others shake nothing here.</summary>
    public override void PlayBeHit(ZShowDataCore? showDataCore, long showId, int categoryId, int hitIndex, SyncDamageInfo? damageInfo, List<Vector3> hitPosList, float passedTime)
    {
        // One start for each hit position, so three positions give three; the positions themselves
        // are not used.
        for (var i = 0; i < hitPosList.Count && showDataCore is not null && Show.ShowContext.HurtIsFromPlayer; i++)
            Start(showDataCore, Show.ShowContext.AttackerUuid, showId, categoryId, false, Any, hitIndex);
    }

    protected override void Start(CameraData record, long showId, int categoryId)
    {
        // Nobody would end the loop of a hit.
        if (!record.BaseShare.isAttack && record.BaseShare.IsLoop)
            return;
        // For onlyCaster records a host whose top summoner is the player counts as the player too.
        var player = ZEntityMgr.Instance.PlayerUuid;
        if (!record.Share.onlyCaster || Show.Host.Uuid == player || Show.Host.TopSummonUuid == player)
            base.Start(record, showId, categoryId);
    }
}
