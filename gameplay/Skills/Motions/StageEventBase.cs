using DAraz.Pool;
using Halvor;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>Carries out on an entity what a stage has for it.</summary>
public abstract class StageEventBase : IObjPooled
{
    readonly ZEventHandler onMoveCompleteEvent_;

    protected StageEventBase() => onMoveCompleteEvent_ = new(OnMoveComplete);

    protected ZEntity Host { get; private set; } = null!;

    protected SkillTableBase? SkillRow { get; private set; }

    /// <summary>How fast the stage plays.</summary>
    protected float TimeRate { get; private set; } = 1;

    /// <summary>Frame time at which the stage began.</summary>
    protected double StartTime { get; private set; }

    protected MoveContext? Context => Host.MoveModuleComp?.MoveContext;

    public void Init(ZEntity entity) => Host = entity;

    public void OnExit() => Leave();

    public abstract void OnUpdate(float deltaTime);

    public virtual void OnRent() { }

    public virtual void OnRecycle() => (Host, SkillRow, TimeRate, StartTime) = (null!, null, 1, 0);

    public abstract void Recycle();

    protected void Enter(double startTime)
    {
        SkillRow = SkillTableBase.Rows.TryGetValue(Host.GetSkillId(), out var row, false) ? row : null;
        (StartTime, TimeRate) = (startTime, Host.GetAttrSkillStageTimeFactor() is > 0 and var rate ? rate : 1);
        Host.RegEvent(EEventLocalType.MoveComplete, onMoveCompleteEvent_);
    }

    protected virtual void Leave() => Host.UnregEvent(EEventLocalType.MoveComplete, onMoveCompleteEvent_);

    /// <summary>The entity has made a step.</summary>
    protected virtual void OnMoveComplete() { }

    /// <summary>How much of the step lies between two times of the stage, which are written as for the usual pace.</summary>
    protected float StepWithin(float deltaTime, float start, float end, bool isLoop) =>
        ZBattleUtils.GetRealDeltaTime(deltaTime, StartTime, start / TimeRate, end / TimeRate, isLoop) is var step && Mathf.Approximately(step, 0) ? 0 : step;
}
