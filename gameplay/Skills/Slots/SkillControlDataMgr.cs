/*
 * Owns the data of the learned skills and ties the manager to its events, which Init registers and
 * UnInit gives up. Lists of skill levels go through tryLearnSkill, which creates data or sets it
 * up again at a new level; skills no longer listed are forgotten and recycled. Slot changes gather
 * in a dictionary that Update empties once a frame. Reset drops the state of slots, chains and
 * switches on leaving a scene and on logout, but only logout and UnInit drop the skills too.
 */
using System.Diagnostics.CodeAnalysis;
using DAraz;
using DAraz.Interface;
using DAraz.Pool.Collections;
using Halvor;
using Tiderun;
using Zproto;

namespace Orvex.ZGame;

/// <summary>The skills that the player has learned, and what lies in which slot.</summary>
public sealed partial class SkillControlDataMgr : ZSingleton<SkillControlDataMgr>, ILifecycle, IUpdate, ILoginLogout
{
    readonly Dictionary<int, SkillControlData> skillControlDatas_ = [];
    /// <summary>
    /// This set and the list below are scratch space for LearnSkill, which leaves both empty for
    /// its next call.
    /// </summary>
    readonly HashSet<int> skillTempSet_ = [];
    readonly List<int> delSkillList_ = [];
    /// <summary>
    /// UnInit must hand back the very objects that Init registered.
    /// </summary>
    readonly List<(EEventLocalType Type, IEventHandler Handler)> handlers_ = [];
    IDisposable? conditionEvents_;

    /// <summary>By profession; made when first asked.</summary>
    Dictionary<int, HashSet<int>>? skillBelongProfession_;

    public IReadOnlyDictionary<int, SkillControlData> SkillControlDatas => skillControlDatas_;

    public void Init()
    {
        Add(EEventLocalType.BattleResChanged, new ZEventHandler<ESkillCostType, int>(OnBattleResUpdate), ZWorld.Instance.RegWorldEvent);
        Add(EEventLocalType.BattleResListChanged, new ZEventHandler<ESkillCostType, List<int>>(OnBattleResListUpdate), ZWorld.Instance.RegWorldEvent);
        Add(EEventLocalType.ClearPlayerSkillData, new ZEventHandler(leaveScene), ZWorld.Instance.RegWorldEvent);

        conditionEvents_ = GlobalBroker.GetSubscriber<ConditionEvent>().Subscribe(change => OnTriggerCondition(change.ConditionType));

        void Add<T>(EEventLocalType type, T handler, Action<EEventLocalType, T> register) where T : IEventHandler
        {
            register(type, handler);
            handlers_.Add((type, handler));
        }
    }

    public void UnInit()
    {
        // Events stop before the data is cleared, so that none reaches a manager half taken down.
        foreach (var (type, handler) in handlers_)
            ZWorld.Instance.UnregWorldEvent(type, handler);
        handlers_.Clear();
        conditionEvents_?.Dispose();
        conditionEvents_ = null;
        Reset(true);
        skillBelongProfession_ = null;
    }

    public void OnLogin() { }

    public void OnLogout() => Reset(true);

    /// <summary>Tells the screens once a frame which slots have changed.</summary>
    public void Update(float deltaTime)
    {
        if (skillChangeCacheDict_.Count == 0)
            return;
        // Who hears of it may change others.
        (skillChangeCacheDict_, toldSlots_) = (toldSlots_, skillChangeCacheDict_);
        foreach (var (slot, skill) in toldSlots_)
            ZWorld.Instance.FireWorldEvent(EEventLocalType.SkillSlotDataChanged, slot, skill);
        // Goes out once and names no slot, after each changed slot has been told above.
        CallLuaBridge.DispatchEvent("SkillSlotDataChanged");
        // Must be empty before the next swap, when it becomes the one that gathers; a slot left
        // here would be told again.
        toldSlots_.Clear();
    }

    /// <param name="infos">all that the player knows: other skills are forgotten, but for those of vehicles</param>
    public void LearnSkill(RepeatedField<SkillLevelInfo> infos)
    {
        // An entry that tryLearnSkill refuses is not marked, so a skill known before is then
        // forgotten below.
        foreach (var info in infos)
            if (tryLearnSkill(info.SkillId, info.CurrentLevel, info.RemodelLevel))
                skillTempSet_.Add(info.SkillId);
        foreach (var (id, data) in skillControlDatas_)
            if (!skillTempSet_.Contains(id) && !data.IsVehicleSkill)
                delSkillList_.Add(id);
        // Removal waits for a list of its own so that the dictionary is not changed while it is
        // walked.
        foreach (var id in delSkillList_)
            Forget(id);
        skillTempSet_.Clear();
        delSkillList_.Clear();
    }

    /// <param name="oldSkillIds">of the vehicle before</param>
    public void LearnVehicleSkill(ZList<int>? oldSkillIds, RepeatedField<SkillLevelInfo> infos)
    {
        // The old ones go first: a skill that both vehicles have is made anew, while the other
        // order would leave it forgotten.
        for (var i = 0; i < oldSkillIds?.Count; i++)
            Forget(oldSkillIds[i]);
        foreach (var info in infos)
            tryLearnSkill(info.SkillId, info.CurrentLevel, 0);
    }

    /// <summary>Of a chain that the skill begins the one whose turn it is.</summary>
    public bool TryGetSkillControlData(int skillId, [NotNullWhen(true)] out SkillControlData? data)
    {
        // Once 1 has led to 2, asking for 1 gives the data of 2, while TryForceGetOriginData still
        // gives that of 1. Asking for 2 gives its own data either way.
        foreach (var (current, chain) in skillContinuousDict_)
            if (chain.BeginContinuousSkillId == skillId)
            {
                if (TryForceGetOriginData(current, out data))
                    return true;
                ZDebug.LogError("Cannot finded skill data {0}", current);
                return false;
            }
        return TryForceGetOriginData(skillId, out data);
    }

    public bool TryForceGetOriginData(int skillId, [NotNullWhen(true)] out SkillControlData? data) => skillControlDatas_.TryGetValue(skillId, out data);

    public void OnSkillCdBegin(RepeatedField<SkillCD> cds)
    {
        // The cooldown names a skill at a level; one for a level other than that held is dropped.
        foreach (var cd in cds)
            if (TryForceGetOriginData(ZBattleUtils.GetSkillId(cd.SkillLevelId), out var data) && data.IsSameSkillLevelID(cd.SkillLevelId))
                data.OnCDBegin(cd);
    }

    public void OnCheckSetClickCd(int skillId) => skillControlDatas_.GetValueOrDefault(skillId)?.OnCheckSetClickCd();

    public void OnSetFallbackCd(int skillId, EEnterCoolTimeType enterType)
    {
        if (TryForceGetOriginData(skillId, out var data) && data.NeedCheckFallBackCd(enterType))
            data.SetClientFallbackCd();
    }

    public void OnSilentChange()
    {
        foreach (var data in skillControlDatas_.Values)
            data.OnSilentChanged();
    }

    /// <summary>
    /// The first call reads the tables, and its sets serve until UnInit.
    /// </summary>
    public bool CheckSkillBelongProfessid(int professionId, int skillId) =>
        (skillBelongProfession_ ??= ReadProfessions()).TryGetValue(professionId, out var skills) && skills.Contains(skillId);

    /// <summary>
    /// Returns true also for a skill that is known and unchanged, which LearnSkill needs in order
    /// to keep it. Below level 1, or without a table row, nothing is created or altered.
    /// </summary>
    bool tryLearnSkill(int skillId, int level, int remodelLevel)
    {
        if (level < 1)
        {
            ZDebug.LogError("[TryLearnSkill]skillLevel <= 0, skillId={0}, skillLevel={1}", skillId, level);
            return false;
        }
        if (!SkillTableBase.Rows.ContainsKey(skillId))
        {
            ZDebug.LogError("[TryLearnSkill] SkillTable not found, skillId={0}", skillId);
            return false;
        }
        if (!TryForceGetOriginData(skillId, out var data))
        {
            skillControlDatas_.Add(skillId, data = SkillControlData.Create(skillId, level, remodelLevel));
            // The slots may have been told before the skill was learned. The walk does not stop at
            // a match, so of several slots the highest number wins.
            foreach (var (slot, skill) in skillSlotDict_)
                if (skill == skillId)
                    data.BelongSlotIdx = slot;
        }
        else if (data.SkillLevel != level || data.SkillRemodelLevel != remodelLevel)
        {
            InitAgain(data, level, remodelLevel);
            data.ForceUpdate();
        }
        return true;
    }

    void Forget(int skillId)
    {
        if (skillControlDatas_.Remove(skillId, out var data))
            data.Recycle();
    }

    static void InitAgain(SkillControlData data, int level, int remodelLevel)
    {
        // Read before UnInit, and the slot given back after Init, so neither rests on what those
        // two leave in the data.
        var (skill, slot) = (data.SkillId, data.BelongSlotIdx);
        data.UnInit();
        data.Init(skill, level, remodelLevel);
        data.BelongSlotIdx = slot;
    }

    /// <summary>The skills stay, and bind themselves to the player who is there now.</summary>
    void leaveScene() => Reset(false);

    void Reset(bool clear)
    {
        skillContinuousDict_.Clear();
        skillSwitchDict_.Clear();
        skillChangeCacheDict_.Clear();
        skillSlotDict_.Clear();
        // Must go together with skillSlotDict_: if it stayed, the same news from the server would
        // count as unchanged and the slots would remain empty.
        serverSkillSlotDict_.Clear();
        lockSlotSet_.Clear();
        if (clear)
        {
            foreach (var data in skillControlDatas_.Values)
                data.Recycle();
            skillControlDatas_.Clear();
        }
        else
            foreach (var data in skillControlDatas_.Values)
                InitAgain(data, data.SkillLevel, data.SkillRemodelLevel);
    }

    static Dictionary<int, HashSet<int>> ReadProfessions()
    {
        var professions = new Dictionary<int, HashSet<int>>();
        foreach (var (id, row) in ProfessionSystemTableBase.Rows)
        {
            var skills = SkillsOf(id);
            foreach (var own in (ReadOnlySpan<Halvor.Table.Int32Array>)[row.NormalAttackSkill, row.SpecialSkill, row.UltimateSkill, row.NormalSkill, row.TalentSkill])
                foreach (var skill in own)
                    skills.Add(skill);
            // TalentSkill is missing here on purpose of the result: its skills count above, but it
            // brings in no followers from SkillPreloadGroup.
            foreach (var own in (ReadOnlySpan<Halvor.Table.Int32Array>)[row.SpecialSkill, row.NormalAttackSkill, row.UltimateSkill, row.NormalSkill])
                foreach (var skill in own)
                    if (SkillTableBase.Rows.TryGetValue(skill, out var skillRow, false))
                        foreach (var follower in skillRow.SkillPreloadGroup)
                            skills.Add(follower);
        }
        foreach (var (id, row) in ProfessionTableBase.Rows)
        {
            var skills = SkillsOf(id);
            skills.UnionWith([row.SkySkillId, row.WhackSkillId, row.RushSkillId]);
            foreach (var skill in row.SkillIds)
                skills.Add(skill);
            foreach (var skill in row.FightbackSkillIds)
                skills.Add(skill);
        }
        return professions;

        HashSet<int> SkillsOf(int profession)
        {
            // Both tables add to one set for a profession with the same id, so neither pass
            // overwrites the other.
            if (!professions.TryGetValue(profession, out var skills))
                professions.Add(profession, skills = []);
            return skills;
        }
    }
}
