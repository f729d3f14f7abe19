/*
 * Puts the skills of the left and right resonance into their slots, on creation and after a
 * change. Both slots are handled each time, even if only one id changed.
 */
using Halvor;
using Zproto;

namespace Orvex.ZGame;

/// <summary>The skills that the player draws from the land.</summary>
public sealed class ResonanceIDAttrWatcher : ZEntityAttrWatcher
{
    const int LeftSlot = 101, RightSlot = 102, HasSkill = 1;

    static readonly uint[] sCheckAttrIndex_ = [ZAttrCreator.ToIndex(EAttrType.AttrResourceLeft), ZAttrCreator.ToIndex(EAttrType.AttrResourceRight)];

    protected override uint[] CheckAttrIndex => sCheckAttrIndex_;

    protected override void OnCreate() => OnAttrChanged();

    public override void OnAttrChanged()
    {
        updateSkillSlot(LeftSlot, Host.GetAttr<int>(EAttrType.AttrResourceLeft));
        updateSkillSlot(RightSlot, Host.GetAttr<int>(EAttrType.AttrResourceRight));
    }

    static void updateSkillSlot(int slot, int configId)
    {
        // An id of 0, an unknown one, another slot type or an empty list leaves the slot as it
        // was. Otherwise the first skill of the row goes in.
        if (configId > 0 && EnvironmentResonanceTableBase.Rows.TryGetValue(configId, out var row) && row is { SlotType: HasSkill, Skill.Length: > 0 })
            SkillControlDataMgr.Instance.OnSkillSlotChange(slot, row.Skill[0]);
    }
}
