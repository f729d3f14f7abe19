/*
 * Hands the list in AttrSwitchSkill to PlayerSkillInputComp on creation and after a change. A
 * missing list is passed on as null; without the component nothing happens.
 */
using Zproto;

namespace Orvex.ZGame;

/// <summary>Skills in whose place others lie.</summary>
public sealed class PlayerSkillSlotWatcher : ZEntityAttrWatcher
{
    static readonly uint[] sCheckAttrIndex_ = [ZAttrCreator.ToIndex(EAttrType.AttrSwitchSkill)];

    protected override uint[] CheckAttrIndex => sCheckAttrIndex_;

    protected override void OnCreate() => OnAttrChanged();

    public override void OnAttrChanged() => Host.GetComponent<PlayerSkillInputComp>()?.SkillSwitch(Host.GetAttr<RepeatedField<int>?>(EAttrType.AttrSwitchSkill));
}
