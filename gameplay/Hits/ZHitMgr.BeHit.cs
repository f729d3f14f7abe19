using Orvex.Utility;
using Zproto;

namespace Orvex.ZGame;

// Blows that strike the player.
partial class ZHitMgr
{
    /// <summary>Tests a hit of somebody's running stage against the player.</summary>
    /// <inheritdoc cref="DetectHit"/>
    public bool DetectBeHit(ZEntity attacker, EDamageSource source, ref HitOwnerData ownerData, HitData hitData, Vector3 hitPos, float duration, float hitScale, float speed)
    {
        if (!attacker.IsSameSceneDimension || ZEntityMgr.Instance.PlayerEnt is not { } player)
            return false;
        var result = hitTestWithCheck(attacker, source, ownerData, hitData, ZLayerUtils.LAYER_MASK_PLAYER, out var hits, hitPos, duration, hitScale, speed,
            player.GetAttr<bool>(EAttrLocalType.EAttrIsInDodge), false);
        if (hits == null || (result & EHitResult.EHit) == 0)
        {
            if (hits != null)
                RepeatedField<ClientHitInfo>.Return(ref hits!);
            return false;
        }
        attacker.FireEvent(EEventLocalType.OnHit, new HitEventData(ownerData.Uuid, source, hitData, hits));
        FightReports.Send(hits, static (server, hits) => server.SyncUserBeHitInfo(hits));
        return true;
    }
}
