using DAraz.Interface;
using DAraz.Pool.Collections;
using Zproto;

namespace Orvex.ZGame;

/// <summary>The player's door to the skills that are learned, and to their keys.</summary>
public sealed class PlayerSkillInputComp : ZComponent, IUpdate
{
    static SkillControlDataMgr Skills => SkillControlDataMgr.Instance;

    public ZSkillInputMgr SkillInputMgr { get; } = new();

    public override void OnCreate() => SkillInputMgr.Init(this);

    public override void OnDestroy() => SkillInputMgr.UnInit();

    public void Update(float deltaTime) => SkillInputMgr.Update(deltaTime);

    /// <param name="forceOrigin">the skill itself, also while it leads a chain of which another one has its turn</param>
    public SkillControlData? GetSkillControlData(int skillId, bool forceOrigin)
    {
        SkillControlData? data;
        return (forceOrigin ? Skills.TryForceGetOriginData(skillId, out data) : Skills.TryGetSkillControlData(skillId, out data)) ? data : null;
    }

    public void SkillCdBegin(RepeatedField<SkillCD> cds) => Skills.OnSkillCdBegin(cds);

    public void SkillSwitch(RepeatedField<int>? switchList) => Skills.OnSkillSwitch(switchList);

    public void OnLearnedSkillListChanged(RepeatedField<SkillLevelInfo> skillLevelInfos) => Skills.LearnSkill(skillLevelInfos);

    public void OnLearnedVehicleSkillChanged(ZList<int>? oldTempSkillIds, RepeatedField<SkillLevelInfo> skillLevelInfos) => Skills.LearnVehicleSkill(oldTempSkillIds, skillLevelInfos);

    /// <summary>Moves a chain on.</summary>
    public void OnUseSkillSuccess(int slotId)
    {
        if (Skills.TryGetSkillDataBySlotId(slotId, out var data) && Skills.TryDoContinuousSkill(data.SkillId, out var next))
            Skills.OnSkillSlotChangeBySkillId(next, data.SkillId);
    }
}
