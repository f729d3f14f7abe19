/*
 * Plays the effects of a hit on this client before the report goes to the server. Tell calls
 * prePlayHit first and then, only for hits the player answers for, prePlayBeHit, which goes
 * through the struck entities one by one. For each it fills beHitPosList_, rents a SyncDamageInfo,
 * lets a monster stagger, and hands both to the show that ShowOf picks by source. The stagger gets
 * its direction from calculateStiffDir and its bend from randDamageWeight, which remembers its
 * last turn in a static field shared by all targets.
 */
using Halvor;
using Halvor.Table;
using Orvex.Utility;
using Orvex.ZAnim;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

// What is seen of a blow at once, before the server has answered.
partial class ZHitMgr
{
    /// <summary>
    /// Half a turn in degrees for the direction of a stagger; in randDamageWeight, the bound that a
    /// turn stays below.
    /// </summary>
    const int UsualTurn = 180;

    /// <summary>
    /// The last turn that randDamageWeight settled on, whoever was struck.
    /// </summary>
    static int lastDamageWeight_;

    /// <summary>
    /// Holds the places of one target at a time: FindPlaces clears it for the next.
    /// </summary>
    readonly List<Vector3> beHitPosList_ = [];

    /// <summary>The player sees and hears that he strikes.</summary>
    void prePlayHit(EDamageSource source, in HitOwnerData owner, HitData hitData, RepeatedField<ClientHitInfo> hits)
    {
        if (source != EDamageSource.EDamageSourceFakeBullet && ZEntityMgr.Instance.PlayerEnt is { } player
            && ShowOf(player, source, owner, out var id, out var type) is { } show)
            show.PlayHit(id, type, hitData, hits);
    }

    /// <summary>Those who are struck show it.</summary>
    void prePlayBeHit(EDamageSource source, in HitOwnerData owner, HitData hitData, RepeatedField<ClientHitInfo> hits)
    {
        foreach (var hit in hits)
        {
            if (ZEntityMgr.Instance.GetEntity(hit.TargetUuid) is not { } target)
                continue;
            // Has to come before the animation and the show, since both read the list it fills.
            FindPlaces(target, hit);
            var attacker = ZEntityMgr.Instance.GetEntity(hit.AttackUuid);
            var damage = buildDamageInfo(source, hit, target);
            try
            {
                // Without a known place there is no stagger, but the show still plays, with an
                // empty list.
                if (beHitPosList_.Count > 0)
                    prePlayBeHitAnim(attacker, target, damage, hitData, beHitPosList_[0]);
                ShowOf(target, source, owner, out var id, out var type)?.PlayBeHit(id, hitData.StageId, hit.AttackUuid, type,
                    type == EBattleDataType.EBullet ? owner.Id : hitData.EventId, beHitPosList_, damage, attacker is { IsPlayer: true } or { IsBelongPlayer: true }, true);
            }
            finally
            {
                // Goes back to the pool even if a show throws, so nothing called above may keep
                // the damage for later.
                SyncDamageInfo.Return(ref damage!);
            }
        }
    }

    /// <summary>
    /// Only a skill turns the owner's id into an effect id, made from id and level; bullets and
    /// buffs use the id as it is. Any other source gives null, and the callers then play nothing.
    /// </summary>
    static ZShow? ShowOf(ZEntity entity, EDamageSource source, in HitOwnerData owner, out long id, out EBattleDataType type)
    {
        id = owner.Id;
        switch (source)
        {
            case EDamageSource.EDamageSourceSkill:
                (id, type) = (ZBattleUtils.GetSkillEffectId(owner.Id, owner.Level), EBattleDataType.ESkill);
                return entity.Skill;
            case EDamageSource.EDamageSourceBullet or EDamageSource.EDamageSourceFakeBullet:
                type = EBattleDataType.EBullet;
                return entity.Bullet;
            case EDamageSource.EDamageSourceBuff:
                type = EBattleDataType.EBuff;
                return entity.Buff;
            default:
                type = EBattleDataType.ENone;
                return null;
        }
    }

    void FindPlaces(ZEntity target, ClientHitInfo hit)
    {
        beHitPosList_.Clear();
        if (!target.IsBodyPart)
        {
            // A zero position counts as no place, which leaves the list empty.
            if (hit.DamagePos != Vector3.Zero)
                beHitPosList_.Add(hit.DamagePos);
        }
        else if (hit.PartInfos != null)
            foreach (var part in hit.PartInfos)
                beHitPosList_.Add(part.DamagePos);
    }

    static SyncDamageInfo buildDamageInfo(EDamageSource source, ClientHitInfo hit, ZEntity target)
    {
        var damage = SyncDamageInfo.Rent();
        (damage.DamageSource, damage.AttackerUuid, damage.OwnerId, damage.OwnerLevel) = (source, hit.AttackUuid, hit.Id, hit.Level);
        if (source is not (EDamageSource.EDamageSourceBullet or EDamageSource.EDamageSourceFakeBullet))
            damage.HitEventId = hit.EventId;
        // Cloned because the damage is returned at the end of the round, while Tell still has to
        // send the hit with its own list.
        if (target.IsBodyPart && hit.PartInfos is { Count: > 0 } parts)
            damage.PartInfos = parts.Clone();
        return damage;
    }

    /// <summary>Monsters flinch or stagger at once.</summary>
    static void prePlayBeHitAnim(ZEntity? attacker, ZEntity target, SyncDamageInfo damage, HitData hitData, in Vector3 damagePos)
    {
        var state = target.StateMachine.CurrentState;
        if (attacker == null || target.EntType != EEntityType.EntMonster || state == EActorState.ActorStateDead
            || !MonsterTableBase.Rows.TryGetValue(target.GetAttr<int>(EAttrType.AttrId), out var row, false))
            return;
        // While the monster is breaking, its table row alone decides. Otherwise any one of four
        // conditions is enough; && binds before ||, so an AttrMaxStunned of 0 counts only together
        // with a MonsterType above 0.
        var isFirm = state == EActorState.ActorStateBreaking ? !row.BkCanBeHit
            : hitData.StiffType is not (0 or 1) || target.GetAttr<int>(EAttrType.AttrStunned) > 0 || target.GetAttr<int>(EAttrType.AttrMaxStunned) == 0 && row.MonsterType > 0
                || target.GetAttr<int>(EAttrType.AttrCantStiff) >= 1;
        // A monster that is not firm staggers only in the states named here. One already stiff
        // starts anew only if its stiff type is no higher than BehitStiff, so a higher one is not
        // replaced.
        if (isFirm)
            ZBattleUtils.PlayBeHitAnimAddi(target, damage);
        else if (state is EActorState.ActorStateBreaking or EActorState.ActorStateDefault or EActorState.ActorStateAction
            || state == EActorState.ActorStateStiff && target.GetAttr<int>(EAttrLocalType.EAttrStiffType) <= (int)EBehitType.BehitStiff)
            target.SetAttrAnimBase(AnimBaseData.Rent(EAnimBase.EStiff, 0, getStiffAnimParam(attacker, target, hitData, damagePos), -1));
    }

    static Vector2 getStiffAnimParam(ZEntity attacker, ZEntity target, HitData hitData, in Vector3 damagePos)
    {
        var weight = randDamageWeight(hitData.DamageWeight, hitData.DamageWeightRandType);
        // An angle of 0 is the world's forward, so a blow without direction is treated as going
        // that way. The way is reversed before the weights are applied.
        var way = Quaternion.AngleAxis(calculateStiffDir(attacker, target, hitData, damagePos), Vector3.Up) * Vector3.Forward;
        return GetStiffAnimParam(target, ZMathExtension.GetVectorByWeightXz(-way, weight.X, weight.Y, 0), hitData.DamageStrength);
    }

    /// <summary>A push as the body feels it: to its right, and to its front.</summary>
    public static Vector2 GetStiffAnimParam(ZEntity target, in Vector3 realStiffDir, float damageStrength)
    {
        var rotation = target.GetLocalAttrVirtualRot();
        // For a target facing the world's forward, a push along the world's right gives (1, 0).
        var push = new Vector2(Vector3.Dot(realStiffDir, rotation * Vector3.Right), Vector3.Dot(realStiffDir, rotation * Vector3.Forward));
        return target.EntType == EEntityType.EntMonster ? push * ZBattleUtils.GetStiffForce(target, damageStrength) : push;
    }

    /// <returns>degrees about the up axis; 0 for no direction</returns>
    static float calculateStiffDir(ZEntity attacker, ZEntity target, HitData hitData, in Vector3 damagePos)
    {
        var (kind, place, from) = ((ESkillStiffDirType)hitData.StiffDirType, target.GetLocalAttrVirtualPos(), attacker.GetLocalAttrVirtualPos());
        var yaw = attacker.GetLocalAttrVirtualRot().EulerAngles.Y;
        // Without a summoner the attacker's own place serves as the master's.
        if (kind is ESkillStiffDirType.ByMaster or ESkillStiffDirType.ByMasterInverse && attacker.TopSummoner is { } master)
            from = master.GetLocalAttrVirtualPos();
        // The order of the cases matters. The attacker's facing and the damage place do not depend
        // on from, so they are answered before the case that gives up on an unset from.
        switch (kind)
        {
            case var _ when ZMathExtension.V3IsDefault(place):
                return 0;
            case ESkillStiffDirType.Forward or ESkillStiffDirType.ByAttackerForward:
                return yaw;
            case ESkillStiffDirType.ByHitDirection:
                return YawOf(place - damagePos);
            case ESkillStiffDirType.ByHitDirectionInverse:
                return YawOf(damagePos - place);
            case var _ when ZMathExtension.V3IsDefault(from):
                return 0;
            case ESkillStiffDirType.ByAttackerBackward:
                return yaw + UsualTurn;
            case ESkillStiffDirType.RelatDir or ESkillStiffDirType.ByAttacker or ESkillStiffDirType.ByMaster:
                return YawOf(place - from);
            case ESkillStiffDirType.ByAttackerInverse or ESkillStiffDirType.ByMasterInverse:
                return YawOf(from - place);
            case ESkillStiffDirType.BothSides:
                var begin = attacker.GetSkillValue().SkillBeginPos;
                // Tells on which side of the line from the skill's start to the attacker the
                // target stands. With the start at (0, 0), the attacker at (0, 2) and the target
                // at (1, 1) in X and Z, side is -2: the target is on the right and is pushed
                // right, away from the line.
                var side = (from.X - begin.X) * (place.Z - begin.Z) - (place.X - begin.X) * (from.Z - begin.Z);
                return side >= 0 ? yaw - 90 : yaw + 90;
            default:
                return 0;
        }

        // With X as the first argument the angle is measured from the Z axis: (0, 0, 1) gives 0
        // and (1, 0, 0) gives 90, as AngleAxis about the up axis expects.
        static float YawOf(in Vector3 way) => MathF.Atan2(way.X, way.Z) * Mathf.Rad2Deg;
    }

    /// <summary>Bends blows in a row to different sides.</summary>
    static Vector2 randDamageWeight(Vector2 damageWeight, short randType)
    {
        if (randType == 0)
            return damageWeight;
        // Type 2 draws -1 or 1 with equal chance; types other than 1 and 2 keep the given side.
        var side = randType switch { 2 => Random.Shared.Next(2) * 2 - 1, 1 => 1, _ => damageWeight.Y };
        var range = (int)ZGlobalMgr<Global>.Instance.DamageWeightRange;
        // A range of 90 or more leaves no turn to draw: Next would get an upper bound below its
        // lower one and throw.
        if (2 * range >= UsualTurn)
            return new(damageWeight.X, side);
        // The upper bound is excluded, so a range of 30 draws from 1 to 119.
        var turn = Random.Shared.Next(1, UsualTurn - 2 * range);
        // Shifts the draw away from the last turn. With a range of 30 and a last turn of 50, a
        // draw of 60 becomes 90, and a draw of 10 becomes (10 - 30 + 180) % 180 = 160.
        turn = lastDamageWeight_ < turn ? turn + range : (turn - range + UsualTurn) % UsualTurn;
        lastDamageWeight_ = turn;
        return new(MathF.Tan(turn), side);
    }
}
