/*
 * Runs one use of a skill as a logic block whose stages call back into this class. Init reads the
 * skill value from the host, creates the block, fills in its callbacks and data and only then runs
 * it; onSkillStop ends it from within, UnInit from outside. PlayerCtrlSkill polls SkillStopRun to
 * learn that the skill is over. The stage and button callbacks share the fields that Init sets, so
 * no stage may run before it.
 */
using DAraz;
using Halvor;
using Orvex.Define;
using Tiderun;
using Zproto;

namespace Orvex.ZGame;


/// <summary>Carries out the skill that its entity uses: binds the stages to the body, finds out whom they strike, and tells the server how it goes.</summary>
public sealed partial class CtrlSkillComp : ZCtrlComponent
{
    /// <summary>
    /// Bit 0 alone. States are tested as 1 shifted left by their value, so this is the mask of the
    /// value 0 in both the logic and the show states.
    /// </summary>
    const uint NoState = 1;

    /// <summary>
    /// The delegates are made once in the constructor and serve for every skill, which saves
    /// allocations and lets UnInit unregister the very handler that Init registered.
    /// </summary>
    readonly ZEventHandler<HitEventData> onHit_;
    readonly Func<ZEntity> getHost_;
    readonly Action<LogicRuntimeBlock, float> onStageUpdateBefore_, checkSkillBtnState_, onStageUpdate_;
    readonly Action<LogicRuntimeBlock> onSkillStop_, onStageEnter_, onStageExit_;
    readonly Action<int, int> onSyncSkillStageTrigger_;
    int curSkillId_;
    int curSkillEffectId_;
    LogicRuntimeBlock? logicRuntimeBlock_;
    StageMotionCollect? stageMotionCollect_;
    StageRotBase? stageRot_;
    bool isSingGuide_;
    ZCtrlComponent? moveCtrl_;

    /// <summary>The camera with which the player has aimed the skill.</summary>
    int indicatorCameraId_;

    public CtrlSkillComp()
    {
        (onHit_, getHost_) = (new(OnHit), () => Host);
        (onStageUpdateBefore_, checkSkillBtnState_, onStageUpdate_) = (onStageUpdateBefore, checkSkillBtnState, OnStageUpdate);
        (onSkillStop_, onStageEnter_, onStageExit_, onSyncSkillStageTrigger_) = (onSkillStop, onStageEnter, OnStageExit, SendTrigger);
    }

    /// <summary>The skill has come to its end.</summary>
    public bool SkillStopRun { get; private set; }

    /// <summary>Also while the player drives a vehicle whose skill runs.</summary>
    static PlayerEnt? Player => ZEntityMgr.Instance.PlayerEnt;

    /// <summary>Walks while the skill lets it. Who has begun goes on to the end.</summary>
    ZCtrlComponent? MoveCtrl => moveCtrl_ is { IsInitialized: true } ? moveCtrl_ : moveCtrl_ = Host.MoveCtrl;

    public override void Init(EActorState fromState)
    {
        base.Init(fromState);
        Host.RegEvent(EEventLocalType.OnHit, onHit_);
        if (CtrlComp is { } control)
            control.UseSkillWaitFlag = false;
        var skill = Host.GetSkillValue();
        (curSkillId_, curSkillEffectId_, SkillStopRun, isSingGuide_) = (skill.SkillId, skill.SkillEffectId, false, false);
        var block = Host.BattleLogicMgr.CreateAutoLogic(curSkillEffectId_, EBattleDataType.ESkill, getHost_, false);
        // Without a block or a table row the skill counts as over at once, and CheckExit of
        // PlayerCtrlSkill then leaves the state. A block that was already made is removed, as
        // nothing will run it.
        if (block == null || !SkillTableBase.Rows.TryGetValue(curSkillId_, out var row, false))
        {
            if (block != null)
                Host.BattleLogicMgr.RemoveLogic(block.BlockUid);
            SkillStopRun = true;
            return;
        }
        (Host as PlayerEnt)?.TargetComp!.SetOverrideCancelSelectRange(row.CancelLockDis);
        logicRuntimeBlock_ = block;
        TakeButton(skill.SkillUuid);
        // 0 means that there is no camera to close; UnInit closes only an id above 0.
        indicatorCameraId_ = skill.IsIndicatorSkill ? ZIndicatorMgr.Instance.GetCameraId() : 0;
        var data = block.BlockData;
        (data.OnBeforeStageUpdate, data.OnAfterStageUpdate, data.OnLogicStop, data.OnSyncTrigger) = (onStageUpdateBefore_, checkSkillBtnState_, onSkillStop_, onSyncSkillStageTrigger_);
        // OnHit counts only if this key is there, so without the starting 0 the hits would go
        // uncounted.
        data.CustomData.Set(StringConstDefine.STAGE_KEY_HIT_COUNT, 0);
        (data.HitOwnerData, data.Uuid) = (new(curSkillId_, skill.SkillLevel, skill.SkillUuid, 0), skill.SkillUuid);
        (block.StageData.OnStageEnter, block.StageData.OnStageUpdate, block.StageData.OnStageExit) = (onStageEnter_, onStageUpdate_, onStageExit_);
        block.IsListenServer = skill.IsListenServer;
        InheritSpeed(row.IsInheritMoveSpeed, fromState);
        // Must come last, as the callbacks, the uuid, the hit owner and the inherited speed have
        // to be in place before a stage begins. A stage of -1 starts at 0.
        block.Run(Math.Max(skill.SkillStage, 0));
    }

    public override void UnInit(EActorState toState)
    {
        Host.UnregEvent(EEventLocalType.OnHit, onHit_);
        // Null if the skill has stopped by itself, because onSkillStop lets go of the block; only
        // one that was cut off midway is removed.
        if (logicRuntimeBlock_ is { } block)
            Host.BattleLogicMgr.RemoveLogic(block.BlockUid);
        // Steering may have started the mover, and no stage update comes any more to stop it. The
        // property holds on to the one that was started, even if the host's MoveCtrl has changed
        // since.
        if (MoveCtrl is { IsInitialized: true } move)
            move.UnInit(EActorState.ActorStateSkill);
        CorrectRotation();
        Host.SetLocalAttrIsAimingMode(false);
        Host.SetAttr(EAttrLocalType.EAimingDirType, 0);
        Host.SetAttr(EAttrLocalType.EIsSkillInputEnable, false);
        ClearClicks();
        // Comes before the id is cleared, so that listeners learn which effect has ended.
        Tell(Host, curSkillEffectId_, false);
        curSkillEffectId_ = 0;
        Host.SetSkillLogicState(NoState);
        Host.SetSkillShowState(NoState);
        if (indicatorCameraId_ > 0)
            ZIndicatorMgr.Instance.CloseCamera(false, indicatorCameraId_);
        indicatorCameraId_ = 0;
        // If a skill follows, the value must stay, because the next Init reads its id, level and
        // stage from it.
        if (toState != EActorState.ActorStateSkill && !Host.GetSkillValue().IsListenServer)
            Host.ResetSkillValue();
        if (Host is PlayerEnt player)
        {
            player.TargetComp!.SetOverrideCancelSelectRange(0);
            Host.ResetIndicatorPos();
        }
        Host.SetAdditiveSpeed(0);
        base.UnInit(toState);
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        // The entity may go in the middle of a stage, so the rented objects are given back here as
        // well. After a normal exit the fields are null and this does nothing to them.
        LeaveStage();
        logicRuntimeBlock_ = null;
    }

    /// <summary>A skill has begun, or ended.</summary>
    public static void Tell(ZEntity host, int skillEffectId, bool isPlay)
    {
        host.FireEvent(EEventLocalType.PlaySkill, skillEffectId, isPlay);
        GlobalBroker.GetPublisher<PlaySkillEvent>().Publish(new(host, skillEffectId, isPlay));
    }

    /// <summary>
    /// Does nothing once the skill has stopped, since there is no block left to switch.
    /// </summary>
    public void SwitchToNextStage(int stageId) => logicRuntimeBlock_?.ForceSwitchStage(stageId);

    /// <summary>The block serves others from now on.</summary>
    void onSkillStop(LogicRuntimeBlock block)
    {
        SkillStopRun = true;
        logicRuntimeBlock_ = null;
        if (Player != null)
            using (var writer = AttrComponentUtil.GetWriterNotifyNo<SkillSlotComponent>(Player))
                writer.Value.PressTimeOnce = 0;
    }

    void OnHit(HitEventData hit)
    {
        // Hits before the block is set or after the skill has stopped are left out; otherwise a
        // stored 2 becomes 3.
        if (logicRuntimeBlock_?.BlockData.CustomData is { } data && data.TryGet(StringConstDefine.STAGE_KEY_HIT_COUNT, out int count))
            data.Set(StringConstDefine.STAGE_KEY_HIT_COUNT, count + 1);
    }

    /// <summary>Some skills begin with the speed that the player has.</summary>
    void InheritSpeed(bool isInherited, EActorState fromState)
    {
        var speed = isInherited ? Host.GetAttrVirtualMoveVelocity() : 0;
        // NaN or infinity is logged and replaced by 0, so that it does not get into the additive
        // speed. The move type is still inherited.
        if (!float.IsFinite(speed))
        {
            ZDebug.LogError("[CtrlSkillComp] InheritMoveSpeed is invalid, Host:{0} fromState:{1} vel:{2}", Host.Uuid, fromState, speed);
            speed = 0;
        }
        Host.SetAdditiveSpeed(speed);
        Host.SetInheritMoveType(isInherited ? Host.GetLocalAttrLastMoveType() : EMoveType.MoveIdle);
    }
}
