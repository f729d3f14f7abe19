/*
 * Runs the logic block of a bullet and passes its stage events on to one BulletStage. OnCreate
 * rents the stage and hooks itself into the block, and the first Update starts it; from then on
 * the block's enter, update and exit events drive the stage. A hit, a collision or the end of the
 * last stage leads to DieIfFake, which kills fake bullets and plays their dead show. OnDestroy
 * lets go of the events and the stage and resets the fields.
 */
using DAraz;
using DAraz.Interface;
using Halvor;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Leads a bullet through its stages. Those that only this client knows of die at what they meet, and with their last stage.</summary>
public sealed class BulletComp : ZComponent, IUpdate
{
    /// <summary>
    /// As NextStageIdx this means that no stage follows.
    /// </summary>
    const int None = -1;

    /// <summary>
    /// The handlers are made once in the constructor, because the same object has to be given to
    /// RegEvent and to UnregEvent.
    /// </summary>
    readonly ZEventHandler<HitEventData> onHit_;
    readonly ZEventHandler onMoveCollide_;
    readonly Func<ZEntity> getHost_;
    readonly Action<LogicRuntimeBlock> onBulletLogicEnd_, onStageEnter_, onStageExit_;
    readonly Action<LogicRuntimeBlock, float> onStageUpdate_;
    /// <summary>
    /// Null without a logic block and again once the logic has stopped, so calls to it go through a
    /// null test.
    /// </summary>
    LogicRuntimeBlock? logicRuntimeBlock_;
    BulletStage? stage_;
    int bulletId_;
    bool isFirstUpdated_;

    public BulletComp()
    {
        (onHit_, onMoveCollide_, getHost_) = (new(_ => DieIfFake()), new(DieIfFake), () => Host);
        (onBulletLogicEnd_, onStageEnter_, onStageUpdate_, onStageExit_) = (_ => logicRuntimeBlock_ = null, onStageEnter, (_, deltaTime) => stage_?.OnUpdate(deltaTime), onStageExit);
    }

    bool IsFake => Host.GetBulletAttr().IsFake;

    public override void OnCreate()
    {
        bulletId_ = Host.GetAttr<int>(EAttrType.AttrId);
        Host.RegEvent(EEventLocalType.OnHit, onHit_);
        Host.RegEvent(EEventLocalType.OnBulletCollide, onMoveCollide_);
        Host.MoveModuleComp?.SetInCtrl(true);
        stage_ = BulletStage.Rent(Host);
        // The block is built here, but it runs from the first Update on.
        logicRuntimeBlock_ = Host.BattleLogicMgr.CreateAutoLogic(bulletId_, EBattleDataType.EBullet, getHost_, false);
        if (logicRuntimeBlock_ is not { } block)
        {
            // The bullet stays, with its events registered, but it enters no stage.
            ZDebug.LogError("[BulletComp] Bullet logic block is null.id:{0}", bulletId_);
            return;
        }
        // The callbacks must be in place before the block runs, or the entry into the first stage
        // would be missed.
        block.BlockData.OnLogicStop = onBulletLogicEnd_;
        (block.StageData.OnStageEnter, block.StageData.OnStageUpdate, block.StageData.OnStageExit) = (onStageEnter_, onStageUpdate_, onStageExit_);
    }

    public override void OnDestroy()
    {
        Host.UnregEvent(EEventLocalType.OnHit, onHit_);
        Host.UnregEvent(EEventLocalType.OnBulletCollide, onMoveCollide_);
        stage_?.Recycle();
        (stage_, logicRuntimeBlock_, bulletId_, isFirstUpdated_) = (null, null, 0, false);
    }

    /// <summary>Bullets of the server that come into view late begin with the stage that they are in.</summary>
    public void Update(float deltaTime)
    {
        // Does its work once. The stage gets its time from the block through onStageUpdate_, not
        // from here.
        if (isFirstUpdated_)
            return;
        isFirstUpdated_ = true;
        if (Host.EntType == EEntityType.EntClientBullet)
            Host.StateMachine.EnterState((EActorState)Host.GetLocalAttrState());
        // A stage of -1 becomes 0, the first; a bullet that is already in stage 2 starts there.
        logicRuntimeBlock_?.Run(Math.Max(Host.GetAttr<int>(EAttrType.AttrBulletStage), 0));
    }

    public void ForceSwitchStage(int stageId) => logicRuntimeBlock_?.ForceSwitchStage(stageId);

    public void PlayDeadShow()
    {
        // No show if the bullet forbids it, has no row, or its row names no stage above 0.
        if (Host.GetAttr<bool>(EAttrType.AttrBanDestroyShow) || !BulletTableBase.Rows.TryGetValue(bulletId_, out var row, false) || row.DeadShowStageId <= 0)
            return;
        // The writer is closed before Play is called, so the dead stage is already set when the
        // show starts.
        using (var writer = AttrComponentUtil.GetWriterNotifyNo<AttrBulletComponent>(Host))
            writer.Value.Stage = row.DeadShowStageId;
        Host.Bullet?.Play(Host.Uuid, Host.GetAttrGoPosition(), true);
    }

    void onStageEnter(LogicRuntimeBlock block)
    {
        var stage = block.StageData.StageIdx;
        // A negative index is logged and goes no further: neither the attributes nor the stage
        // take it over.
        if (stage < 0)
        {
            ZDebug.LogError("Bullet stage error, id:{0} current:-1", bulletId_);
            return;
        }
        // The attribute is written for client bullets alone, the component below for all.
        if (Host.EntType == EEntityType.EntClientBullet)
            Host.SetAttr(EAttrType.AttrBulletStage, stage);
        using (var writer = AttrComponentUtil.GetWriterNotifyNo<AttrBulletComponent>(Host))
            writer.Value.Stage = stage;
        stage_?.OnEnter(ZLogicCache.Instance.GetStageInfo(bulletId_, stage, EBattleDataType.EBullet));
    }

    void onStageExit(LogicRuntimeBlock block)
    {
        // The bullet was taken away in flight.
        if (stage_ == null)
            return;
        // Read before OnExit, and used after it to decide on the bullet's death.
        var isLast = block.BlockData.NextStageIdx == None;
        // Tells of an explosion for fake bullets with area damage, while the stage is still
        // running.
        if (isLast && IsFake && BulletTableBase.Rows.TryGetValue(bulletId_, out var row, false)
            && row is { BulletType: (int)EBulletType.BulletTypeFake, DamageType: (int)EBulletDamageType.BulletDamageTypeAOE })
            Host.FireEvent(EEventLocalType.OnBulletExplosion);
        stage_.OnExit();
        if (isLast)
            DieIfFake();
    }

    void DieIfFake()
    {
        // The dead state is entered before the show is played, so a hit followed by the end of the
        // last stage gives one death and one show.
        if (!IsFake || Host.StateMachine.CurrentState == EActorState.ActorStateDead)
            return;
        Host.StateMachine.EnterState(EActorState.ActorStateDead);
        PlayDeadShow();
    }
}
