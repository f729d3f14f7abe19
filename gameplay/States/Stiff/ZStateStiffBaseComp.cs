/*
 * Carries one reaction through Stiffing, StiffEnd and StiffStandup, and leaves the movement in
 * Stiffing to the derived classes. Init takes kind and stage from the host, Update runs the step
 * for the local stage attribute, and a step that is over calls switchStiffStage. That writes the
 * attribute and fires an event, whose handler reloads motion_, sets the clock to 0 and plays the
 * animation. For the player it writes nothing and fires only at Init, so his stage has to be set
 * elsewhere.
 */
using Orvex.Util;
using Zproto;

namespace Orvex.ZGame;

/// <summary>
/// Shows how somebody suffers a blow. The player's own body follows where his control takes him; others are led here from stage to
/// stage, by what the server said of the blow.
/// </summary>
public abstract partial class ZStateStiffBaseComp : ZStateComponent
{
    /// <summary>
    /// Kept so that UnregEvent gets the same handler that RegEvent was given.
    /// </summary>
    readonly ZEventHandler onStiffStageChanged_;
    protected StiffMotion motion_;

    /// <summary>Seconds since the stage began.</summary>
    protected float stiffDuration_;
    protected double stiffStageStartTime_;
    EActorState fromState_;

    protected ZStateStiffBaseComp() => onStiffStageChanged_ = new(onStiffStageChanged);

    public EBehitType StiffType { get; private set; }

    public EStiffStage StiffStage { get; private set; }

    protected bool IsDead => Host.StateMachine.CurrentState == EActorState.ActorStateDead;

    /// <summary>People roll up at once, unless they are dead.</summary>
    protected EStiffStage AfterFall => Host.EntType == EEntityType.EntChar && !IsDead ? EStiffStage.StiffStandup : EStiffStage.StiffEnd;

    public override void Init(EActorState fromState)
    {
        base.Init(fromState);
        fromState_ = fromState;
        StiffType = (EBehitType)Host.GetAttr<int>(EAttrLocalType.EAttrStiffType);
        StiffStage = (EStiffStage)Host.GetAttr<int>(EAttrType.AttrStiffStage);
        // Registered before the switch below, whose event brings motion_ and the first animation.
        Host.RegEvent(EEventLocalType.OnStiffStageChanged, onStiffStageChanged_);
        switchStiffStage(StiffStage, true);
    }

    public override void Update(float deltaTime)
    {
        Host.MoveModuleComp?.MoveComp.SimpleRotGo(0);
        switch ((EStiffStage)Host.GetAttr<int>(EAttrLocalType.EAttrStiffStage))
        {
            case EStiffStage.Stiffing:
                DoStiffing(deltaTime);
                break;
            case EStiffStage.StiffEnd:
                DoStiffEnd(deltaTime);
                break;
            case EStiffStage.StiffStandup:
                DoStiffStandUp(deltaTime);
                break;
        }
        // Added after the step, so the first step sees 0 and, with frames of 0.02, the next one
        // 0.02.
        stiffDuration_ += deltaTime;
        if (Context is { } context)
            context.SetPredict(IsPredicted, IsPredicted, 0);
    }

    public override void UnInit(EActorState toState)
    {
        // Must name the same level as AnimationLevel, on which the reactions are played.
        Host.SetAttrAnimBaseWithLevel(null, EAnimBaseLevel.EHighHighHigh);
        Host.UnregEvent(EEventLocalType.OnStiffStageChanged, onStiffStageChanged_);
        (motion_, StiffType, StiffStage, stiffDuration_, stiffStageStartTime_) = (default, 0, 0, 0, 0);
        base.UnInit(toState);
    }

    protected abstract void DoStiffing(float deltaTime);

    protected virtual void DoStiffStandUp(float deltaTime) { }

    protected virtual void DoStiffEnd(float deltaTime)
    {
        // The clock began anew with this stage. With a DownTime of 1.5 the body lies for 1.5
        // seconds; then the dead go on to DeadBegin, the kinds from BehitStiffDown to
        // BehitStiffFlow get up, and others stay in this stage. The range rests on the numeric
        // order of the enum.
        if (stiffDuration_ < motion_.DownTime)
            Context.Reset();
        else if (IsDead)
            (Host.StateMachine.Current as ZStateDead)?.DeadBegin();
        else if (StiffType is >= EBehitType.BehitStiffDown and <= EBehitType.BehitStiffFlow)
            switchStiffStage(EStiffStage.StiffStandup, false);
    }

    protected void switchStiffStage(EStiffStage stage, bool isInit)
    {
        if (!Host.IsPlayer)
        {
            stiffStageStartTime_ = ZTimeUtils.FrameTime;
            // Written before the event, since its handler reads the stage from here.
            Host.SetAttr(EAttrLocalType.EAttrStiffStage, (int)stage);
        }
        else if (!isInit)
            return;
        Host.FireEvent(EEventLocalType.OnStiffStageChanged);
    }

    /// <summary>What is drawn of the player goes where his control has taken him.</summary>
    /// <returns>false for others</returns>
    protected bool FollowPlayer()
    {
        if (!Host.IsPlayer)
            return false;
        Context.SetSimpleMove(Host.GetLocalAttrVirtualPos(), 0, true);
        return true;
    }

    protected void HoldStill() => Context.ResetMove();

    protected void standUpByCurve()
    {
        if (Host.IsPlayer)
            Host.MoveModuleComp!.MoveComp.SimpleMoveGo(false);
        // Only a character other than the player, whose curve is there, moves along it; everybody
        // else is held still.
        if (Host.IsPlayer || Host.EntType != EEntityType.EntChar || (motion_.IsDirDown ? ZGameConfig.StiffStandUpQuickUCurve : ZGameConfig.StiffStandUpQuickDCurve) == null)
            HoldStill();
        else
            Context.SetCurveMove(motion_.IsDirDown ? ZGameConfig.StiffStandUpQuickUCurveName : ZGameConfig.StiffStandUpQuickDCurveName, stiffStageStartTime_, 1, 1,
                EMoveOption.EStickGround, true, Host.GetLocalAttrVirtualRot() * Vector3.Back, true, true, false);
    }

    /// <summary>
    /// What the steps have written into motion_ is lost here, as each stage begins with fresh
    /// values.
    /// </summary>
    void onStiffStageChanged()
    {
        (StiffStage, motion_, stiffDuration_) = ((EStiffStage)Host.GetAttr<int>(EAttrLocalType.EAttrStiffStage), StiffMotion.Of(Host), 0);
        playAnim();
    }
}
