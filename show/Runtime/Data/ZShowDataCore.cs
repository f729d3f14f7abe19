/*
 * Sorts a show's records into groups by kind, skin and temporary attribute, and picks those that
 * count for an entity. The constructor fills the groups through Add, which also notes the kinds,
 * whether there are skins and which attributes occur, so that lookups can skip needless searches.
 * TryGetShowDataList takes the special groups first, by way of AddSpecial, and then the plain
 * records that none of them replaces.
 */
using DAraz.Pool.Collections;
using Halvor;
using Zproto;

namespace Orvex.ZGame;

/// <summary>The records of one skill, buff, bullet or move, sorted by what they show and for whom.</summary>
public sealed partial class ZShowDataCore
{
    /// <param name="SkinId">of the entity; <see cref="AnySkin"/> for all</param>
    /// <param name="AttrId">a temporary attribute that must have the value; 0 for none</param>
    readonly record struct Group(EShowDataAssetType Kind, int SkinId, int AttrId, int AttrValue);

    const int AnySkin = int.MinValue, BaseSkin = 0;

    readonly Dictionary<Group, List<ShowDataBase>> groups_ = [];
    /// <summary>
    /// Without duplicates, in the order first met, which is also the order AddSpecial searches in.
    /// </summary>
    readonly List<int> attrIdList_ = [];
    readonly HashSet<EShowDataAssetType> kinds = [];
    readonly int dataID_;
    readonly EBattleDataType dataType_;
    bool hasSkins_;

    public ZShowDataCore(ZShowDataSourceRuntime source, int showId, EBattleDataType dataType)
    {
        (dataID_, dataType_) = (dataType == EBattleDataType.ESkill ? ZBattleUtils.GetSkillId(showId) : showId, dataType);
        foreach (var (kind, records) in source.ListsByKind())
            foreach (var record in records)
                Add(kind, record);
        if (dataType == EBattleDataType.ESkill)
            ListWhatLoads(source, showId);
    }

    /// <summary>Whether there are records of a kind for anybody. Of most kinds there are none.</summary>
    public bool Has(EShowDataAssetType kind) => kinds.Contains(kind);

    /// <summary>Adds the records that count for an entity: those of its skin and state come before the others, which they may replace.</summary>
    /// <returns>false when there are none, or no such entity</returns>
    public bool TryGetShowDataList(long uuid, EShowDataAssetType assetType, ZList<ShowDataBase> into)
    {
        var isKnown = groups_.TryGetValue(new(assetType, AnySkin, 0, 0), out var plain);
        // Without plain records something may still come from a skin or an attribute. If the show
        // has neither, the entity need not be looked up.
        if (!isKnown && !hasSkins_ && attrIdList_.Count == 0)
            return false;
        if (!ZEntityMgr.Instance.TryGetEntity(uuid, out var entity))
        {
            // An entity whose removal is delayed gets just the plain records; its skin and
            // attributes are not asked.
            if (!isKnown || !ZEntityMgr.Instance.TryGetDelayRemovedEntity(uuid, out _))
                return false;
            into.AddRange(plain!);
            return true;
        }
        // The attributes come from the top summoner, unless AttrInheritingType is not 0 or there
        // is no summoner. The skin is still that of the entity itself.
        var owner = entity.GetAttr<int>(EAttrType.AttrInheritingType) != 0 ? entity : entity.TopSummoner ?? entity;
        if (owner.TempAttrComp is { } states)
            AddSpecial(entity, states, assetType, into);
        // Fixed before plain records are added, so these never replace one another: special 7 with
        // plain 7, 8, 8 gives 7, 8, 8. Hand in an empty list, since whatever it already holds
        // counts as special and makes the result true.
        var special = into.Count;
        foreach (var record in plain ?? [])
            if (record.BaseShare.effectId <= 0 || !Replaces(into, special, record.BaseShare.effectId))
                into.Add(record);
        return into.Count > 0;
    }

    void Add(EShowDataAssetType kind, ShowDataBase record)
    {
        var share = record.BaseShare;
        // Records write 0 for all skins and -1 for the base skin. As keys these become
        // int.MinValue and 0, so a search for skin 0 does not also find the records for all.
        var skin = share.skinId switch { 0 => AnySkin, -1 => BaseSkin, var own => own };
        // Without an attribute the value is dropped, or the record would miss the group that is
        // searched with 0, 0.
        var group = new Group(kind, skin, share.attrId, share.attrId == 0 ? 0 : share.attrValue);
        if (!groups_.TryGetValue(group, out var list))
            groups_[group] = list = [];
        list.Add(record);
        kinds.Add(kind);
        hasSkins_ |= skin != AnySkin;
        if (share.attrId > 0 && !attrIdList_.Contains(share.attrId))
            attrIdList_.Add(share.attrId);
    }

    void AddSpecial(ZEntity entity, TempAttrComp states, EShowDataAssetType kind, ZList<ShowDataBase> into)
    {
        var skin = hasSkins_ ? ZBattleUtils.GetEntitySkinId(entity, dataID_, dataType_) : AnySkin;
        if (hasSkins_)
        {
            Add(new(kind, skin, 0, 0), into);
            // The weapon may bring the records of a second skin. If it names the same skin, they
            // would be added twice.
            if (WeaponSkinTableBase.Rows.TryGetValue(entity.GetAttr<int>(EAttrType.AttrProfessionSkinId), out var weapon, false) && weapon.EquipToPlay != 0 && weapon.EquipToPlay != skin)
                Add(new(kind, weapon.EquipToPlay, 0, 0), into);
        }
        foreach (var id in attrIdList_)
            if (states.TryGetTempAttrById(id, out var value))
                Add(new(kind, AnySkin, id, value), into);
        // Without skins, skin is AnySkin here, and this loop would add the groups of the loop
        // above again.
        if (hasSkins_)
            foreach (var id in attrIdList_)
                if (states.TryGetTempAttrById(id, out var value))
                    Add(new(kind, skin, id, value), into);
    }

    void Add(Group group, ZList<ShowDataBase> into)
    {
        if (groups_.TryGetValue(group, out var list))
            into.AddRange(list);
    }

    static bool Replaces(ZList<ShowDataBase> records, int count, int effectId)
    {
        for (var i = 0; i < count; i++)
            if (records[i].BaseShare.effectId == effectId)
                return true;
        return false;
    }
}
