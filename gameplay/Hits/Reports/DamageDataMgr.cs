/*
 * Turns blows, buffs and released skills into events for a script, and keeps the counts that those
 * events need between calls. SetEffectData sends one event for the whole body and then others for
 * its parts, working out a part's remaining health from PartsDic. The sending methods do not look
 * at IsActive themselves. Opening the panel and UnInit both reset the counts through InitPartsDic.
 * Init has to run before the first blow, because it gives data its starting values. The static
 * methods share none of this state and read the live entities instead.
 */
using System.Globalization;
using DAraz;
using DAraz.Interface;
using DAraz.Pool.Collections;
using Halvor;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Feeds a script's statistics of damage while its panel is open, and answers what it asks about those who fight.</summary>
public sealed class DamageDataMgr : ZSingleton<DamageDataMgr>, ILifecycle
{
    const string Damage = "DAMAGE_DATA", Buff = "ON_DAMAGE_BUFF", SkillCount = "DAGAME_SKILLCOUNT";

    /// <summary>In metres.</summary>
    const float Near = 30;
    /// <summary>
    /// Also the size of the stack buffer in GetNearEntityByType, so the list and its distances have
    /// the same limit.
    /// </summary>
    const int maxCount_ = 15;

    readonly ZList<BuffItem> buffList_ = ZList<BuffItem>.Rent(recyclePooledObj: true);

    /// <summary>What a record does not say stays as the one before had it.</summary>
    DamageDataToLua data;
    int releaseSkillCount_;

    /// <summary>The panel is open.</summary>
    public bool IsActive { get; set; }

    /// <summary>What is left of each part of a body, as the panel has counted.</summary>
    public ZDictionary<int, long> PartsDic { get; } = ZDictionary<int, long>.Rent();

    /// <summary>
    /// Copies the struct, so later writes to data leave the shared template as it was.
    /// </summary>
    public void Init() => data = DamageDataToLua.DamageData;

    public void UnInit() => InitPartsDic();

    /// <summary>
    /// Closing the panel keeps the counts; they are dropped when it opens again.
    /// </summary>
    public void IsActiveUIPanel(bool isflag)
    {
        IsActive = isflag;
        if (isflag)
            InitPartsDic();
    }

    public void InitPartsDic()
    {
        buffList_.Clear();
        PartsDic.Clear();
        releaseSkillCount_ = 0;
    }

    /// <summary>
    /// The fields of data are filled before the target is looked up, so a call that ends early has
    /// still changed them. A summoned attacker's blow is credited to its top summoner when that id
    /// is not 0.
    /// </summary>
    public void SetEffectData(long entityUuid, SyncDamageInfo damage, int hitCount)
    {
        (data.attUuid, data.byAttUuid) = (damage.TopSummonerId != 0 ? damage.TopSummonerId : damage.AttackerUuid, entityUuid);
        // A reference into data, not a copy: what is written through blow is what SendEvent passes
        // on.
        ref var blow = ref data.weapon.dmgSkill;
        (blow.skillUuid, blow.hit, blow.hpLessenValue, blow.shieldLessenValue) = (damage.OwnerId, damage.Value, damage.HpLessenValue, damage.ShieldLessenValue);
        (blow.hitType, blow.hitSource, blow.actualValue) = ((int)damage.Type, (int)damage.DamageSource, damage.ActualValue);
        if (ZBattleUtils.TryGetDamageAttrId(damage, out var id))
            blow.damageId = id;
        // An entity that cannot be found fails this pattern too, so nothing is sent for it, nor
        // for scene objects and collections.
        if (ZEntityMgr.Instance.GetEntity(entityUuid) is not { EntType: not (EEntityType.EntSceneObject or EEntityType.EntCollection) } target)
            return;
        (blow.nowHp, blow.isDeda, data.patrUuid) = (target.GetAttr<long>(EAttrType.AttrHp), damage.IsDead, 0);
        CallLuaBridge.SendEvent(Damage, data, hitCount);
        if (damage.PartInfos == null)
            return;
        foreach (var part in damage.PartInfos)
        {
            if (part.DamageVal == 0)
                break;
            // The first blow on a part starts from the table's MaxHp, or from 0 without a row.
            // With MaxHp 500, a blow of 120 sends nowHp 500 and stores 380; a following blow of 50
            // sends 380 and stores 330.
            if (!PartsDic.TryGetValue(part.PartId, out var left))
                left = BodyPartsTableBase.Rows.TryGetValue(part.PartId, out var row) ? row.MaxHp : 0;
            PartsDic[part.PartId] = left - part.DamageVal;
            (blow.nowHp, blow.hit, data.patrUuid) = (left, part.DamageVal, part.PartId);
            CallLuaBridge.SendEvent(Damage, data);
        }
    }

    public void SetBuffData(IEnumerable<BuffInfo> buffs)
    {
        foreach (var info in buffs)
        {
            var buff = BuffItem.Rent(info);
            buffList_.Add(buff);
            CallLuaBridge.SendEvent(Buff, buff);
        }
    }

    /// <summary>
    /// Counts before sending, so the first skill after a reset is sent as 1.
    /// </summary>
    public void AddReleaseSkillCount() => CallLuaBridge.SendEvent(SkillCount, ++releaseSkillCount_);

    /// <summary>
    /// Text that is not a number, or an id without an entity, gives false.
    /// </summary>
    public static bool IsMonster(string uuid) =>
        long.TryParse(uuid, CultureInfo.InvariantCulture, out var id) && ZEntityMgr.Instance.GetEntity(id) is { EntType: EEntityType.EntMonster };

    public static float ToPlayerDictance(long uuid) => ZEntityMgr.Instance.GetEntity(uuid) is { } entity ? DistanceOf(entity) : 0;

    /// <returns>the nearest entities of a type, as texts</returns>
    public static ZList<string> GetNearEntityByType(int type)
    {
        var near = ZList<string>.Rent(maxCount_);
        Span<int> metres = stackalloc int[maxCount_];
        foreach (var entity in ZEntityMgr.Instance.EntityDict.Values)
        {
            // The limit is strict: an entity at exactly 30 metres is left out.
            if ((int)entity.EntType != type || DistanceOf(entity) is not (< Near and var distance))
                continue;
            var place = near.Count;
            // Sorts by insertion on whole metres, and equal ones keep the order in which they were
            // found. With 3, 7, 7 in the buffer, 5.8 becomes 5 and goes to place 1, while 7.9
            // becomes 7 and goes to the end.
            while (place > 0 && metres[place - 1] > (int)distance)
                place--;
            if (place == maxCount_)
                continue;
            // The farthest must go before the shift below: with 15 still counted, the slice to
            // copy would be one longer than the room after place, and CopyTo would throw.
            if (near.Count == maxCount_)
                near.RemoveAt(maxCount_ - 1);
            metres[place..near.Count].CopyTo(metres[(place + 1)..]);
            metres[place] = (int)distance;
            near.Insert(place, entity.UuidText);
        }
        return near;
    }

    public static ZList<BuffItem>? GetEntBuffData(ZEntity? ent) => ent?.GetAttr<ZList<BuffItem>?>(EAttrLocalType.ENowBuffList);

    public static ulong GetPartHp(ZEntity? ent, int partId) =>
        ent?.GetComponent<BodyPartComp>() is { } parts && parts.TryGetDamagedPartInfo(partId, out var part) ? (ulong)part.Hp : 0;

    /// <summary>
    /// Gives 0 when there is no player, so GetNearEntityByType then takes every entity of the type
    /// as near until the list is full.
    /// </summary>
    static float DistanceOf(ZEntity entity) => ZEntityMgr.Instance.PlayerEnt is { } player ? (entity.GetLocalAttrVirtualPos() - player.GetLocalAttrVirtualPos()).Length : 0;
}
