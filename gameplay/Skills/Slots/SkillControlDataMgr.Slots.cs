/*
 * Holds two pictures of the slots: what the server last said and what lies there now, which a
 * switch or a chain may have changed. Server news passes through OnServerSkillSlotChange to
 * OnSkillSlotChange, which sets the slot, tells the skill its slot, stops a chain of the former
 * skill and queues the slot for Update. OnSkillSwitch lays other skills over the server's picture
 * and uses that picture to undo them.
 */
using System.Diagnostics.CodeAnalysis;
using Halvor;
using Zproto;

namespace Orvex.ZGame;

// What lies in which slot: as the server says, and as switched skills and chains have it.
partial class SkillControlDataMgr
{
    /// <summary>Counts among the common slots whatever its kind.</summary>
    const int ExtraSlot = 10;

    readonly Dictionary<int, int> serverSkillSlotDict_ = [];
    readonly SortedDictionary<int, int> skillSlotDict_ = [];

    /// <summary>The skill that stands for another now.</summary>
    readonly Dictionary<int, int> skillSwitchDict_ = [];

    /// <summary>Slots that the automatic battle must not use.</summary>
    readonly HashSet<int> lockSlotSet_ = [];
    /// <summary>
    /// Skills by slot, gathered until Update: a slot changed twice in a frame is told once, with
    /// the later skill. Update swaps it with toldSlots_, so neither can be readonly.
    /// </summary>
    Dictionary<int, int> skillChangeCacheDict_ = [];
    Dictionary<int, int> toldSlots_ = [];

    public static bool IsCommonSlot(int slot) =>
        slot == ExtraSlot || SkillSlotPositionTableBase.Rows.TryGetValue(slot, out var row, false) && row.SlotType == 0;

    public bool TryGetSkillDataBySlotId(int slotId, [NotNullWhen(true)] out SkillControlData? data)
    {
        data = null;
        return skillSlotDict_.TryGetValue(slotId, out var skill) && TryForceGetOriginData(skill, out data);
    }

    /// <returns>0 for an empty slot</returns>
    public int TryGetSkillIdBySlotId(int slotId) => TryGetSkillDataBySlotId(slotId, out var data) ? data.SkillId : 0;

    public void OnSkillSlotChange(int slotId, int skillId)
    {
        var isKnown = skillSlotDict_.TryGetValue(slotId, out var before);
        if (isKnown && before == skillId)
            return;
        skillSlotDict_[slotId] = skillId;
        // A skill not learned yet has no data in which to note this; tryLearnSkill looks the slot
        // up later.
        changeSkiiControlDataSlotId(skillId, slotId);
        if (isKnown)
            tryStopContinuousSkill(before);
        AddUpdateDict(slotId, skillId);
    }

    /// <summary>Takes over what the server has told of the player's slots.</summary>
    public void OnServerSkillSlotChange()
    {
        if (ZEntityMgr.Instance.PlayerEnt?.GetAttr<SlotData?>(EAttrType.AttrSlot) is not { Slots: { } slots })
            return;
        foreach (var (slot, _) in SkillSlotPositionTableBase.Rows)
        {
            if (!IsCommonSlot(slot))
                continue;
            // A slot that the server does not name counts as empty.
            var skill = 0;
            foreach (var (_, info) in slots)
                if (info.Id == slot)
                {
                    // Done even if the skill is the same, since its flags or the slot's lock may
                    // have changed.
                    OnSkillControlDataChange(info);
                    skill = info.SkillId;
                    break;
                }
            // Compared with the server's former word, not with what lies there now: if slot 3
            // holds 200 in place of 100 and the server says 100 again, 200 stays.
            if (serverSkillSlotDict_.TryGetValue(slot, out var before) && before == skill)
                continue;
            serverSkillSlotDict_[slot] = skill;
            OnSkillSlotChange(slot, skill);
        }
    }

    /// <summary>Puts a skill where another one lay.</summary>
    public void OnSkillSlotChangeBySkillId(int skillId, int replacedId)
    {
        if (skillId == replacedId)
            return;
        foreach (var (slot, skill) in skillSlotDict_)
            if (skill == replacedId)
            {
                // The change must end the walk, as a further step through the dictionary would
                // throw; so only the lowest slot with that skill is changed.
                skillSlotDict_[slot] = skillId;
                changeSkiiControlDataSlotId(skillId, slot);
                ClearSKillSlot(replacedId);
                AddUpdateDict(slot, skillId);
                return;
            }
    }

    public void ClearSKillSlot(int skillId) => changeSkiiControlDataSlotId(skillId, SkillControlData.NoSlot);

    public void OnEquipChangeRefreshSkillSlot()
    {
        foreach (var (slot, skill) in skillSlotDict_)
            AddUpdateDict(slot, skill);
    }

    /// <param name="switched">skills in whose place their others lie now; all former ones come back first</param>
    public void OnSkillSwitch(RepeatedField<int>? switched)
    {
        // Former switches are undone first because the loop below reads each skill's own slot,
        // which its switch took away. A slot is given back only if the server still has the skill
        // there.
        foreach (var (skill, other) in skillSwitchDict_)
            if (TryForceGetOriginData(other, out var data) && serverSkillSlotDict_.TryGetValue(data.BelongSlotIdx, out var own) && own == skill)
            {
                OnSkillSlotChange(data.BelongSlotIdx, skill);
                data.BelongSlotIdx = SkillControlData.NoSlot;
            }
        skillSwitchDict_.Clear();
        for (var i = 0; i < switched?.Count; i++)
            if (switched[i] is var skill && TryForceGetOriginData(skill, out var data) && data.SkillRow is { SwitchSkillId: >= 1 and var other } && skillSwitchDict_.TryAdd(skill, other))
            {
                // If 100 lies in slot 3 and names 200, slot 3 gets 200, and 100 has no slot until
                // the switch is undone.
                OnSkillSlotChange(data.BelongSlotIdx, other);
                data.BelongSlotIdx = SkillControlData.NoSlot;
            }
    }

    /// <summary>The slot is drawn anew in the next frame.</summary>
    public void AddUpdateDict(int slotId, int skillId) => skillChangeCacheDict_[slotId] = skillId;

    public void LockAISlot(int slotId) => lockSlotSet_.Add(slotId);

    public void UnLockAISlot(int slotId) => lockSlotSet_.Remove(slotId);

    public void SwitchLockAISlot(int slotId)
    {
        if (!lockSlotSet_.Remove(slotId))
            lockSlotSet_.Add(slotId);
    }

    /// <summary>
    /// Flips each slot: one that is locked is freed, and one named twice ends as it was.
    /// </summary>
    public void LockAISlots(List<int> slotIds)
    {
        foreach (var slot in slotIds)
            SwitchLockAISlot(slot);
    }

    public bool IsAISlotLocked(int slotId) => lockSlotSet_.Contains(slotId);

    public void ClearAISlot() => lockSlotSet_.Clear();

    void OnSkillControlDataChange(SlotInfoData info)
    {
        if (TryForceGetOriginData(info.SkillId, out var data))
            (data.IsReplace, data.ShowEffect) = (info.IsReplace, info.ShowEffect);
        if (info.IsAutoBattleClose)
            LockAISlot(info.Id);
        else
            UnLockAISlot(info.Id);
        AddUpdateDict(info.Id, info.SkillId);
    }

    void changeSkiiControlDataSlotId(int skillId, int slotId)
    {
        if (TryForceGetOriginData(skillId, out var data))
            data.BelongSlotIdx = slotId;
    }
}
