/*
 * Starts scene darkening for the player's own records and, where effectAll is set, for those of
 * hosts near the player.
 */
namespace Orvex.ZGame;

/// <summary>The player's own skills darken the scene, those of others only from near.</summary>
public sealed class DarkSceneShowComp : ZShowComp<ZDarkSceneBlurShowInfo, DarkSceneColorData>
{
    protected override EShowDataAssetType Kind => EShowDataAssetType.EDarkScene;
    protected override bool PlaysPassive => false;

    protected override void Start(DarkSceneColorData record, long showId, int categoryId)
    {
        // The range itself is already too far: with an effectRange of 10, a host at 9.9 counts and
        // one at 10 does not.
        if (Show.Host.IsPlayer || record.Share.effectAll && ZEntityMgr.Instance.PlayerEnt is { } player
            && Vector3.Distance(Show.Host.GetLocalAttrVirtualPos(), player.GetLocalAttrVirtualPos()) < record.Share.effectRange)
            base.Start(record, showId, categoryId);
    }
}
