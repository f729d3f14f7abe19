/*
 * Gathers the clips, effects, weapon clips and models that skills name and writes them to model
 * attributes of the host. PreLoad does so for a whole set of skills, replacing the earlier lists,
 * and only when the player controls the host. Temporary skills have attributes of their own, to
 * which names are added and from which they are taken again. PreLoad also loads the filters for
 * finding enemies, which goes on after it has returned. The cancel source in cancelSource_ ties
 * that load to the latest call and to the life of this object.
 */
using DAraz;
using DAraz.Pool.Collections;
using Halvor;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

// What the player's skills need is there before they are first used.
partial class ZSkillShow
{
    /// <summary>
    /// Belongs to the latest filter load. A newer load, the end of the load itself or OnDestroy
    /// gives it back.
    /// </summary>
    ZCancelSource? cancelSource_;

    public ZList<int>? OwnedSkillList => Host.GetAttr<ZList<int>?>(EAttrLocalType.EOwnedSkillList);

    /// <param name="skillLevelInfos">the effect of each skill at its level</param>
    public void PreLoad(ZList<int> skillLevelInfos)
    {
        if (!Host.IsPlayerCtrl)
            return;
        preLoadRes(skillLevelInfos);
        // Nobody waits for the filters, so they may still be loading when PreLoad returns.
        preLoadEntityFilters(skillLevelInfos).Forget();
    }

    /// <summary>For skills that somebody has only for a while.</summary>
    public void PreLoadTempSkill(int skillId, int skillLevel) => solveTempSkill(skillId, skillLevel, true);

    public void UnloadTempSkill(int skillId, int skillLevel) => solveTempSkill(skillId, skillLevel, false);

    public override void OnDestroy()
    {
        base.OnDestroy();
        ZCancelSource.Return(ref cancelSource_);
    }

    void preLoadRes(ZList<int> skillLevelInfos)
    {
        var (clips, effects, weaponClips, models) = (new List<string>(), new List<string>(), new List<string>(), ZList<int>.Rent());
        foreach (var skill in skillLevelInfos)
        {
            if (!ZBattleDataMgr.Instance.TryGetShowDataCore(skill, EBattleDataType.ESkill, out var core))
                continue;
            clips.AddRange(core.AnimList ?? []);
            effects.AddRange(core.EffectList ?? []);
            foreach (var model in core.ModelList ?? [])
                models.Add(model);
            // Weapon clips are for characters only, and only for skills that bring weapon
            // animations.
            if (Host.EntType != EEntityType.EntChar || core.WeaponAnimList is not { } weaponAnims)
                continue;
            weaponClips.AddRange(weaponAnims);
            // The profession's idle clips are added once for each such skill, so three skills add
            // them three times. Distinct reduces them to one before the list is set.
            tryFillWeaponClips(weaponClips);
        }
        Set(EAttrModelType.EModelSkillAnimClips, clips);
        Set(EAttrModelType.EModelSkillEffects, effects);
        // With no skills at all the model list keeps its value, while the three lists of names are
        // overwritten with empty ones.
        if (skillLevelInfos.Count > 0)
            Host.SetAttr(EAttrModelType.EModelSkillModelList, models);
        Set(EAttrModelType.EModelSkillWeaponAnimClips, [.. weaponClips.Distinct()]);
        ZList<int>.Return(ref models!);
    }

    /// <summary>
    /// Adds the idle states of the host's present profession to the given list. A profession
    /// without a row adds nothing, and empty names are passed over.
    /// </summary>
    void tryFillWeaponClips(List<string> animWpClips)
    {
        if (!ProfessionTableBase.Rows.TryGetValue(Host.GetAttr<int>(EAttrType.AttrProfessionId), out var profession, false))
            return;
        foreach (var states in profession.WeaponIdle)
            foreach (var state in states)
                if (!string.IsNullOrEmpty(state))
                    animWpClips.Add(state);
    }

    async VeltTask preLoadEntityFilters(ZList<int> skillLevelInfos)
    {
        ZCancelSource.Return(ref cancelSource_);
        // The local copy remembers which source this call rented, since the field may change
        // during the wait.
        var source = cancelSource_ = ZCancelSource.Rent();
        var tasks = new List<VeltTask>();
        // Skills without a row or without a filter name need no load. The list is read to its end
        // before the first wait.
        foreach (var skill in skillLevelInfos)
            if (SkillTableBase.Rows.TryGetValue(ZBattleUtils.GetSkillId(skill), out var row, false) && !string.IsNullOrEmpty(row.SearchEnemieFilterName))
                tasks.Add(ZBattleDataMgr.Instance.LoadAndCacheEntityFilterData(row.SearchEnemieFilterName, source));
        try
        {
            await VeltTask.WhenAll([.. tasks]);
        }
        catch (Exception)
        {
            // Without a filter the skill finds its targets in the usual way.
        }
        // If the field holds another source by now, a newer call owns it, and this one must leave
        // it alone.
        if (source == cancelSource_)
            ZCancelSource.Return(ref cancelSource_);
    }

    /// <summary>Each load counts, so what two of these skills use stays until both are gone.</summary>
    void solveTempSkill(int skillId, int skillLevel, bool isAdd)
    {
        if (!ZBattleDataMgr.Instance.TryGetShowDataCore(ZBattleUtils.GetSkillEffectId(skillId, skillLevel), EBattleDataType.ESkill, out var core))
            return;
        Change(EAttrModelType.EModelTempSkillAnimClips, core.AnimList);
        Change(EAttrModelType.EModelTempSkillEffects, core.EffectList);
        // Only characters get weapon clips, but removal runs for any host; taking away a name that
        // isn't there changes nothing.
        if (!isAdd || Host.EntType == EEntityType.EntChar)
            Change(EAttrModelType.EModelTempSkillWeaponAnimClips, core.WeaponAnimList);

        void Change(EAttrModelType type, HashSet<string>? names)
        {
            // Works on a copy, with a missing attribute taken as an empty list. Duplicates are
            // kept on purpose of the count: with "a" loaded twice, Remove takes out the first "a"
            // and the other stays.
            List<string> list = [.. Host.GetAttr<ZList<string>?>(type) ?? (IEnumerable<string>)[]];
            foreach (var name in names ?? [])
                if (isAdd)
                    list.Add(name);
                else
                    list.Remove(name);
            Set(type, list);
        }
    }

    /// <summary>
    /// Fills a rented list in the same order, duplicates included, hands it to the host and then
    /// gives it back to the pool.
    /// </summary>
    void Set(EAttrModelType type, List<string> names)
    {
        var list = ZList<string>.Rent();
        foreach (var name in names)
            list.Add(name);
        Host.SetAttr(type, list);
        ZList<string>.Return(ref list!);
    }
}
