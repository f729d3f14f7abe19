/*
 * Turns the numbers that fights carry into table ids and entities. A skill and its level are
 * folded into one id, GetSkillLevelId finds the nearest row at or below a level, and
 * GetSkillEffectId reads the effect from it. TryGetDamageAttrId builds on that chain to form the
 * id of a blow, while the other questions look up the entity behind a skill or blow. Found levels
 * are kept in a static map shared by all callers and written without a lock.
 */
using DAraz;
using Halvor;
using Zproto;

namespace Orvex.ZGame;

/// <summary>What fights ask about skills, targets, ways and blows.</summary>
public static partial class ZBattleUtils
{
    /// <summary>Skill ids and levels are one number: the level has the last two digits.</summary>
    const int Levels = 100;

    /// <summary>What fits a skill at its highest resonance, whatever it is.</summary>
    const int ResonanceSkin = 999999;

    /// <summary>
    /// The key is the skill with the level asked for, the value the id of the row that serves it.
    /// Failed searches are not kept, so a skill without rows is searched again at each call.
    /// </summary>
    static readonly Dictionary<(int, int), int> skillIdLevelMap_ = [];
    /// <summary>
    /// Handed out to callers whose host has no list, so it must stay empty: an entry added here
    /// would count as learned for all of them.
    /// </summary>
    static readonly RepeatedField<SkillLevelInfo> nothingLearned_ = RepeatedField<SkillLevelInfo>.Rent();

    /// <summary>
    /// Whole division drops the level: 120305 gives 1203.
    /// </summary>
    public static int GetSkillId(int skillCombinedId) => skillCombinedId / Levels;

    public static (int, int) GetSplitSkillId(int skillCombinedId) => (skillCombinedId / Levels, skillCombinedId % Levels);

    /// <param name="isCheckTable">take the next lower level that has a row, and 0 if none has</param>
    public static int GetSkillLevelId(int skillId, int skillLevel, bool isCheckTable)
    {
        // The plain sum needs a level from 0 to 99. A larger one would carry into the skill: 12
        // with level 105 gives 1305, which splits into skill 13 and level 5.
        if (!isCheckTable)
            return skillId * Levels + skillLevel;
        // Capped at 99, so that the search cannot begin among the rows of the next skill id.
        skillLevel = Math.Min(skillLevel, Levels - 1);
        if (skillIdLevelMap_.TryGetValue((skillId, skillLevel), out var known))
            return known;
        var rows = SkillFightLevelTableBase.Rows;
        // Walks down from the level asked for: with rows for 1 and 3, level 5 tries 5, 4 and takes
        // 3. Level 0 is looked up only if it was asked for.
        var level = skillLevel;
        SkillFightLevelTableBase? row;
        while (!rows.TryGetValue(skillId * Levels + level, out row, false))
            if (--level <= 0)
                return 0;
        // All levels between the row and the request share the answer, so finding 3 for 5 stores
        // it for 3, 4 and 5. The entries hold only as long as the table's rows stay the same.
        if (level >= 1)
            for (var each = level; each <= skillLevel; each++)
                skillIdLevelMap_[(skillId, each)] = row.Id;
        return row.Id;
    }

    /// <param name="skillLevel">-1 for the one that the host has learned</param>
    /// <returns>0 if there is no such skill</returns>
    public static int GetSkillEffectId(int skillId, int skillLevel, ZEntity? host = null)
    {
        // Without a host, or if the skill is not learned, this becomes 0 and the method ends below
        // without an error in the log.
        if (skillLevel < 0)
            skillLevel = LearnedLevel(host, skillId);
        if (skillLevel <= 0)
            return 0;
        // With the table check on, a level above the highest row still gets that row's effect.
        var levelId = GetSkillLevelId(skillId, skillLevel, true);
        if (SkillFightLevelTableBase.Rows.TryGetValue(levelId, out var row, false))
            return row.SkillEffectId;
        ZDebug.LogError("[GetSkillEffectId] skillId = {0} skillLevel = {1} skillLevelId = {2} not find in SkillFightLevelTableBase", skillId, skillLevel, levelId);
        return 0;
    }

    /// <summary>What a skill of the entity looks like; 0 for as usual.</summary>
    public static int GetEntitySkinId(ZEntity? entity, int configID, EBattleDataType dataType)
    {
        if (entity == null || dataType is not (EBattleDataType.ESkill or EBattleDataType.EBullet))
            return 0;
        // Characters have skins for skills only; their bullets get 0. Below, other entities treat
        // skills and bullets alike.
        if (entity.EntType == EEntityType.EntChar)
            return dataType == EBattleDataType.ESkill ? GetCharacterSkinId(entity, configID) : 0;
        // A skin handed down from the top summoner goes before the entity's own list.
        if (entity.GetAttr<int>(EAttrType.AttrTopSummonerSkillSkin) is > 0 and var skin)
            return skin;
        if (entity.GetAttr<RepeatedField<SkillSkin>?>(EAttrType.AttrSummonSkillId) is { } skins)
            foreach (var summoned in skins)
                if (summoned.SkillId == configID)
                    return (int)summoned.SkinId;
        return 0;
    }

    /// <summary>The id under which the tables have what a blow does.</summary>
    public static bool TryGetDamageAttrId(SyncDamageInfo? damageInfo, out long damageAttrId)
    {
        damageAttrId = 0;
        if (damageInfo == null)
        {
            ZDebug.LogError("[TryGetDamageAttrId] damageInfo is null !");
            return false;
        }
        // The kind becomes the first digit of the id. For a skill the owner is its effect id
        // rather than its skill id, and a negative OwnerLevel falls back on what the attacker has
        // learned.
        var (kind, owner) = damageInfo.DamageSource switch
        {
            EDamageSource.EDamageSourceSkill => (1, GetSkillEffectId(damageInfo.OwnerId, damageInfo.OwnerLevel, ZEntityMgr.Instance.GetEntity(damageInfo.AttackerUuid))),
            EDamageSource.EDamageSourceBuff => (2, damageInfo.OwnerId),
            EDamageSource.EDamageSourceBullet or EDamageSource.EDamageSourceFakeBullet => (3, damageInfo.OwnerId),
            _ => (0, 0),
        };
        if (kind == 0)
        {
            ZDebug.LogError("[TryGetDamageAttrId] parse damageAttrId format error !");
            return false;
        }
        // The parts are joined as digits, not added: kind 1, owner 1203 and hit 7 give 1120307.
        // True says only that the digits make a number, not that a table has a row for it.
        if (long.TryParse($"{kind}{owner}{damageInfo.HitEventId:00}", out damageAttrId))
            return true;
        ZDebug.LogError("[TryGetDamageAttrId] parse damageAttrId failed !");
        return false;
    }

    /// <summary>Who answers for a blow: of bullets and stand-ins the one who sent them.</summary>
    public static bool TryGetDamageSourceUuid(SyncDamageInfo? damageInfo, out long sourceUuid)
    {
        sourceUuid = 0;
        if (damageInfo == null)
        {
            ZDebug.LogError("[TryGetDamageSourceUuid] damageInfo is null !");
            return false;
        }
        // An attacker that cannot be found is no error here, so nothing is logged.
        if (ZEntityMgr.Instance.GetEntity(damageInfo.AttackerUuid) is not { } attacker)
            return false;
        sourceUuid = attacker.EntType is EEntityType.EntBullet or EEntityType.EntDummy ? attacker.TopSummonUuid : attacker.Uuid;
        return true;
    }

    /// <summary>Whether this client has shown the blow already, before the server told of it.</summary>
    public static bool IsClientPreHit(long attackerUuid, bool isPlayerBeHit, EBattleDataType dataType)
    {
        // The test for 0 keeps a blow without attacker from matching a PlayerUuid that is 0.
        if (attackerUuid != 0 && attackerUuid == ZEntityMgr.Instance.PlayerUuid)
            return true;
        if (ZEntityMgr.Instance.GetEntity(attackerUuid) is not { } attacker)
            return false;
        // For what belongs to the player, only the kind of entity counts. For all others the
        // player must be the one hit, and by a skill or a bullet; the "or" belongs to the pattern,
        // so isPlayerBeHit is needed for both.
        return attacker.IsBelongPlayer
            ? attacker.EntType is EEntityType.EntBullet or EEntityType.EntClientBullet or EEntityType.EntDummy
            : isPlayerBeHit && dataType is EBattleDataType.ESkill or EBattleDataType.EBullet;
    }

    /// <summary>
    /// Runs through the whole list, so the last entry of a skill listed twice wins; 0 means not
    /// learned.
    /// </summary>
    static int LearnedLevel(ZEntity? host, int skillId)
    {
        var level = 0;
        foreach (var info in LearnedSkills(host))
            if (info.SkillId == skillId)
                level = info.CurrentLevel;
        return level;
    }

    static RepeatedField<SkillLevelInfo> LearnedSkills(ZEntity? host) =>
        host?.GetAttr<RepeatedField<SkillLevelInfo>?>(EAttrType.AttrSkillLevelIdList) ?? nothingLearned_;

    static int GetCharacterSkinId(ZEntity entity, int skillId)
    {
        // Skins that the character has set come first, and the first one whose row names the skill
        // wins. Resonance is asked only if none does.
        if (entity.GetAttr<RepeatedField<ProfessionSkillSkinInfo>?>(EAttrType.AttrSkillSkinIds) is { } skins)
            foreach (var info in skins)
                if (SkillSkinTableBase.Rows.TryGetValue(info.SkillSkinId, out var row, false) && row.SkillId.Contains(skillId))
                    return info.SkillSkinId;
        return ZBattleDataMgr.Instance.TryGetResonanceIsMaxLevel(skillId, entity.GetSkillValue().SkillRemodelLevel) ? ResonanceSkin : 0;
    }
}
