/*
 * Turns input events into state changes and movement of a vehicle. The handlers are registered
 * from OnCreate to OnDestroy, while VehicleComp sets Enabled as the reins change hands, so each
 * handler checks for itself whether it may act. Move, jump and skill input lead to a change of
 * state, dash goes to the move component, and auto-move swaps two components within the default
 * state.
 */
using DAraz;
using Halvor;
using Zproto;

namespace Orvex.ZGame;

/// <summary>
/// Steers a vehicle while the player has the reins. It hears the same keys as the player's own character, who sits still meanwhile.
/// </summary>
public sealed class VehicleCtrlComp : CharCtrlCompBase
{
    /// <summary>
    /// Kept in fields so that OnDestroy can unregister the same instances that OnCreate registered.
    /// </summary>
    readonly ZEventHandler<Vector2> onInputMoveEvent_;
    readonly ZEventHandler<bool> onInputJumpEvent_, onInputDashEvent_;
    readonly ZEventHandler<int, SkillControlData?, bool, bool> onInputSkillEvent_;
    readonly ZEventHandler<bool, EAutoMoveType, Vector3, Vector3> onInputAutoMoveEvent_;

    public VehicleCtrlComp()
    {
        (onInputMoveEvent_, onInputJumpEvent_, onInputDashEvent_) = (new(_ => onInputMove()), new(onInputJump), new(onInputDash));
        (onInputSkillEvent_, onInputAutoMoveEvent_) = (new(onInputSkill), new(onInputAutoMoveEvent));
    }

    /// <summary>
    /// Null when the id has no row; the step height then comes from the base class and the jump id
    /// is 0.
    /// </summary>
    public VehicleBaseTableBase? VehicleTableRow =>
        VehicleBaseTableBase.Rows.TryGetValue(Host.GetAttr<int>(EAttrType.AttrId), out var row, false) ? row : null;

    public VehicleCtrlBase? CurrentCtrl => CurrentCtrlBase as VehicleCtrlBase;

    public override float ControllerStepOffset => VehicleTableRow?.MaxStepHeight ?? base.ControllerStepOffset;

    /// <summary>The one who steers sits firmly.</summary>
    public bool IsRiding => ZEntityMgr.Instance.GetEntity(Host.GetVehicleController())?.GetRideStage() == ERideStage.ERiding;

    protected override string ControllerGoName => "VehicleVirtualGo";

    protected override bool IsAutoCheckStateEnter => true;

    /// <summary>
    /// Enabled alone is not enough, since the driver may still be getting on and the keys have to
    /// wait until he sits.
    /// </summary>
    bool IsSteered => Enabled && IsRiding;

    public override void OnCreate()
    {
        base.OnCreate();
        var world = ZWorld.Instance;
        world.RegWorldEvent(EEventLocalType.InputMove, onInputMoveEvent_);
        world.RegWorldEvent(EEventLocalType.InputJump, onInputJumpEvent_);
        world.RegWorldEvent(EEventLocalType.InputDash, onInputDashEvent_);
        world.RegWorldEvent(EEventLocalType.InputSkill, onInputSkillEvent_);
        world.RegWorldEvent(EEventLocalType.InputAutoMove, onInputAutoMoveEvent_);
        Host.SetAttrBattleFrameSpeed(1);
        Host.SetRideJumpId(VehicleTableRow?.JumpId ?? 0);
    }

    public override void OnDestroy()
    {
        var world = ZWorld.Instance;
        world.UnregWorldEvent(EEventLocalType.InputMove, onInputMoveEvent_);
        world.UnregWorldEvent(EEventLocalType.InputJump, onInputJumpEvent_);
        world.UnregWorldEvent(EEventLocalType.InputDash, onInputDashEvent_);
        world.UnregWorldEvent(EEventLocalType.InputSkill, onInputSkillEvent_);
        world.UnregWorldEvent(EEventLocalType.InputAutoMove, onInputAutoMoveEvent_);
        base.OnDestroy();
    }

    protected override void RegStateCtrl()
    {
        Register(EActorState.ActorStateDefault, new VehicleCtrlDefault());
        Register(EActorState.ActorStateJump, new VehicleCtrlJump());
        Register(EActorState.ActorStateFall, new VehicleCtrlFall());
        Register(EActorState.ActorStateSkill, new VehicleCtrlSkill());
        Register(EActorState.ActorStateDead, new VehicleCtrlDead());
        Register(EActorState.ActorStateBorn, new VehicleCtrlBorn());
    }

    void onInputMove()
    {
        if (!IsSteered)
            return;
        Host.FireEvent(EEventLocalType.AIEnabled, false);
        // VehicleCtrlDefault lets in a born vehicle or a skill in its after stage, so a move key
        // does not cut off a jump.
        TrySwitchState(EActorState.ActorStateDefault);
    }

    void onInputJump(bool trigger)
    {
        // Asked beforehand so that the attribute below is written just for a jump that is allowed.
        if (!IsSteered || !trigger || CanEnterState(EActorState.ActorStateJump) != ECheckEnterResult.ESuccess)
            return;
        Host.SetAttr(EAttrLocalType.EEnterJumpMoveType, (int)Host.GetLocalAttrVirtualMoveType());
        ForceSwitchState(EActorState.ActorStateJump);
    }

    void onInputDash(bool trigger)
    {
        if (IsSteered && trigger)
            Host.MoveCtrl!.HoldDashing();
    }

    void onInputSkill(int skillSlotId, SkillControlData? data, bool isActive, bool isIndicator)
    {
        if (data == null)
            ZDebug.LogError("技能释放失败");
        else if (data.IsVehicleSkill && IsSteered)
            UseSkill(skillSlotId, data, isActive, false, false, false, false);
    }

    /// <summary>Only the player's own vehicle is led.</summary>
    void onInputAutoMoveEvent(bool isEnter, EAutoMoveType type, Vector3 pos, Vector3 dir)
    {
        // Both components belong to the default state, which starts MoveCtrl on entry and stops
        // whichever runs on exit; in another state the order is dropped.
        if (!Enabled || CurrentState != EActorState.ActorStateDefault)
            return;
        var auto = Host.GetComponent<CtrlAutoMoveComp>()!;
        // Its end takes back the order that it had.
        if (auto.IsInitialized)
            auto.UnInit(EActorState.ActorStateDefault);
        // Set between the end of the old order and the new Init, so that the end cannot wipe the
        // new values and Init finds them in place.
        Host.SetAttr(EAttrLocalType.EAutoMoveType, isEnter ? (int)type : (int)EAutoMoveType.ENone);
        Host.SetAttr(EAttrLocalType.EAutoMoveTargetPos, isEnter ? pos : Vector3.Zero);
        Host.SetAttr(EAttrLocalType.EAutoMoveTargetDir, isEnter ? dir : Vector3.Zero);
        // With isEnter true, auto-move starts and then MoveCtrl stops. With false, auto-move has
        // already ended above, so this call does nothing and the next one starts MoveCtrl again.
        Use(auto, isEnter);
        Use(Host.MoveCtrl!, !isEnter);

        static void Use(ZCtrlComponent comp, bool isUsed)
        {
            // Init and UnInit have to come in pairs, so a component that is already as wanted is
            // left alone.
            if (comp.IsInitialized == isUsed)
                return;
            if (isUsed)
                comp.Init(EActorState.ActorStateDefault);
            else
                comp.UnInit(EActorState.ActorStateDefault);
        }
    }
}
