/*
 * Turns the server's list of learned skills into two parallel lists, one of skill ids and one of
 * effect ids, where a skill's preload followers come before the skill itself. The same pass runs
 * on creation and on each change: it fills the lists, tells the player's input, stores the ids on
 * the host and has the effects preloaded.
 */
using DAraz;
using DAraz.Pool.Collections;
using Halvor;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Which skills an entity has learned, with those that these lead on to. It acts at once.</summary>
public sealed class SkillLevelListAttrWatcher : ZEntityAttrWatcher
{
    static readonly uint[] sCheckAttrIndex_ = [ZAttrCreator.ToIndex(EAttrType.AttrSkillLevelIdList)];

    public override bool IsImmediateExecuteValueChange => true;

    protected override uint[] CheckAttrIndex => sCheckAttrIndex_;

    protected override void OnCreate() => OnAttrChanged();

    public override void OnAttrChanged()
    {
        if (Host.GetAttr<RepeatedField<SkillLevelInfo>?>(EAttrType.AttrSkillLevelIdList) is not { } skills)
            return;
        var (owned, effects) = (ZList<int>.Rent(), ZList<int>.Rent());
        foreach (var skill in skills)
        {
            // A skill without a table row is logged and left out of both lists, but it is still in
            // the raw list handed to the input components.
            if (!SkillTableBase.Rows.TryGetValue(skill.SkillId, out var row, false))
            {
                ZDebug.LogError("[SkillLevelListAttrWatcher]不存在的技能Id:{0}", skill.SkillId);
                continue;
            }
            foreach (var follower in row.SkillPreloadGroup)
                Add(follower, skill.CurrentLevel);
            Add(skill.SkillId, skill.CurrentLevel);
        }
        // This must come before EOwnedSkillList is overwritten, since the vehicle branch passes on
        // the ids stored there by the previous pass.
        if (Host.IsPlayer)
            Host.GetComponent<PlayerSkillInputComp>()?.OnLearnedSkillListChanged(skills);
        else if (Host.IsPlayerControlVehicle)
            ZEntityMgr.Instance.PlayerEnt?.SkillInputComp?.OnLearnedVehicleSkillChanged(Host.GetAttr<ZList<int>?>(EAttrLocalType.EOwnedSkillList), skills);
        Host.SetAttr(EAttrLocalType.EOwnedSkillList, owned);
        Host.Skill?.PreLoad(effects);
        owned.Recycle();
        effects.Recycle();

        void Add(int skill, int level)
        {
            owned.Add(skill);
            effects.Add(ZBattleUtils.GetSkillEffectId(skill, level));
        }
    }
}
