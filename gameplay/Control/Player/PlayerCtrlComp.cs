/*
 * Binds the player's states to their controllers and keeps the status switch manager in step with
 * the current state. OnCreate hooks up input and status handlers, OnDestroy takes them back, and
 * in between OnUpdate drives cached input, combo count, stamina and rescue. On a change of state,
 * OnPreSwitchState first switches to the status that the new controller names; OnStateChanged then
 * clears attributes that must not outlast the old state and moves the active mark from the old
 * status to the new one.
 */
using Zproto;

namespace Orvex.ZGame;

/// <summary>Turns what the player wants into states of the character, and into work for those.</summary>
public sealed partial class PlayerCtrlComp : CharCtrlCompBase
{
    readonly Rescue rescue;

    public PlayerCtrlComp() => rescue = new(this);

    /// <summary>
    /// Null until OnCreate has fetched it and again after OnDestroy, although its type says
    /// otherwise.
    /// </summary>
    public ParkourLockComp LockComp { get; private set; } = null!;

    /// <summary>The player's stamina.</summary>
    public ZEnergyMgr EnergyMgr { get; } = new();

    /// <summary>A key that was pressed too early.</summary>
    public ZInputCacheMgr InputCacheMgr { get; } = new();

    public ZComboCountMgr ComboCountMgr { get; } = new();

    protected override string ControllerGoName => "PlayerVirtualGo";

    protected override bool IsAutoCheckStateEnter => true;

    public override void OnCreate()
    {
        base.OnCreate();
        ListenToInput();
        // The lookup and the cast throw unless the action controller is already in StateCtrlDict,
        // so this must come after the states are registered.
        ZStatusSwitchMgr.Instance.RegPreSwitchHandler(EStatusSwitch.ActorStateAction, ((PlayerCtrlAction)StateCtrlDict[EActorState.ActorStateAction]).SwitchStateHandler);
        ListenToStatuses(true);
        LockComp = Host.GetComponent<ParkourLockComp>()!;
        Host.SetAttrBattleFrameSpeed(1);
        ComboCountMgr.Init();
        EnergyMgr.Init();
    }

    public override void OnDestroy()
    {
        IgnoreInput();
        ZStatusSwitchMgr.Instance.UnRegPreSwitchHandler(EStatusSwitch.ActorStateAction);
        ListenToStatuses(false);
        // Clears the mark that the last OnStateChanged set. The manager is reached through a
        // static instance and would otherwise go on holding the status active after this component
        // is gone.
        ZStatusSwitchMgr.Instance.SetStateActive(StatusOf(CurrentState), false);
        InputCacheMgr.UnInit();
        ComboCountMgr.Uninit();
        EnergyMgr.UnInit();
        base.OnDestroy();
        LockComp = null!;
    }

    protected override void RegStateCtrl()
    {
        // One controller is made here for each state, so what a controller keeps in fields has to
        // be reset when its state is entered or left, as PlayerCtrlSkill does with forceEndSkill_.
        Register(EActorState.ActorStateDefault, new PlayerCtrlDefault());
        Register(EActorState.ActorStateSkill, new PlayerCtrlSkill());
        Register(EActorState.ActorStateJump, new PlayerCtrlJump());
        Register(EActorState.ActorStateRush, new PlayerCtrlRush());
        Register(EActorState.ActorStateSwim, new PlayerCtrlSwim());
        Register(EActorState.ActorStateFishing, new PlayerCtrlFishing());
        Register(EActorState.ActorStateAction, new PlayerCtrlAction());
        Register(EActorState.ActorStateDead, new PlayerCtrlDead());
        Register(EActorState.ActorStateStiff, new PlayerCtrlStiff());
        Register(EActorState.ActorStateSwimStiff, new PlayerCtrlSwimStiff());
        Register(EActorState.ActorStateBorn, new PlayerCtrlBorn());
        Register(EActorState.ActorStateTelePort, new PlayerCtrlTeleport());
        Register(EActorState.ActorStateFall, new PlayerCtrlFall());
        Register(EActorState.ActorStateFlow, new PlayerCtrlFlow());
        Register(EActorState.ActorStateGlide, new PlayerCtrlGlide());
        Register(EActorState.ActorStatePedalWall, new PlayerCtrlPedalWall());
        Register(EActorState.ActorStateFallTelePort, new PlayerCtrlFallTeleport());
        Register(EActorState.ActorStateSelfPhoto, new PlayerCtrlSelfPhoto());
        Register(EActorState.ActorStateResurrection, new PlayerCtrlResurrection());
        Register(EActorState.ActorStateInteraction, new PlayerCtrlInteraction());
        Register(EActorState.ActorStateTunnelFly, new PlayerCtrlTunnelFly());
        Register(EActorState.ActorStateLevitation, new PlayerCtrlLevitation());
        Register(EActorState.ActorStateHomelandEdit, new PlayerCtrlHomelandEdit());
        Register(EActorState.ActorStateRide, new PlayerCtrlRide());
        Register(EActorState.ActorStateRideControl, new PlayerCtrlRideControl());
    }

    protected override void OnUpdate(float deltaTime)
    {
        base.OnUpdate(deltaTime);
        InputCacheMgr.Update(deltaTime);
        ComboCountMgr.Update(deltaTime);
        EnergyMgr.Update(deltaTime);
        LeaveWater();
        // Comes last, so that it judges the state and place as the base update and LeaveWater have
        // left them.
        rescue.Update(deltaTime);
    }

    protected override void OnPreSwitchState(EActorState fromState, EActorState toState)
    {
        // An unregistered state gives null and fails the pattern, as does a controller that is no
        // PlayerCtrlBase or whose status is ECount or above; then no status is switched.
        if (StateCtrlDict.GetValueOrDefault(toState) is PlayerCtrlBase { SwitchCheckStatus: < EStatusSwitch.ECount and var status })
            ZStatusSwitchMgr.Instance.SwitchToState(status);
        base.OnPreSwitchState(fromState, toState);
    }

    protected override void OnStateChanged(EActorState fromState, EActorState toState)
    {
        base.OnStateChanged(fromState, toState);
        // A skill stops the dash unless its table row sets NotInterruptDashing; a skill without a
        // row stops it too.
        if (CurrentCtrlBase is PlayerCtrlSkill skill && skill.CheckStopDashing())
            Host.SetLocalAttrDash(false, 0);
        if (!IsAutoAllowState())
            Host.SetAttr(EAttrLocalType.EAutoBattleSwitch, false);
        // Going from glide to flow keeps auto flow, going from glide to fall drops it. The jump
        // step is left alone in a fall and goes back to 0 only in the default state, and not even
        // there after an EShimmy jump.
        if (toState is not (EActorState.ActorStateFlow or EActorState.ActorStateGlide))
        {
            Host.SetIsAutoFlow(false);
            if (toState == EActorState.ActorStateDefault && Host.GetLocalAttrJumpType() != EJumpType.EShimmy)
                Host.SetLocalAttrJumpStep(0);
        }
        if (toState is EActorState.ActorStateSkill or EActorState.ActorStateSwim or EActorState.ActorStateStiff or EActorState.ActorStateTunnelFly)
            ZPathFindingMgr.Stop();
        // The old status is cleared before the new one is set. When both are the same, as when one
        // skill follows another, the reverse order would leave the running state marked inactive.
        ZStatusSwitchMgr.Instance.SetStateActive(StatusOf(fromState), false);
        ZStatusSwitchMgr.Instance.SetStateActive(StatusOf(toState), true);
    }

    /// <summary>Riders walk, jump and fall as something else.</summary>
    EStatusSwitch StatusOf(EActorState state) => Host.GetRideStage() is not (ERideStage.ERideUp or ERideStage.ERiding) || Host.IsInVehicle ? (EStatusSwitch)state
        : state.OnMount() ?? (EStatusSwitch)state;
}
