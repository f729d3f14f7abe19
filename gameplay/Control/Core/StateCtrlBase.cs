using Zproto;

namespace Orvex.ZGame;

/// <summary>
/// Decides when an actor enters a state and leaves it. One that overrides nothing is never entered on request nor by itself.
/// </summary>
public abstract class StateCtrlBase
{
    public ZEntity Host { get; private set; } = null!;

    /// <summary>The state begins by itself when <see cref="CheckEnter"/> says so.</summary>
    public virtual bool IsAutoEnterState => false;

    public virtual void Init(ZEntity host) => Host = host;

    public virtual void UnInit() => Host = null!;

    public virtual ECheckEnterResult CanEnterFrom(EActorState fromState) => ECheckEnterResult.EFailed;

    /// <summary>The same for states that depend on the skill which is to begin.</summary>
    public virtual ECheckEnterResult CanEnterFrom(EActorState fromState, int skillId) => ECheckEnterResult.EFailed;

    public virtual bool CheckEnter(float deltaTime) => false;

    public virtual bool CheckExit(float deltaTime) => false;

    /// <summary>What follows once <see cref="CheckExit"/> has ended the state.</summary>
    public virtual EActorState GetNextState() => EActorState.ActorStateDefault;

    public virtual void OnEnter(EActorState fromState) { }

    public virtual void OnExit(EActorState toState) { }

    public virtual void OnUpdate(float deltaTime) { }
}
