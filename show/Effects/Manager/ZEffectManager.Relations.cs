/*
 * Turns saved or default settings into one limit of detail for each relation, and picks the limit
 * for an effect by who bears it and who caused it. ImportEffectLimitGradeConf fills the shared
 * table through ReadLimit and then lets the living effects refresh; it runs at login.
 * GetEffectLimitGradeByUuid gets its key from FindRelation and looks it up in that table, so an
 * effect asked about before the first import is not limited.
 */
using DAraz;
using DAraz.Pool.Collections;
using Orvex.Core;
using Orvex.Define;
using Orvex.Utility;
using Orvex.Utility.Quality;
using Orvex.ZGame;
using Zproto;

namespace Orvex.ZEffect;

// The player says how much he wants to see of whose effects.
partial class ZEffectManager
{
    /// <summary>
    /// Falls under the lower bound of the clamp in ReadLimit, so a missing value becomes the
    /// strictest limit, ECulling, and not the loosest.
    /// </summary>
    const int Unread = -999;

    ZDictionary<EEffectRelation, EEffectLod>? relationLimitGradeDict_;

    public void ImportEffectLimitGradeConf()
    {
        var limits = relationLimitGradeDict_!;
        limits.Clear();
        // The place in the list of settings is also the offset from ESelf, so the list and the
        // enum must keep the same order.
        for (var i = 0; i < StringConstDefine.EFFECT_GRADE_LIMIT_SETID.Count; i++)
            limits.Add(EEffectRelation.ESelf + i, ReadLimit(i));
        foreach (var uid in Walk())
            GetEffect(uid)?.RefreshMaxLod();
    }

    /// <param name="fromUuid">Who causes it; effects of buffs have somebody else's body.</param>
    public EEffectLod GetEffectLimitGradeByUuid(long targetUuid, bool isFromBuff, long fromUuid)
    {
        // No table and no entry for the relation both mean no limit.
        if (relationLimitGradeDict_?.TryGetValue(FindRelation(targetUuid, isFromBuff, fromUuid), out var limit) != true)
            return EffectContext.HighestLod;
        if (limit != EEffectLod.ECulling || !isFromBuff)
            return limit;
        // One must see what an enemy did to whom.
        var player = ZEntityMgr.Instance.PlayerUuid;
        // A causer that is gone has no camp, so its buff on somebody else stays culled.
        return fromUuid == 0 || fromUuid == player || targetUuid == player
            || ZEntityMgr.Instance.GetEntity(fromUuid)?.GetCampWithPlayer() is ECampRelation.Hostile or ECampRelation.Neutral ? EEffectLod.EVeryLow : EEffectLod.ECulling;
    }

    static EEffectRelation FindRelation(long uuid, bool isFromBuff, long fromUuid)
    {
        var entities = ZEntityMgr.Instance;
        if (uuid == entities.PlayerUuid)
            return EEffectRelation.ESelf;
        if (entities.GetEntity(uuid) is not { } entity)
            return EEffectRelation.EOther;
        if (isFromBuff)
        {
            if (fromUuid == 0)
                return EEffectRelation.EEnemy;
            // A buff on a monster is judged by its causer: one from a team mate gives ETeam
            // although the monster is an enemy. If the causer is gone or is no character, the
            // monster's own camp decides.
            if (entity.EntType == EEntityType.EntMonster)
            {
                if (fromUuid == entities.PlayerUuid)
                    return EEffectRelation.ESelf;
                if (entities.GetEntity(fromUuid) is { EntType: EEntityType.EntChar } source)
                    entity = source;
            }
        }
        if (entity.EntType is not (EEntityType.EntMonster or EEntityType.EntNpc or EEntityType.EntBullet or EEntityType.EntClientBullet or EEntityType.EntPet
            or EEntityType.EntChar or EEntityType.EntDummy or EEntityType.EntField or EEntityType.EntTrap))
            return EEffectRelation.EOther;
        return entity.GetCampWithPlayer() switch
        {
            ECampRelation.Hostile or ECampRelation.Neutral => EEffectRelation.EEnemy,
            ECampRelation.Friendly => EEffectRelation.EFriend,
            ECampRelation.Team => EEffectRelation.ETeam,
            _ => EEffectRelation.EOther,
        };
    }

    static EEffectLod ReadLimit(int relation)
    {
        var text = ZSettingUtility.GetSettingValueStringById(StringConstDefine.EFFECT_GRADE_LIMIT_SETID[relation], out var isDefault);
        int value;
        if (isDefault)
            value = ReadDefault(text);
        else
        {
            // What the player chose on a computer, and on all else.
            var parts = text?.Split('=') ?? [];
            // Of "3=1" a computer takes 3 and all else takes 1. Text that does not split into
            // exactly two parts is used whole on both.
            var own = parts.Length == 2 ? parts[GameContext.IsPC ? 0 : 1] : text;
            if (string.IsNullOrEmpty(own))
                value = Unread;
            else if (!int.TryParse(own, out value))
            {
                ZDebug.LogError("EffectLimitGradeConf error, key=" + StringConstDefine.EFFECT_GRADE_LIMIT_SET[relation] + ", value=" + own);
                return EEffectLod.ECulling;
            }
        }
        return value > (int)EEffectLod.EVeryHigh ? EffectContext.HighestLod : value < (int)EEffectLod.ECulling ? EEffectLod.ECulling : (EEffectLod)value;
    }

    /// <summary>A row for computers and one for all else, a column for each grade of quality.</summary>
    static int ReadDefault(string? text)
    {
        var table = TableUtil.Str2String_table(text);
        if (table.Length == 0)
            return Unread;
        var row = QualityGradeSetting.CurrentPlatform == EQualityPlatform.Standalone ? 0 : 1;
        // A grade outside 0 to 3 gives way to the recommended one.
        var grade = QualityGradeSetting.QualityGrade is >= 0 and <= (EQualityGrade)3 and var present ? present : QualityGradeSetting.RecommendGrade;
        if (row >= table.GetLength(0) || (int)grade >= table.GetLength(1))
            return (int)EEffectLod.ECount;
        // A cell that is no number counts as 0, unlike an empty table, which ends in ECulling.
        return int.TryParse(table[row, (int)grade], out var value) ? value : 0;
    }
}
