/*
 * Spreads a server message over the systems of an entity. The three ParseEntityProto overloads
 * walk the same table, each using its own column: Snapshot for a whole entity, Delta for a change,
 * PlayerDelta for what only the player is told. Apply runs each part on its own and logs its
 * exception, so the order of the table is kept even when a part fails. The parsers pass the data
 * to components of the entity, to managers, or on as events, and mostly treat a missing field or
 * component as nothing to do.
 */
using DAraz;
using Tiderun;
using Zproto;

namespace Orvex.ZGame;

// What the server tells of an entity has many parts; one that is damaged leaves the others as they are.
partial class ZEntityCreator
{
    /// <summary>In the order in which they are applied.</summary>
    static readonly EntityPart[] parts =
    [
        new(Delta: ParseAttrs),
        new(Delta: static (entity, delta) => ZEventParser.FireEntityEvents(entity, delta.EventDataList)),
        new(Snapshot: ParseBuffs, Delta: ParseBuffs),
        new(Delta: ParseDamages),
        new(Snapshot: static (entity, snapshot) => ParsePassiveSkills(entity, snapshot.PassiveSkillInfos, null),
            Delta: static (entity, delta) => ParsePassiveSkills(entity, delta.PassiveSkillInfos, delta.PassiveSkillEndInfos)),
        new(Snapshot: static (entity, snapshot) => ParseBodyParts(entity, snapshot.BodyPartInfos), Delta: static (entity, delta) => ParseBodyParts(entity, delta.BodyPartInfos)),
        new(Delta: DoFakeBullets),
        new(Delta: DoBulletEvent),
        new(Snapshot: ParseMagneticQueues, Delta: ParseMagneticQueues),
        new(Snapshot: ParseTempAttrs, Delta: ParseTempAttrs),
        new(PlayerDelta: ParseHate),
        new(PlayerDelta: ParseCooldowns),
    ];

    /// <summary>Applies what a snapshot says besides the attributes.</summary>
    public static void ParseEntityProto(ZEntity entity, Entity snapshot)
    {
        // The attributes are not in this column because they were handed over earlier:
        // CreateEntity gives them to PreInit, and TryCreateEntityReady parses them itself for an
        // entity that stays.
        foreach (var part in parts)
            Apply(part.Snapshot, entity, snapshot);
    }

    /// <summary>Applies what changed.</summary>
    public static void ParseEntityProto(ZEntity entity, AoiSyncDelta delta)
    {
        foreach (var part in parts)
            Apply(part.Delta, entity, delta);
    }

    /// <summary>Applies what changed of the player, and what only the player is told.</summary>
    public static void ParseEntityProto(PlayerEnt player, AoiSyncToMeDelta delta)
    {
        // The common changes go through the whole table first, so hate and cooldowns are handled
        // after the player's attributes and buffs.
        if (delta.BaseDelta is { } common)
            ParseEntityProto(player, common);
        foreach (var part in parts)
            Apply(part.PlayerDelta, player, delta);
    }

    /// <summary>
    /// A null parse means that the part has no way for this kind of message. Exceptions end here
    /// and do not reach the caller, so a part may be left half applied while the next ones still
    /// run.
    /// </summary>
    static void Apply<TEntity, T>(Action<TEntity, T>? parse, TEntity entity, T told) where TEntity : ZEntity
    {
        try
        {
            parse?.Invoke(entity, told);
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, "uuid={0}, entType={1}", entity.Uuid, entity.EntType);
        }
    }

    /// <summary>
    /// First in the table, so that later parts, such as fake bullets that read position and camp,
    /// run after the attributes of the same delta.
    /// </summary>
    static void ParseAttrs(ZEntity entity, AoiSyncDelta delta)
    {
        if (delta.Attrs != null)
            entity.ParseAttrProto(delta.Attrs);
    }

    static void ParseBuffs(ZEntity entity, Entity snapshot)
    {
        // The entity may have lived before: the player does when it enters a scene.
        entity.BuffComp?.Clear();
        ParseBuff(entity, snapshot.BuffInfos, snapshot.BuffEffect);
    }

    /// <summary>
    /// Unlike a snapshot, a delta without buff data says nothing about buffs, so the existing ones
    /// stay and no event is published.
    /// </summary>
    static void ParseBuffs(ZEntity entity, AoiSyncDelta delta)
    {
        if (delta.BuffInfos != null || delta.BuffEffect != null)
            ParseBuff(entity, delta.BuffInfos, delta.BuffEffect);
    }

    static void ParseBodyParts(ZEntity entity, ActorBodyPartInfos? parts)
    {
        if (parts?.Infos is { } infos)
            entity.GetComponent<BodyPartComp>()?.SetDamagedPartInfo(infos);
    }

    /// <summary>
    /// Begun skills go before ended ones: a skill that is in both lists of one delta is played and
    /// then stopped. A snapshot has no ended list and passes null.
    /// </summary>
    static void ParsePassiveSkills(ZEntity entity, SeqPassiveSkillInfo? begun, SeqPassiveSkillEndInfo? ended)
    {
        if (begun == null && ended == null || entity.GetComponent<PassiveSkillComp>() is not { } passive)
            return;
        if (begun != null)
            passive.OnPassiveSkillPlay(begun.PassiveInfos);
        if (ended != null)
            passive.OnPassiveSkillStop(ended);
    }

    /// <summary>
    /// Only null means that nothing was told; any other value is passed on.
    /// </summary>
    static void ParseHate(PlayerEnt player, AoiSyncToMeDelta delta)
    {
        if (delta.SyncHateIds is { } enemies)
            player.HateComp?.OnChange(enemies);
    }

    /// <summary>
    /// Queues belong to their manager, so the entity is not used here; it is a parameter only to
    /// fit the table.
    /// </summary>
    static void ParseMagneticQueues(ZEntity entity, Entity snapshot)
    {
        foreach (var (queue, info) in snapshot.MagneticRideQueueChangeInfoDict)
            ZMagneticQueueMgr.Instance.DoMagneticQueueAppear(queue, info);
    }

    static void ParseMagneticQueues(ZEntity entity, AoiSyncDelta delta)
    {
        foreach (var change in delta.MagneticRideQueueChangeInfoList)
            ZMagneticQueueMgr.Instance.DoMagneticQueue(change);
    }

    static void ParseTempAttrs(ZEntity entity, Entity snapshot) => entity.TempAttrComp?.UpdateTempAttr(snapshot.TempAttrs, true);

    static void ParseTempAttrs(ZEntity entity, AoiSyncDelta delta) => entity.TempAttrComp?.UpdateTempAttr(delta.TempAttrs, false);

    /// <summary>
    /// The same effects are handed over twice, once before the buff infos and once after them, so
    /// the second pass meets the buffs as the infos left them. The condition event comes last, when
    /// its listeners can see the result, and is published even if nothing changed.
    /// </summary>
    static void ParseBuff(ZEntity entity, BuffInfoSync? infos, BuffEffectSync? effects)
    {
        if (entity.BuffComp is not { } buffs)
            return;
        if (effects != null)
            buffs.OnBuffDelEffectSync(effects.BuffEffects);
        if (infos != null)
            buffs.OnBuffSync(infos.BuffInfos);
        if (effects != null)
            buffs.OnBuffEffectSync(effects.BuffEffects);
        buffs.CheckBuffChanged();
        GlobalBroker.GetPublisher<ConditionEvent>().Publish(new(EGlobalConditionType.GlobalConditionTypeHasBuff, entity.Uuid));
    }

    static void ParseDamages(ZEntity entity, AoiSyncDelta delta)
    {
        if (delta.SkillEffects is not { } effects)
            return;
        foreach (var damage in effects.Damages)
        {
            // Set before the events, so that whoever hears of the hit finds the damage already
            // recorded on the entity.
            entity.SetAttrDamage(damage.DamageSource, damage.OwnerId, damage.Property);
            var hit = new DamageEventData(entity.Uuid, damage.AttackerUuid, damage);
            entity.FireEvent(EEventLocalType.OnBeHit, hit);
            GlobalBroker.GetPublisher<OnBeHitEvent>().Publish(new(entity, hit));
        }
        // The total comes from the message and is not added up here. Three hits with a total of
        // 120 give three hit events on each channel and then one total event with 120.
        if (effects.TotalDamage > 0)
            GlobalBroker.GetPublisher<OnDamageTotalEvent>().Publish(new(entity, effects.TotalDamage));
    }

    static void ParseCooldowns(PlayerEnt player, AoiSyncToMeDelta delta)
    {
        if (delta.SyncSkillCDs is { Count: > 0 } skills)
            player.SkillInputComp?.SkillCdBegin(skills);
        if (delta.FightResCDs is { Count: > 0 } resources)
            player.GetComponent<BattleResComp>()?.OnBattleResCdChange(resources);
    }

    /// <summary>
    /// The bullet counts for the top summoner, or for the entity itself if TopSummonUuid is 0.
    /// Without a real target the part is dropped too: TargetId -1 with PartId 3 becomes target 0,
    /// part 0. A missing list makes the loop condition false at once.
    /// </summary>
    static void DoFakeBullets(ZEntity entity, AoiSyncDelta delta)
    {
        for (var i = 0; i < delta.FakeBullets?.Count; i++)
        {
            var info = delta.FakeBullets[i];
            ZClientBulletEntMgr.Instance.CreateBullet(new(entity.TopSummonUuid is not 0 and var top ? top : entity.Uuid, entity.Uuid, Math.Max(info.TargetId, 0), info.BulletId,
                entity.GetCampId(), info.TargetId > 0 ? info.PartId : 0, info.Uuid, entity.GetLocalAttrVirtualPos(), new(info.Offset.X, info.Offset.Y, info.Offset.Z),
                entity.GetLocalAttrVirtualRot(), Quaternion.Euler(new(info.Rotate.X, info.Rotate.Y, info.Rotate.Z)), info.SkinId));
        }
    }

    /// <summary>
    /// An event with both numbers 0 is empty and ignored. If only Uuid is set, the stage change is
    /// published with stage 0.
    /// </summary>
    static void DoBulletEvent(ZEntity entity, AoiSyncDelta delta)
    {
        if (delta.BulletEvent is { } change && (change.Uuid != 0 || change.EnterStageId != 0) && entity.EntType == EEntityType.EntBullet)
            GlobalBroker.GetPublisher<ChangeBulletStageEvent>().Publish(new(entity, change.EnterStageId));
    }
}
