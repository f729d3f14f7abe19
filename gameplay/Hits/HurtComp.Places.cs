/*
 * Works out where a damage struck the host and leaves the places in beHitPosList_, which the hit
 * effects and tracks read afterwards. FindPlaces empties the list and picks one of three ways: the
 * host's own position, the places the server reports, or a calculation that uses the colliders.
 * The list is static, so the HurtComp objects share it and one damage overwrites the places of the
 * last.
 */
using Zproto;
using ZPhysx.Easy;

namespace Orvex.ZGame;

// Where on the body the damage struck.
partial class HurtComp
{
    /// <summary>Good until the next damage of anybody.</summary>
    static readonly List<Vector3> beHitPosList_ = new(20);

    static Vector3 AboveGround(in Vector3 place) => new(place.X, MathF.Max(place.Y, 0), place.Z);

    void FindPlaces(SyncDamageInfo damage, bool isHeal)
    {
        beHitPosList_.Clear();
        var (attacker, summoner) = (ZEntityMgr.Instance.GetEntity(damage.AttackerUuid), ZEntityMgr.Instance.GetEntity(damage.TopSummonerId));
        // A heal never gets to Calculate: it takes the host's own position, or the server's places
        // if the host has body parts.
        if (isHeal ? !Host.IsBodyPart : !ZHitMgr.IsNeedCalculateBeHitPos(attacker))
            beHitPosList_.Add(Host.GetLocalAttrVirtualPos());
        else if (isHeal || attacker is { EntType: EEntityType.EntChar } && damage.DamageSource != EDamageSource.EDamageSourceBuff
            || summoner is { EntType: EEntityType.EntChar } && Host.IsBodyPart)
            TakeFromServer(damage);
        else
            Calculate(damage, damage.TopSummonerId > 0 ? summoner : attacker);
    }

    void TakeFromServer(SyncDamageInfo damage)
    {
        if (!Host.IsBodyPart)
            beHitPosList_.Add(AboveGround(damage.DamagePos));
        else if (damage.PartInfos != null)
            foreach (var part in damage.PartInfos)
                beHitPosList_.Add(AboveGround(part.DamagePos));
    }

    /// <summary>
    /// Hit data is looked up just for skills and stays null otherwise. A reported part without a
    /// collider adds no place.
    /// </summary>
    void Calculate(SyncDamageInfo damage, ZEntity? source)
    {
        HitData? hit = null;
        if (damage.DamageSource == EDamageSource.EDamageSourceSkill)
            ZHitMgr.TryGetSkillHitData(ZBattleUtils.GetSkillEffectId(damage.OwnerId, damage.OwnerLevel), damage.OwnerStage, damage.HitEventId, out hit);
        if (Host.IsBodyPart && damage.PartInfos is { Count: > 0 } parts)
        {
            foreach (var part in parts)
                if (ZColliderMgr.Instance.TryGetPartCollider(Host, part.PartId, out var struck))
                    Add(part.DamagePos, struck);
        }
        else if (Host.IsBodyPart)
            Add(damage.DamagePos == Vector3.Zero ? Host.GetAttrGoPosition() : damage.DamagePos, null);
        else if (ZColliderMgr.Instance.TryGetCollider(Host, out var body))
            Add(damage.DamagePos, body);

        // A zero place counts as not given, so the collider's center stands in if there is one;
        // otherwise a height below 0 is raised to 0.
        void Add(Vector3 place, Collider? collider) => beHitPosList_.Add(ZHitMgr.CalculateBeHitPos(source, Host,
            place == Vector3.Zero && collider != null ? collider.Bounds.Center : AboveGround(place), hit, collider, out _, 1));
    }
}
