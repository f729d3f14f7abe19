/*
 * Runs the life of one record: EInit while it waits, EPlaying once it shows, then EStopping or
 * EStopLastFrame, and EStopped. SetShowComp must come first, since InitBase scales times by the
 * context's speed and makes the first Update. Later Updates start new rounds or mark the end, but
 * OnStop runs only through Stop, which cleaning up, interrupts and failures call. Steps of
 * deriving classes run through Try, so an exception ends this info alone.
 */
using DAraz;
using DAraz.Pool;
using Orvex.Util;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>One record that plays: it waits for its time, shows, goes on or round, and ends.</summary>
public abstract class ZShowInfo : IObjPooled
{
    public ZShowContext ShowContext = new();
    /// <summary>
    /// One counter for infos of all classes, so FindLast can compare those of different shows.
    /// </summary>
    static long lastOrder_;

    EShowInfoState state_;
    float passedTime_, clipDelayDuration_;
    bool isRealTime_, hasFailed_;

    public ZShowComp? ShowComp { get; private set; }
    public ZEntity? Host => ShowComp?.Show.Host;
    internal virtual ShowDataBase? Record => null;

    public double CreateTime { get; private set; }
    public long ShowId { get; private set; }
    public int CategoryId { get; private set; }
    public bool IsLoopClip { get; private set; }
    /// <summary>It holds its last moment until somebody stops it.</summary>
    public bool IsStopLastFrameClip { get; private set; }
    public double ClipStartTime { get; private set; }
    public float ClipDurationTime { get; protected set; }

    /// <summary>Grows with each info that shows. Going round doesn't change it.</summary>
    internal long Order { get; private set; }

    public EShowInfoType InfoType { get; private set; }
    /// <summary>What ends it before its time.</summary>
    public EShowInfoLifeCycleEndType LifeCycleConfig { get; private set; } = EShowInfoLifeCycleEndType.EStage;

    public long ShowUuid => ShowContext.ShowUuid;
    public bool IsPassiveSkill => ShowContext.IsPassiveSkill;
    public EShowInfoState CurState => state_;
    public bool IsStopped => state_ == EShowInfoState.EStopped;
    public bool IsStopping => state_ == EShowInfoState.EStopping;
    public bool IsStopLastFrame => state_ == EShowInfoState.EStopLastFrame;
    public bool IsPlaying => state_ == EShowInfoState.EPlaying;

    public float ClipTime => ClipDurationTime == 0 ? 0 : (float)(Now - ClipStartTime);
    /// <summary>
    /// A duration of 0 counts as finished, which also avoids dividing by zero.
    /// </summary>
    public float ClipProgress => ClipDurationTime == 0 ? 1 : ClipTime / ClipDurationTime;

    /// <summary>Whatever interrupts its show stops it.</summary>
    public virtual bool IsForceInterrupt => false;

    double Now => isRealTime_ ? Time.RealtimeSinceStartupDouble : ZTimeUtils.FrameTime;

    public void SetShowComp(ZShowComp component, in ZShowContext context) => (ShowComp, ShowContext) = (component, context);

    /// <summary>It shows at once when its time has come.</summary>
    protected void InitBase(ShowDataBase record, long showId, int categoryId, bool isRealTime = false)
    {
        var share = record.BaseShare;
        InitBase(share.start, share.duration, showId, categoryId, share.IsLoop, isRealTime, share.isAttack, share.IsStopLastFrame, share.lifeCycleConfig);
    }

    /// <summary>
    /// Times are divided by the speed: at Speed 2 a delay of 1 s and a duration of 2 s become 0.5 s
    /// and 1 s.
    /// </summary>
    protected void InitBase(float delay, float duration, long showId, int categoryId, bool loop, bool isRealTime, bool isAttack, bool isStopLastFrame, short lifeCycleConfig)
    {
        (ShowId, CategoryId, isRealTime_) = (showId, categoryId, isRealTime);
        // isRealTime_ is set just before, because Now chooses its clock by it.
        CreateTime = Now;
        (IsLoopClip, IsStopLastFrameClip) = (loop, isStopLastFrame);
        // A stage that begins while its body is halted goes on at its own pace.
        var speed = ShowContext.Speed > 0 ? ShowContext.Speed : 1;
        (clipDelayDuration_, ClipDurationTime, passedTime_) = (delay / speed, duration / speed, ShowContext.PassedTime / speed);
        // EAttack is not written here; OnRecycle puts it back for the next use.
        if (!isAttack)
            InfoType = EShowInfoType.EBeAttack;
        LifeCycleConfig = (EShowInfoLifeCycleEndType)lifeCycleConfig;
        // What has no delay shows within this call, so a deriving class must have its data ready
        // before.
        Update(0, true);
    }

    /// <summary>Shows at its start whatever its delay is.</summary>
    public void SetShowImmediately() => clipDelayDuration_ = 0;

    /// <summary>The host goes on at another speed: what waits for its moment comes sooner or later.</summary>
    internal void KeepPace(float speed)
    {
        // Once it shows, it keeps its duration and its context's speed.
        if (state_ != EShowInfoState.EInit || speed == ShowContext.Speed)
            return;
        // From Speed 1 to 2 the change is 0.5: after 2 s of a 4 s delay, it counts as 1 s of 2 s,
        // and the wait left falls from 2 s to 1 s.
        var change = ShowContext.Speed / speed;
        CreateTime = Now - (Now - CreateTime) * change;
        (clipDelayDuration_, ClipDurationTime, passedTime_) = (clipDelayDuration_ * change, ClipDurationTime * change, passedTime_ * change);
        ShowContext.Speed = speed;
    }

    public void Update(float deltaTime, bool isInit)
    {
        switch (state_)
        {
            case EShowInfoState.EStopping or EShowInfoState.EStopLastFrame or EShowInfoState.EStopped:
                return;
            case EShowInfoState.EInit:
                // Rounding of long clocks must not cost a frame.
                var elapsed = Now - CreateTime + passedTime_ + 1e-6;
                // With a delay of 0.5 s and 0.2 s already passed, it shows after about 0.3 s.
                if (elapsed < clipDelayDuration_)
                    return;
                if (IsLoopClip || clipDelayDuration_ + ClipDurationTime >= passedTime_)
                    Show();
                // With delay and duration both 0 it shows and is marked for stopping in one call;
                // OnUpdate never runs, and OnStop follows at the next clean-up.
                if (!IsLoopClip && elapsed >= clipDelayDuration_ + ClipDurationTime)
                    ReadyToStop();
                break;
            default:
                if (ClipProgress < 1)
                    break;
                if (IsLoopClip)
                    StartLoop();
                else
                    ReadyToStop();
                break;
        }
        if (!isInit && state_ == EShowInfoState.EPlaying)
            Try(static (info, delta) => info.OnUpdate(delta), deltaTime);
    }

    public void Stop()
    {
        var last = state_;
        // Set before OnStop, so a Stop from within it does nothing more. What never showed gets no
        // OnStop.
        state_ = EShowInfoState.EStopped;
        if (last is EShowInfoState.EPlaying or EShowInfoState.EStopping or EShowInfoState.EStopLastFrame)
            Try(static (info, _) => info.OnStop(), 0);
    }

    /// <param name="showUuid">0 for any</param>
    public void Interrupt(EShowInfoLifeCycleEndType endType, long showUuid)
    {
        if (showUuid != 0 && showUuid != ShowUuid)
            return;
        // At EStage, a playing attack loop whose life is EParent goes on, but one still waiting
        // ends. What plays on the struck ends only by EForce, by its own force or last-frame flag,
        // or by EParent if it loops or its life is EStage.
        var ends = endType == EShowInfoLifeCycleEndType.EParent && (IsLoopClip || LifeCycleConfig == EShowInfoLifeCycleEndType.EStage)
            || endType == EShowInfoLifeCycleEndType.EForce || IsForceInterrupt || IsStopLastFrameClip
            || InfoType != EShowInfoType.EBeAttack && (state_ == EShowInfoState.EInit || LifeCycleConfig == endType);
        if (ends)
            Stop();
    }

    public bool IsContinueLoop(long showUuid, int categoryId) => ShowUuid == showUuid && CategoryId == categoryId;

    protected virtual void OnShow() { }
    protected virtual void OnStartLoop() { }
    /// <param name="deltaTime">faster or slower as the stage goes</param>
    protected virtual void OnUpdate(float deltaTime) { }
    protected virtual void OnStop() { }

    public virtual void OnRent() { }

    /// <summary>
    /// Pooled objects are used again, so overrides must clear their own fields and call the base.
    /// </summary>
    public virtual void OnRecycle()
    {
        (state_, isRealTime_, hasFailed_, IsLoopClip, IsStopLastFrameClip, InfoType) = (EShowInfoState.EInit, false, false, false, false, EShowInfoType.EAttack);
        (CreateTime, ClipStartTime, clipDelayDuration_, ClipDurationTime, passedTime_) = (0, 0, 0, 0, 0);
        (ShowContext, ShowComp, LifeCycleConfig) = (new(), null, EShowInfoLifeCycleEndType.EStage);
    }

    public abstract void Recycle();

    void Show()
    {
        (ClipStartTime, Order, state_) = (Now, ++lastOrder_, EShowInfoState.EPlaying);
        // Those that it stops find it playing already.
        ShowComp!.CheckIncompatible(this);
        Try(static (info, _) => info.OnShow(), 0);
    }

    void StartLoop()
    {
        // The next round counts from now, not from the planned end: a 1 s round noticed at 1.03 s
        // starts the next at 1.03 s.
        passedTime_ = 0;
        ClipStartTime = Now;
        Try(static (info, _) => info.OnStartLoop(), 0);
    }

    void ReadyToStop()
    {
        // OnShow may have stopped it already, and a stopped info must not come back to life.
        if (state_ == EShowInfoState.EPlaying)
            state_ = IsStopLastFrameClip ? EShowInfoState.EStopLastFrame : EShowInfoState.EStopping;
    }

    /// <summary>One that fails is told of once and ends; the others go on.</summary>
    void Try(Action<ZShowInfo, float> step, float deltaTime)
    {
        try
        {
            step(this, deltaTime);
        }
        catch (Exception e)
        {
            Fail(e);
        }
    }

    internal void Fail(Exception e)
    {
        if (!hasFailed_)
            ZDebug.LogError(e, $"[show] {GetType().Name}, showId={ShowId}, stage={CategoryId}: {e.Message}");
        // Set before Stop, so an exception in OnStop is not logged again. OnStop must cope with an
        // OnShow that broke off halfway.
        hasFailed_ = true;
        if (state_ != EShowInfoState.EStopped)
            Stop();
    }
}
