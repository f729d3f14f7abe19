using DAraz;
using DAraz.Pool;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Shows what state an actor is in: lets the state that ends leave, and the one that begins enter.</summary>
public sealed class ZStateMachine : IObjPooled
{
    const int PoolSize = 256;

    /// <summary>No state waits to be restored.</summary>
    const int NothingBaked = -1;

    static readonly ZObjectPool<ZStateMachine> pool_ = new(static () => new ZStateMachine(), PoolSize, PoolSize);
    static readonly HashSet<EActorState> unknown_ = [];

    readonly ZState[] states_ = new ZState[(int)EActorState.ActorStateAll];

    /// <summary>No state has been shown yet in this life, so there is none to leave.</summary>
    bool isNew_ = true;

    ZStateMachine()
    {
        Add(new ZStateDefault(EActorState.ActorStateDefault));
        Add<ZStateSkillComp>(EActorState.ActorStateSinging);
        Add<ZStateSkillComp>(EActorState.ActorStateSkill);
        Add(new ZStateJump(EActorState.ActorStateJump));
        Add<ZStateRushComp>(EActorState.ActorStateRush);
        Add<ZStateSwimComp>(EActorState.ActorStateSwim);
        Add(new ZStateAction());
        Add(new ZStateDead());
        Add(new ZStateStiff());
        Add(new ZStateSwimStiff());
        Add<ZStateBornComp>(EActorState.ActorStateBorn);
        Add(new ZStateTeleport());
        Add(new ZStateJump(EActorState.ActorStateFall));
        Add<ZStateFlowComp>(EActorState.ActorStateFlow);
        Add<ZStateGlideComp>(EActorState.ActorStateGlide);
        Add<ZStatePedalWallComp>(EActorState.ActorStatePedalWall);
        Add<ZStateTeleportFallComp>(EActorState.ActorStateFallTelePort);
        Add(new ZStateSelfPhoto());
        Add(new ZStateReset());
        Add(new ZStateHomelandEdit());
        Add(new ZStateBreaking());
        Add(ZStateWeakness.Weak());
        Add(ZStateWeakness.Fractured());
        Add(new ZStateAbnormal());
        Add(new ZStateResurrection());
        Add(new ZStateInteraction());
        Add(new ZStateFishing());
        Add<ZStateLevitationComp>(EActorState.ActorStateLevitation);
        Add<ZStateTunnelFlyComp>(EActorState.ActorStateTunnelFly);
        Add<ZStateRideVehicleMoveComp>(EActorState.ActorStateRide);
        Add<ZStateRideVehicleMoveComp>(EActorState.ActorStateRideControl);
        // In the others actors are shown as they stand and walk, until they get presentations of their own.
        for (var state = EActorState.ActorStateDefault; state < EActorState.ActorStateAll; state++)
            if (states_[(int)state] == null)
                Add(new ZStateDefault(state));
    }

    public ZEntity Host { get; private set; } = null!;

    public EActorState CurrentState { get; private set; } = EActorState.ActorStateBorn;

    public ZState Current => states_[(int)CurrentState];

    public static ZStateMachine Rent() => pool_.Rent();

    public static void Return(ref ZStateMachine? value) => pool_.Return(ref value);

    public void Recycle() => pool_.Recycle(this);

    public void Init(ZEntity host) => Host = host;

    /// <summary>Lets what is drawn follow the entity, as the current state has asked.</summary>
    public void Update(float deltaTime)
    {
        if (Host.MoveModuleComp is { } mover && (mover.IsGOAsked || mover.CheckExternalForce()))
            mover.UpdateByState(deltaTime);
        if (Host.LeadsQueue() && Host.GetRideId() != 0 && ZEntityMgr.Instance.IsEntityActive(Host.Uuid))
            ZMagneticQueueMgr.Instance.UpdateQueuePos(Host.Uuid);
    }

    /// <summary>Also leaves and enters a state that is current already.</summary>
    public void EnterState(EActorState targetState)
    {
        var from = CurrentState;
        targetState = Known(targetState);
        Current.OnExit(targetState);
        SetCurrent(targetState);
        Current.OnEnter(from);
    }

    /// <summary>Changes the state and lets none leave or enter. Attributes follow, and are written nowhere else.</summary>
    public void SetCurrent(EActorState targetState)
    {
        var from = CurrentState;
        (CurrentState, isNew_) = (Known(targetState), false);
        if (Host.IsVehicle && Host.IsPlayerRideVehicle)
            onStateChanged(from, CurrentState);
        Current.ForgetAnimation();
        Host.SetLocalAttrState((int)CurrentState);
    }

    /// <summary>Shows the state anew, for another body.</summary>
    public void OnShapeShift()
    {
        isNew_ = false;
        Current.OnExit(CurrentState);
        Current.ForgetAnimation();
        Current.OnEnter(CurrentState);
    }

    /// <summary>Who gets off is drawn where he stands again.</summary>
    public void OnRideStateChanged(ERideStage stage)
    {
        if (Host.EntType != EEntityType.EntChar)
            return;
        (Current as IRideLifecycle)?.Tell(stage);
        if (stage != ERideStage.ERideDown || Host.MoveModuleComp is not { } mover)
            return;
        mover.MoveComp.SimpleMoveGo(false);
        mover.MoveComp.SimpleRotGo(0);
    }

    /// <summary>Remembers the state for <see cref="ReStoreState"/>. Who is talked to by several restores what was before the first.</summary>
    public void BakeState()
    {
        if (Host.GetAttr<int>(EAttrLocalType.EAttrBakeState) == NothingBaked)
            Host.SetAttr(EAttrLocalType.EAttrBakeState, (int)CurrentState);
    }

    public void ReStoreState()
    {
        var baked = Host.GetAttr<int>(EAttrLocalType.EAttrBakeState);
        Host.SetAttr(EAttrLocalType.EAttrBakeState, NothingBaked);
        if (baked == NothingBaked)
            return;
        if (Host.CtrlCompBase is { } control)
            control.ForceSwitchState((EActorState)baked);
        else
            EnterState((EActorState)baked);
    }

    public void OnPreDestroy()
    {
        if (!isNew_)
            Current.OnExit(EActorState.ActorStateDefault);
    }

    public void OnRent() { }

    public void OnRecycle()
    {
        (CurrentState, isNew_) = (EActorState.ActorStateDefault, true);
        Host = null!;
    }

    /// <summary>What carries the player decides what he may do.</summary>
    static void onStateChanged(EActorState fromState, EActorState toState)
    {
        if (fromState.OnMount() is { } ended)
            ZStatusSwitchMgr.Instance.SetStateActive(ended, false);
        if (toState.OnMount() is { } begun)
            ZStatusSwitchMgr.Instance.SetStateActive(begun, true);
    }

    void Add(ZState state)
    {
        state.Init(this);
        states_[(int)state.State] = state;
    }

    void Add<T>(EActorState state) where T : ZStateComponent => Add(new ZStateOf<T>(state));

    /// <summary>The server may name states that this client does not show.</summary>
    EActorState Known(EActorState state)
    {
        if ((uint)state < (uint)states_.Length)
            return state;
        if (unknown_.Add(state))
            ZDebug.LogError("[ZStateMachine] no presentation of state {0}, ent:{1}", state, Host.Uuid);
        return EActorState.ActorStateDefault;
    }
}
