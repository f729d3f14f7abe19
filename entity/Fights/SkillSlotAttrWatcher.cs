/*
 * Compares the slots the player has now with the skills that lay in common slots at the last pass,
 * which skillIdSet_ keeps between calls. What is left of the set after the comparison loses its
 * slot, and the set is then filled anew for next time.
 */
using Zproto;

namespace Orvex.ZGame;

/// <summary>What lies in which slot of the player. Skills that lie in none any more forget theirs.</summary>
public sealed class SkillSlotAttrWatcher : ZEntityAttrWatcher
{
    static readonly uint[] sCheckAttrIndex_ = [ZAttrCreator.ToIndex(EAttrType.AttrSlot)];

    readonly HashSet<int> skillIdSet_ = [];

    protected override uint[] CheckAttrIndex => sCheckAttrIndex_;

    protected override void OnCreate() => OnAttrChanged();

    protected override void OnDestroy() => skillIdSet_.Clear();

    public override void OnAttrChanged()
    {
        if (Host.GetAttr<SlotData?>(EAttrType.AttrSlot) is not { Slots: { } slots })
            return;
        // With 5 and 7 remembered and 5 and 9 now slotted, 5 is struck out, 7 is cleared below,
        // and the set ends as 5 and 9.
        foreach (var (_, slot) in slots)
            skillIdSet_.Remove(slot.SkillId);
        SkillControlDataMgr.Instance.OnServerSkillSlotChange();
        foreach (var skill in skillIdSet_)
            SkillControlDataMgr.Instance.ClearSKillSlot(skill);
        skillIdSet_.Clear();
        foreach (var (_, slot) in slots)
            if (SkillControlDataMgr.IsCommonSlot(slot.Id) && slot.SkillId != 0)
                skillIdSet_.Add(slot.SkillId);
    }
}
