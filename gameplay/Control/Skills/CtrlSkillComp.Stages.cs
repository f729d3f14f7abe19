/*
 * Applies a skill's stages to the body and to the attributes that describe it. onStageEnter
 * records the start and rents the objects for motion and rotation, OnStageUpdate advances them,
 * updates steering and tests the stage's hits, and OnStageExit gives them back and reports the
 * end. A rented object must be recycled and its field set to null together, which LeaveStage does
 * both on exit and on destruction. The skill id comes from Init, which therefore has to run first.
 */
using Orvex.Util;
using Tiderun;
using Zproto;

namespace Orvex.ZGame;

using EStageType = Zproto.EStageType;

// What each stage does with the body.
partial class CtrlSkillComp
{
    void onStageEnter(LogicRuntimeBlock block)
    {
        var stage = block.StageData.CurStageInfo!;
        // Without a controller the body counts as standing; only one that says it is not grounded
        // adds the hang bit.
        var isStanding = CtrlComp?.CharCtrl is not { IsGrounded: false };
        Host.SetSkillLogicState(Bit(ESkillLogicState.ESkillAfterCache) | (isStanding ? 0 : Bit(ESkillLogicState.ESkillHang)));
        using (var writer = AttrComponentUtil.GetWriterNotifyNo<LocalSkillComponent>(Host))
        {
            writer.Value.SkillStage = block.StageData.StageIdx;
            writer.Value.IsStopMotion = false;
            writer.Value.SkillBeginPos = Host.GetLocalAttrVirtualPos();
            writer.Value.StageRunningCount = block.BlockData.RunStageCount;
        }
        var logic = stage.LogicData.StageLogicInfo!;
        // A speed of 0 or less becomes 1, since a factor of 0 would bring press time and the
        // block's time factor to a standstill.
        Host.SetAttrSkillStageTimeFactor(ZBattleUtils.GetSkillSpeed(Player, curSkillId_, logic) is > 0 and var speed ? speed : 1);
        stageMotionCollect_ = StageMotionCollect.Rent(Host, stage.EventData);
        // Without rotation data the field stays null, which is why its users ask with "?.".
        if (stage.EventData.RotDataList.Count > 0)
            stageRot_ = StageRotBase.Rent(Host, stage.EventData, ZTimeUtils.FrameTime);
        EnterStageOfButton(logic, block.BlockData.Uuid);
        updateSingGuideStage((EStageType)logic.StageType);
    }

    void OnStageUpdate(LogicRuntimeBlock block, float deltaTime)
    {
        // Once stopped, motion does not come back within the stage, because only onStageEnter
        // rents a new collector.
        if (Host.GetSkillValue().IsStopMotion)
            EndMotion();
        stageMotionCollect_?.Update(deltaTime);
        stageRot_?.OnUpdate(deltaTime);
        UpdateSteering();
        // A bonus of 0.2 gives a scale of 1.2, and no bonus leaves the hit range as it is.
        var scale = 1 + ZBattleUtils.Bonus(Host, ETempAttrEffectType.TempAttrSkillHitRange, curSkillId_);
        // Subtracts first and narrows to float afterwards, so that a large clock value does not
        // cost the short difference its precision.
        var duration = (float)(ZTimeUtils.FrameTime - block.StageData.BeginTime);
        var hits = block.StageData.CurStageInfo!.EventData.HitDataList;
        for (var i = 0; i < hits.Count; i++)
            ZHitMgr.Instance.DetectHit(Host, EDamageSource.EDamageSourceSkill, ref block.BlockData.HitOwnerData, hits[i], out _, Vector3.Zero, duration, scale,
                block.BlockData.TimeFactor, true, false);
    }

    void OnStageExit(LogicRuntimeBlock block)
    {
        ZHitMgr.Instance.ClearHitStatistics(Host.Uuid + curSkillId_);
        // Done ahead of the check for logic data, so that a stage without such data still gives
        // back its motion and rotation; it just reports no end.
        LeaveStage();
        Host.SetAttrSkillStageTimeFactor(1);
        using (var writer = AttrComponentUtil.GetWriter<LocalSkillComponent>(Host))
            writer.Value.IsStopMotion = false;
        if (block.StageData.CurStageInfo?.LogicData.StageLogicInfo is not { } logic)
            return;
        // These stages send a release whether or not the button is up, and they do so before the
        // stage end is reported.
        if ((EStageType)logic.StageType is EStageType.ESinging or EStageType.EEnergy)
            SendTrigger((int)EStageTrigger.EStageTrigger_OnBtnUp, 0);
        syncSkillStageEnd(block);
    }

    void LeaveStage()
    {
        EndMotion();
        stageRot_?.OnExit();
        stageRot_?.Recycle();
        stageRot_ = null;
    }

    void EndMotion()
    {
        stageMotionCollect_?.Recycle();
        stageMotionCollect_ = null;
    }

    /// <summary>Some stages let the player walk and aim.</summary>
    void UpdateSteering()
    {
        var state = Host.GetSkillShowState();
        // The first bit that is set wins: with both ESkillAimState and ESkillAimTarget the
        // direction is 0. Null means that the stage does not aim.
        int? direction = Has(ESkillShowState.ESkillAimState) ? 0 : Has(ESkillShowState.ESkillAimCameraDir) ? 1 : Has(ESkillShowState.ESkillAimTarget) ? 2 : null;
        Host.SetLocalAttrIsAimingMode(direction != null);
        if (direction is { } aiming)
            Host.SetAttr(EAttrLocalType.EAimingDirType, aiming);
        var canMove = Has(ESkillShowState.ESkillEnableInputMove);
        Host.SetAttr(EAttrLocalType.EIsSkillInputEnable, canMove);
        // Acts only when the mover's condition differs from the wanted one, so Init is not
        // repeated on every update. Aiming starts the mover too, even where walking is not
        // enabled.
        if (MoveCtrl is not { } move || move.IsInitialized == (canMove || direction != null))
            return;
        if (move.IsInitialized)
            move.UnInit(EActorState.ActorStateSkill);
        else
            move.Init(EActorState.ActorStateSkill);

        bool Has(ESkillShowState bit) => (state & 1u << (int)bit) != 0;
    }

    /// <summary>Stages that take their time have a bar.</summary>
    void updateSingGuideStage(EStageType type)
    {
        if (ZBattleUtils.IsSingOrGuide(type) == isSingGuide_)
            return;
        isSingGuide_ = !isSingGuide_;
        // The flag has just been flipped and goes out negated: the start of such a stage publishes
        // false, its end true.
        GlobalBroker.GetPublisher<PlayerSingGuideEvent>().Publish(new(!isSingGuide_));
    }

    static uint Bit(ESkillLogicState state) => 1u << (int)state;
}
