using DAraz.Pool;
using DAraz.Pool.Collections;
using Zproto;

namespace Orvex.ZGame;

// What the objects of a kind are made of.
partial class ZEntity
{
    BattleLogicStageMgr? battleLogicStageMgr_;

    public MoveModuleComp? MoveModuleComp => GetComponent<MoveModuleComp>();

    /// <summary>Shows how the entity stands and moves: on its feet, or in the saddle.</summary>
    public ZStateMoveComp? StateMoveComp
    {
        get
        {
            if (IsVehicle)
                return GetComponent<ZStateVehicleMoveComp>();
            var walker = GetComponent<ZStateMoveComp>();
            return walker is not { Enabled: true } && GetComponent<ZStateRideRiderMoveComp>() is { } rider
                && (rider.Enabled || this.GetAttrRideId() != 0 && this.GetRideType() == ERideType.RideTypeRider && IsInSaddle) ? rider : walker;
        }
    }

    /// <summary>Moves the entity as the player steers; null for those that nobody steers here.</summary>
    public CtrlMoveComp? MoveCtrl => IsVehicle ? GetComponent<CtrlVehicleMoveComp>() : IsInSaddle && GetComponent<CtrlRideRiderMoveComp>() is { } rider ? rider : GetComponent<CtrlMoveComp>();

    bool IsInSaddle => this.GetRideStage() is ERideStage.ERideUp or ERideStage.ERiding;

    public TempAttrComp? TempAttrComp => GetComponent<TempAttrComp>();

    public ClientBuffComp? ClientBuffComp => GetComponent<ClientBuffComp>();

    public BuffComp? BuffComp => IsPlayer ? GetComponent<PlayerBuffComp>() : GetComponent<BuffComp>();

    /// <summary>What steers a character: null unless it is the player's own or a vehicle.</summary>
    public CharCtrlCompBase? CtrlComp => IsPlayer ? GetComponent<PlayerCtrlComp>() : GetComponent<VehicleCtrlComp>();

    /// <summary>The logics of skills, buffs and bullets that run on the entity.</summary>
    public BattleLogicStageMgr BattleLogicMgr => battleLogicStageMgr_ ??= BattleLogicStageMgr.Rent(this);

    ZShow?[]? shows_;

    /// <summary>In the order in which they begin.</summary>
    internal ZShow?[] Shows => shows_ ??= [Skill, Buff, Bullet, Anim];

    public ZSkillShow? Skill { get; private protected set; }

    public ZBuffShow? Buff { get; private protected set; }

    public ZBulletShow? Bullet { get; private protected set; }

    public ZAnimShow? Anim { get; private protected set; }

    /// <summary>The places of components that are switched off.</summary>
    PlaceSet componentsOff_;

    internal void SwitchComponent(int place, bool isOn) => componentsOff_.Set(place, !isOn);

    protected void RegComponent<T>() where T : ZComponent, new() => EntityArchetype.RegComponent<T>();

    protected void RegAttrWatcher<T>() where T : ZEntityAttrWatcher, new() => watchers_.RegAttrWatcher<T>(Attrs).SetHost(this);

    void EndBattleLogic()
    {
        battleLogicStageMgr_?.OnDestroy(this);
        ZObjectPool<BattleLogicStageMgr>.Shared.Return(ref battleLogicStageMgr_);
    }

    /// <summary>Registers the components of the kind, for its first object only.</summary>
    protected virtual void OnRegComponents() { }

    /// <summary>The same for the components of the states that the kind knows.</summary>
    protected virtual void OnRegStateActionComp() { }

    protected abstract void OnRegAttrWatchers();

    protected void RegStatePlayerActionComp()
    {
        RegComponent<ZStateJumpComp>();
        RegComponent<ZStatePedalWallComp>();
        RegComponent<ZStateFlowComp>();
        RegComponent<ZStateGlideComp>();
        RegComponent<ZStateRushComp>();
        RegComponent<ZStateSelfPhotoComp>();
        RegComponent<ZStateTeleportFallComp>();
        RegComponent<ZStateSwimComp>();
        RegComponent<ZStateTunnelFlyComp>();
        RegComponent<ZStateLevitationComp>();
    }

    protected void RegStateOtherActionComp()
    {
        RegComponent<ZStateSkillComp>();
        RegComponent<ZStateStiffAirComp>();
        RegComponent<ZStateStiffFlowComp>();
        RegComponent<ZStateStiffGroundComp>();
        RegComponent<ZStateStiffDownComp>();
        RegComponent<ZStateStiffBeHitComp>();
        RegComponent<ZStateStiffThrowMoveComp>();
        RegComponent<ZStateStiffThrowEndComp>();
        RegComponent<ZStateSeqBaseAnimComp>();
    }
}
