/*
 * Leads a reaction through its stages, which are kept here and on the host. Init takes up the
 * stage that the host has, Update calls the method of the current one, and switchStiffStage begins
 * another. Derived classes supply the push in DoStiffing and call Finish or change the stage when
 * it is over. IsStiffFinished then tells PlayerCtrlStiff that it may leave, and UnInit clears the
 * component for the next blow.
 */
using DAraz.Interface;
using Halvor;
using Orvex.Util;
using Orvex.Utility;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Throws the player about after a blow, until he is master of himself again: the push, lying on the ground, getting up.</summary>
public abstract partial class CtrlStiffBaseComp : ZPlayerCtrlComponent, IUpdate
{
    /// <summary>
    /// Read anew from the host at each change of stage, so what a derived class has changed in it
    /// is lost then.
    /// </summary>
    protected StiffMotion motion_;

    /// <summary>Seconds since the stage began.</summary>
    protected float stiffDuration_;
    protected double stiffStageStartTime_;
    /// <summary>
    /// The push is over, though the stage may change only in the next frame.
    /// </summary>
    protected bool isStiffingFinished_;
    float standupTime_;

    /// <summary>The reaction is over.</summary>
    public bool IsStiffFinished { get; private set; }

    protected EBehitType StiffType { get; private set; }

    protected EStiffStage StiffStage { get; private set; }

    protected bool IsDead => CurrentState == EActorState.ActorStateDead;

    public override void Init(EActorState fromState)
    {
        base.Init(fromState);
        SetInterrupt(EStiffInterruptStage.EUninterruptible);
        SetRecovery(false);
        StiffType = (EBehitType)Host.GetAttr<int>(EAttrLocalType.EAttrStiffType);
        // One that is under way already goes on where the server has it.
        switchStiffStage((EStiffStage)Host.GetAttr<int>(EAttrType.AttrStiffStage));
    }

    public void Update(float deltaTime)
    {
        switch (StiffStage)
        {
            case EStiffStage.Stiffing:
                DoStiffing(deltaTime);
                break;
            case EStiffStage.StiffEnd:
                DoStiffEnd(deltaTime);
                break;
            case EStiffStage.StiffStandup:
                DoStandUp(deltaTime);
                break;
        }
        // Added after the stage's method: a stage begun in Init is first seen at 0, one begun in
        // this frame already at deltaTime.
        stiffDuration_ += deltaTime;
        if (IsStiffFinished && IsDead && CtrlComp!.CurrentCtrlBase is PlayerCtrlDead dead)
            dead.BeginDead();
    }

    public override void UnInit(EActorState toState)
    {
        motion_ = default;
        (StiffType, StiffStage, stiffDuration_) = (0, 0, 0);
        // Left set, these would end the next reaction before it has moved anybody.
        IsStiffFinished = isStiffingFinished_ = false;
        base.UnInit(toState);
    }

    protected abstract void DoStiffing(float deltaTime);

    /// <summary>
    /// Lies for DownTime, counted from the beginning of this stage. The dead don't get up.
    /// </summary>
    protected virtual void DoStiffEnd(float deltaTime)
    {
        if (!IsDead && stiffDuration_ >= motion_.DownTime)
            switchStiffStage(EStiffStage.StiffStandup);
    }

    /// <summary>
    /// Getting up without a curve: a dodge may cut in from the first frame, a skill no longer
    /// helps.
    /// </summary>
    protected virtual void DoStandUp(float deltaTime)
    {
        SetInterrupt(EStiffInterruptStage.EStiffEndInterruptByRush);
        SetRecovery(false);
        if (stiffDuration_ >= standupTime_)
            Finish();
    }

    protected void switchStiffStage(EStiffStage stage)
    {
        // Set before the event is fired, so that whoever hears it finds the new stage and its time
        // on the host.
        Host.SetAttr(EAttrLocalType.EAttrStiffStage, (int)stage);
        Host.SetAttr(EAttrLocalType.EAttrStiffStageTime, ZServerTime.Instance.GetServerTime());
        Host.FireEvent(EEventLocalType.OnStiffStageChanged);
        (StiffStage, motion_, stiffDuration_, stiffStageStartTime_) = (stage, StiffMotion.Of(Host), 0, ZTimeUtils.FrameTime);
        // A model without a row keeps the time from before. If that is still 0, getting up is over
        // in its first frame.
        if (ModelTableBase.Rows.TryGetValue(Host.ModelId, out var row, false))
            standupTime_ = row.StiffStandTime;
        SetMoveSyncFlag(EMoveSyncFlag.EParamChanged);
    }

    protected void Finish() => IsStiffFinished = true;

    protected void SetInterrupt(EStiffInterruptStage stage) => Host.SetAttr(EAttrLocalType.EAttrStiffCanInterrupt, (int)stage);

    /// <summary>Whether a skill may get the player up at once.</summary>
    protected void SetRecovery(bool isPossible) => Host.SetAttr(EAttrLocalType.EAttrStiffCanRecovery, isPossible);

    /// <summary>Faces the one who struck.</summary>
    protected void FaceBlow()
    {
        Host.SetLocalAttrInBattleShow(false);
        // Direction is the way he is pushed, so he looks the opposite way. Without one there is
        // nothing to look at, and he keeps his rotation.
        if (motion_.Direction != Vector3.Zero)
            Host.MoveModuleComp!.MoveComp.SimpleRot(ZMathExtension.LookRotation(-motion_.Direction));
    }
}
