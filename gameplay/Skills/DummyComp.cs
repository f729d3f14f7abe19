/*
 * Follows the skill that the host's LocalSkillComponent names and runs a logic block for it.
 * Update starts a block when the skill's uuid changes and breaks it off when the host leaves the
 * skill state. The block calls back: entering a stage records it on the host and sets the speed,
 * updating tests the hits, leaving clears the hit statistics, and the end drops the reference.
 * curSkillUuid_ outlives the block, which keeps a finished skill from starting over.
 */
using DAraz;
using DAraz.Interface;
using Orvex.Util;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Runs the skills of the player's stand-ins, and finds out whom they strike.</summary>
public sealed class DummyComp : ZComponent, IUpdate
{
    readonly Func<ZEntity> getHost_;
    readonly Action<LogicRuntimeBlock> onStageEnter_, onStageExit_, onLogicEnd_;
    readonly Action<LogicRuntimeBlock, float> onStageUpdate_;
    LogicRuntimeBlock? logicRuntimeBlock_;

    /// <summary>Of the last use of a skill, also after it has ended: it does not begin again.</summary>
    int curSkillUuid_;

    /// <summary>The state may come a little after the skill.</summary>
    bool wasInSkill_;

    /// <summary>
    /// The delegates are made once and handed to each block, so starting a skill creates no new
    /// ones.
    /// </summary>
    public DummyComp() => (getHost_, onStageEnter_, onStageUpdate_, onStageExit_, onLogicEnd_) = (() => Host, onStageEnter, onStageUpdate, onStageExit, _ => logicRuntimeBlock_ = null);

    public override bool CheckValid() => Host.IsBelongPlayer;

    public override void OnDestroy()
    {
        stopLogic();
        curSkillUuid_ = 0;
    }

    public void Update(float deltaTime)
    {
        // A change from 7 to 9 stops the block of 7 and runs 9, and a change to 0 only stops. The
        // new uuid is stored before the start, so a skill whose block cannot be made is not tried
        // again on the next update.
        if (Host.GetSkillValue() is var skill && skill.SkillUuid != curSkillUuid_)
        {
            stopLogic();
            (curSkillUuid_, wasInSkill_) = (skill.SkillUuid, false);
            if (skill.SkillUuid != 0)
                initAndRunLogic(skill);
        }
        // Until the skill state has been seen once, its absence means nothing; without wasInSkill_
        // a block that starts before the state would be broken off at once.
        if (Host.StateMachine.CurrentState == EActorState.ActorStateSkill)
            wasInSkill_ = true;
        else if (wasInSkill_)
            logicRuntimeBlock_?.ForceSwitchStage(LogicRuntimeBlockData.None);
    }

    void initAndRunLogic(in LocalSkillComponent skill)
    {
        if (Host.BattleLogicMgr.CreateAutoLogic(skill.SkillEffectId, EBattleDataType.ESkill, getHost_, false) is not { } block)
        {
            ZDebug.LogError("[DummyComp] Dummy logic block is null.skillEffectId:{0}", skill.SkillEffectId);
            return;
        }
        // Set before Run. If the block ended within Run, onLogicEnd_ would clear the field, and
        // setting it afterwards would bring the ended block back. The callbacks are hooked up
        // beforehand for the same reason: a stage entered within Run must find them.
        logicRuntimeBlock_ = block;
        (block.BlockData.OnLogicStop, block.BlockData.HitOwnerData) = (onLogicEnd_, new(skill.SkillId, skill.SkillLevel, skill.SkillUuid, 0));
        (block.StageData.OnStageEnter, block.StageData.OnStageUpdate, block.StageData.OnStageExit) = (onStageEnter_, onStageUpdate_, onStageExit_);
        block.Run(0);
    }

    void stopLogic()
    {
        if (logicRuntimeBlock_ is { } block)
            Host.BattleLogicMgr.RemoveLogic(block.BlockUid);
    }

    void onStageEnter(LogicRuntimeBlock block)
    {
        using (var writer = AttrComponentUtil.GetWriterNotifyNo<LocalSkillComponent>(Host))
            (writer.Value.SkillStage, writer.Value.StageRunningCount) = (block.StageData.StageIdx, block.BlockData.RunStageCount);
        // A speed of 0 or less becomes 1, so the factor stays positive: 1.5 stays 1.5, while 0 and
        // -2 give 1.
        block.BlockData.TimeFactor = ZBattleUtils.GetSkillSpeed(Host, block.BlockData.HitOwnerData.Id, block.StageData.CurStageInfo!.LogicData.StageLogicInfo) is > 0 and var speed ? speed : 1;
    }

    void onStageUpdate(LogicRuntimeBlock block, float deltaTime)
    {
        var hits = block.StageData.CurStageInfo!.EventData.HitDataList;
        // Every hit of the stage goes to DetectHit on every update, with the time since the stage
        // began. HitOwnerData goes by ref, so changes made there stay in the block.
        for (var i = 0; i < hits.Count; i++)
            ZHitMgr.Instance.DetectHit(Host, EDamageSource.EDamageSourceSkill, ref block.BlockData.HitOwnerData, hits[i], out _, Vector3.Zero,
                (float)(ZTimeUtils.FrameTime - block.StageData.BeginTime), 1, block.BlockData.TimeFactor, true, false);
    }

    /// <summary>
    /// The key is built from the host and the skill, not the stage, so it must be cleared before
    /// the next stage uses it again.
    /// </summary>
    void onStageExit(LogicRuntimeBlock block) => ZHitMgr.Instance.ClearHitStatistics(Host.Uuid + block.BlockData.HitOwnerData.Id);
}
