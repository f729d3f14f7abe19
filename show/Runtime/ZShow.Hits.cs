using Zproto;

namespace Orvex.ZGame;

// Blows that the entity deals and takes.
partial class ZShow
{
    /// <param name="showId">of the skill effect, the bullet or the buff that strikes</param>
    public virtual void PlayHit(long showId, EBattleDataType dataType, HitData hitData, RepeatedField<ClientHitInfo> hitInfos) { }

    /// <param name="categoryId">the stage that strikes</param>
    /// <param name="hitPosList">where it strikes; good only during the call</param>
    /// <param name="isClientHit">found by this client, before the server said so</param>
    public virtual void PlayBeHit(long showId, int categoryId, long attackerUuid, EBattleDataType dataType, int hitIndex, List<Vector3> hitPosList,
        SyncDamageInfo damageInfo, bool isFromPlayer, bool isClientHit) { }
}
