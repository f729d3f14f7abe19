using DAraz.Interface;
using Zproto;

namespace Orvex.ZGame;

/// <summary>
/// Steers an actor from state to state, and what is seen of it along with that. The current state itself is kept by the actor's
/// <see cref="ZStateMachine"/>.
/// </summary>
public abstract partial class CtrlCompBase : ZComponent, IUpdate, ILateUpdate, IPreDestroy
{
    readonly OrderedDictionary<EActorState, StateCtrlBase> stateCtrlDict_ = [];

    /// <summary>In the order in which they may begin by themselves.</summary>
    public IReadOnlyDictionary<EActorState, StateCtrlBase> StateCtrlDict => stateCtrlDict_;

    public StateCtrlBase? CurrentCtrlBase => stateCtrlDict_.GetValueOrDefault(CurrentState);

    protected EActorState CurrentState => Host.StateMachine.CurrentState;

    /// <summary>States may begin by themselves.</summary>
    protected virtual bool IsAutoCheckStateEnter => false;

    public override void OnCreate()
    {
        RegStateCtrl();
        OnStateRegistered();
        foreach (var (_, ctrl) in stateCtrlDict_)
            ctrl.Init(Host);
    }

    public void Update(float deltaTime)
    {
        OnUpdate(deltaTime);
        if (CanEnterByItself() && FindEntering(deltaTime) is { } entering)
            ForceSwitchState(entering);
        if (CurrentCtrlBase is { } leaving && leaving.CheckExit(deltaTime))
            ForceSwitchState(leaving.GetNextState());
        CurrentCtrlBase?.OnUpdate(deltaTime);
    }

    public virtual void LateUpdate(float deltaTime) { }

    /// <summary>Leaves the state while all that it uses is there.</summary>
    public void PreDestroy() => CurrentCtrlBase?.OnExit(EActorState.ActorStateDefault);

    public override void OnDestroy()
    {
        foreach (var (_, ctrl) in stateCtrlDict_)
            ctrl.UnInit();
        stateCtrlDict_.Clear();
        nextState_ = null;
    }

    protected void Register(EActorState state, StateCtrlBase ctrl) => stateCtrlDict_.Add(state, ctrl);

    /// <summary>Registers the states, those first that come before others.</summary>
    protected abstract void RegStateCtrl();

    protected virtual void OnStateRegistered() { }

    protected virtual void OnUpdate(float deltaTime) { }

    bool CanEnterByItself() => IsAutoCheckStateEnter && ZWorld.Instance.GodMode != EGodMode.EGodFly
        && !Host.GetAttr<bool>(EAttrModelType.EInCutScene) && (!Host.IsRiding || Host.IsRidingControl);

    EActorState? FindEntering(float deltaTime)
    {
        var current = CurrentState;
        foreach (var (state, ctrl) in stateCtrlDict_)
            if (state != current && ctrl.IsAutoEnterState && ctrl.CheckEnter(deltaTime))
                return state;
        return null;
    }
}
