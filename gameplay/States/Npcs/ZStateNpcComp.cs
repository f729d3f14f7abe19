using Halvor;
using Orvex.ZAnim;
using Zproto;

namespace Orvex.ZGame;

/// <summary>
/// Something that a person does for a while because of the player: turns round if need be, plays its part, waits for what has to come
/// first, recovers, and goes back to what it did before. What that is, and when, is for its kinds to say.
/// </summary>
public abstract class ZStateNpcComp : ZStateComponent
{
    const float UpperFade = 0.1f;

    float progressTime_, totalProgressTime_, recoverTime_, totalRecoverTime_;

    /// <summary>One kind at a time.</summary>
    public bool IsRun { get; protected set; }

    public bool NeedRot { get; private set; }

    public bool IsRotateEnd { get; private set; }

    /// <summary>The facing before the turn.</summary>
    public Quaternion LastRot { get; private set; }

    /// <summary>Shared by all kinds.</summary>
    public ENpcBehaviour BehaviourState
    {
        get => (ENpcBehaviour)Host.GetAttr<int>(EAttrLocalType.ENpcBehaviour);
        set => Host.SetAttr(EAttrLocalType.ENpcBehaviour, (int)value);
    }

    protected NpcTableBase? NpcCfg => NpcTableBase.Rows.TryGetValue(Host.BaseId, out var row, false) ? row : null;

    public bool CheckCanEnter() => !IsRun && BehaviourState == ENpcBehaviour.Null;

    /// <param name="totalTime">seconds; a turn that has arrived ends it sooner</param>
    public void BeginLogicUpdate(int actionId, float totalTime)
    {
        (progressTime_, totalProgressTime_) = (0, totalTime);
        ChangeAction(actionId);
    }

    /// <summary>Plays another action and lets the time run on.</summary>
    public void ChangeAction(int id)
    {
        if (id >= 1)
            Host.Model.SetAttrActionInfo(id);
    }

    /// <summary>The same with a clip of the upper body.</summary>
    public void PlayAnim(string animName, float totalTime)
    {
        (progressTime_, totalProgressTime_) = (0, totalTime);
        Host.SetAttrAnimUpper(AnimUpperData.Rent(animName, UpperFade, 0));
    }

    public void SetRot(bool needRot, Quaternion targetRot, Quaternion lastRot)
    {
        (NeedRot, LastRot) = (needRot, lastRot);
        if (needRot)
            DoRot(targetRot);
    }

    public void DoRot(Quaternion targetRot)
    {
        Host.SetLocalAttrVirtualMoveType(EMoveType.MoveRotate);
        Host.SetLocalAttrVirtualRot(targetRot);
        IsRotateEnd = false;
    }

    public override void UnInit(EActorState toState)
    {
        stopAction();
        base.UnInit(toState);
    }

    public override void OnDestroy()
    {
        if (IsRun)
            ClearData();
        base.OnDestroy();
    }

    public override void Update(float deltaTime)
    {
        if (!IsRun || BehaviourState == ENpcBehaviour.Wait)
            return;
        if (BehaviourState == ENpcBehaviour.Recover)
            Recover(deltaTime);
        else if (canLogicUpdate())
            Go(deltaTime);
    }

    protected override void OnMoveComplete() =>
        IsRotateEnd = ((ERotateResult)Host.GetAttr<int>(EAttrLocalType.EContextRotateGOResult) & (ERotateResult.EArrive | ERotateResult.ECurveEnded)) != 0;

    protected virtual bool canLogicUpdate() => true;

    /// <summary>Whether what comes after the time may come now. If not, the person waits.</summary>
    protected virtual bool canExecute() => false;

    protected virtual void execute() { }

    protected virtual bool needRecover() => false;

    protected void enterRecover(float recoverTime)
    {
        (recoverTime_, totalRecoverTime_) = (0, recoverTime);
        BehaviourState = ENpcBehaviour.Recover;
    }

    protected void end()
    {
        BehaviourState = ENpcBehaviour.Null;
        ClearData();
        Play(EAnimBase.EIdle);
        Host.StateMachine.ReStoreState();
    }

    protected void stopAction()
    {
        Host.Model.SetAttrActionInfo(0);
        Host.Model.SetAttrEmoteInfo(0);
    }

    protected void ClearData()
    {
        progressTime_ = totalProgressTime_ = recoverTime_ = totalRecoverTime_ = 0;
        IsRun = NeedRot = false;
        LastRot = default;
    }

    void Go(float deltaTime)
    {
        var isTurned = HasTurned();
        var isOver = progressTime_ >= totalProgressTime_;
        progressTime_ += deltaTime;
        if (!isTurned && !isOver)
            return;
        if (canExecute())
            execute();
        else
            BehaviourState = ENpcBehaviour.Wait;
        if (needRecover())
            enterRecover(0);
    }

    void Recover(float deltaTime)
    {
        if (HasTurned() || recoverTime_ >= totalRecoverTime_)
            end();
        else
            recoverTime_ += deltaTime;
    }

    bool HasTurned()
    {
        if (!NeedRot || !IsRotateEnd)
            return false;
        Host.SetLocalAttrVirtualMoveType(EMoveType.MoveIdle);
        return true;
    }
}
