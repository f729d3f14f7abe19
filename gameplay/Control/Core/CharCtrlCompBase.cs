/*
 * Gives an actor a capsule in the scene and keeps the two in step. OnStateRegistered builds the
 * capsule while the base class creates the states, and OnDestroy takes it down after they are
 * gone. Each update refreshes the water data before the states are checked, and LateUpdate copies
 * the capsule's position back to the entity. State changes and scene changes also decide here
 * whether auto run ends and whether the last move type is kept.
 */
using DAraz.Interface;
using Halvor;
using Halvor.Rendering;
using Halvor.Table;
using Orvex.Util;
using Orvex.Utility;
using Orvex.ZAnim;
using Tiderun;
using VeltEngine;
using ZPhysx.Velt;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Steers an actor that has a capsule of its own in the scene, through which it moves.</summary>
public abstract partial class CharCtrlCompBase : CtrlCompBase, ISceneLifecycle
{
    /// <summary>
    /// In the unit of ZTimeUtils.FrameTime, counted from the last check made while swimming.
    /// </summary>
    const double CHECK_WATER_TERRAIN_CD = 3;

    /// <summary>
    /// Starts at minus infinity, so an actor that has never swum passes the check at once.
    /// </summary>
    double lastSwimIgnoreWaterTerrainTime_ = double.NegativeInfinity;

    public static Global Global => ZGlobalMgr<Global>.Instance;

    /// <summary>Null before the component is made and after its end.</summary>
    public ZCharController? CharCtrl { get; private set; }

    /// <summary>What zones notice of the capsule, which itself is no collider.</summary>
    public CapsuleColliderProxy? ControllerColliderPxy { get; private set; }

    /// <summary>How high a step the capsule takes.</summary>
    public virtual float ControllerStepOffset => Global.MoveStepOffset;

    /// <summary>
    /// This and the other capsule settings are read once, when the capsule is built; a later change
    /// of the value does not reach it.
    /// </summary>
    public virtual float ControllerSlopeLimit => Global.MoveSlopeLimit;

    public virtual float ControllerSkinWidth => Global.MoveSkinWidth;

    /// <summary>What the object with the capsule is called.</summary>
    protected abstract string ControllerGoName { get; }

    /// <summary>Being moved by others.</summary>
    public static bool IsNotControlState(EActorState state) => state is EActorState.ActorStateDead or EActorState.ActorStateStiff
        or EActorState.ActorStateSwimStiff or EActorState.ActorStateTelePort or EActorState.ActorStateFallTelePort;

    /// <summary>
    /// A skill and a ride are not among these. IsStopAutoRunByState makes an exception for the
    /// skill, but not for the ride.
    /// </summary>
    public static bool IsMoveState(EActorState state) => state is EActorState.ActorStateDefault or EActorState.ActorStateJump or EActorState.ActorStateRush
        or EActorState.ActorStateClimb or EActorState.ActorStateSwim or EActorState.ActorStateFall or EActorState.ActorStateFlow or EActorState.ActorStateGlide
        or EActorState.ActorStatePedalWall or EActorState.ActorStateTunnelFly or EActorState.ActorStateLevitation or EActorState.ActorStateRideControl;

    /// <summary>
    /// For example, a jump and a skill let auto run go on, while a ride, a stiff state or death
    /// ends it.
    /// </summary>
    public static bool IsStopAutoRunByState(EActorState state) => IsNotControlState(state) || !IsMoveState(state) && state != EActorState.ActorStateSkill;

    /// <summary>Standing on something, and not just leaving it.</summary>
    public bool CheckOnGround() => Host.GetLocalAttrJumpVerVelocity() <= 0 && CharCtrl!.IsGrounded;

    /// <summary>Who swims, or has just done so, is in water whatever the map of the ground says.</summary>
    public bool IsCheckTerrainType()
    {
        // In a community dungeon the time is renewed at each call, so the answer there is always
        // false. Elsewhere, a last swim at 10 gives false until 13.
        if (CurrentState == EActorState.ActorStateSwim || StageMgr.Instance.CurrentStage is { Stage: EStageType.CommunityDungeon })
            lastSwimIgnoreWaterTerrainTime_ = ZTimeUtils.FrameTime;
        return ZTimeUtils.FrameTime - lastSwimIgnoreWaterTerrainTime_ >= CHECK_WATER_TERRAIN_CD;
    }

    /// <summary>Puts the capsule to where the entity is.</summary>
    public void RefreshControllerPosAndRot(bool resetUpDir)
    {
        // The second test catches a capsule that the engine has destroyed while the reference is
        // still set.
        if (CharCtrl is not { } body || !body)
            return;
        // Before its first attributes an entity looks nowhere, and the capsule would lie on its side.
        var turn = Host.GetLocalAttrVirtualRot();
        // A rotation of all zeros has the dot product 0 with itself, a real one has about 1.
        body.SetPositionAndRotation(Host.GetLocalAttrVirtualPos(), Quaternion.Dot(turn, turn) > 0 ? turn : Quaternion.Identity);
        if (resetUpDir)
            body.SetUpDirection(Vector3.Up);
    }

    public override void OnCreate()
    {
        // Builds the capsule by way of OnStateRegistered, so it is there before the first
        // collision can be reported.
        base.OnCreate();
        Host.RegEvent(EEventLocalType.OnCollide, onCollideEvent_);
    }

    public override void LateUpdate(float deltaTime)
    {
        // Others may have pushed the capsule.
        if (Utility.ZMathExtension.V3Equal(CharCtrl!.Position, Host.GetLocalAttrVirtualPos()))
            return;
        // The capsule wins: a position written only to the entity is overwritten here unless
        // RefreshControllerPosAndRot has moved the capsule as well.
        Host.SetLocalAttrVirtualPos(CharCtrl.Position);
        Host.MoveModuleComp!.SetSyncFlag(EMoveSyncFlag.EParamChanged, false);
    }

    public override void OnDestroy()
    {
        // The states are closed first, while the capsule they may use still exists.
        base.OnDestroy();
        Host.UnregEvent(EEventLocalType.OnCollide, onCollideEvent_);
        ZColliderMgr.Instance.UnInitControllerCollider(Host);
        // Destroys the whole object, and with it the collider and rigid body proxies. The fields
        // are cleared afterwards so that nobody keeps hold of them.
        if (CharCtrl is { } body && body)
            VeltObject.Destroy(body.Scenode);
        (CharCtrl, ControllerColliderPxy, UseSkillWaitFlag) = (null, null, false);
    }

    public virtual void OnLeaveScene() => StopAutoRun();
    public virtual void OnClientEnterScene(int sceneId) => StopAutoRun();
    public virtual void OnAfterEnterScene(int sceneId) { }
    public virtual void OnEndSwitchScene() { }

    /// <summary>What the server still had to say about the old scene's skills never comes.</summary>
    public virtual void OnEnterScene(int sceneId)
    {
        UseSkillWaitFlag = false;
        StopAutoRun();
    }

    protected override void OnStateRegistered()
    {
        // The model must be there by now, because it gives the capsule its radius and height.
        var model = Host.Model!;
        var holder = new Scenode(ControllerGoName) { Layer = ZLayerUtils.LAYER_CONTROLLER };
        // The capsule outlives scene changes, so nothing but OnDestroy removes it.
        VeltObject.DontDestroyOnLoad(holder);
        var body = CharCtrl = holder.AddComponent<ZCharController>()!;
        body.Radius = model.GetAttrGoRadius();
        body.Height = model.GetAttrLogicHeight();
        body.SlopeLimit = ControllerSlopeLimit;
        body.StepOffset = ControllerStepOffset;
        body.SkinWidth = ControllerSkinWidth;
        body.IsInWalkMode = true;
        RefreshControllerPosAndRot(false);
        holder.AddComponent<RigidBodyProxy>();
        // The centre lies at half the height above the object's origin: a body 1.8 high has it at
        // 0.9.
        var collider = ControllerColliderPxy = holder.AddComponent<CapsuleColliderProxy>();
        (collider.Height, collider.Radius, collider.Center) = (body.Height, body.Radius, new(0, body.Height * 0.5f, 0));
        ZColliderMgr.Instance.InitControllerCollider(Host);
    }

    protected override void OnUpdate(float deltaTime)
    {
        CharCtrl!.CheckForUpdate();
        // Comes before the ride data, which passes on the water values set here.
        UpdateWater(Host);
        // The vehicle is an entity of its own and needs its own water values while the actor rides
        // it.
        if (CurrentState == EActorState.ActorStateRide && ZEntityMgr.Instance.GetEntity(Host.GetAttrRideUuid()) is { } vehicle)
            UpdateWater(vehicle);
        // The first value is false during a jump or fall, when the jump's own speeds drive the
        // movement.
        if (Host.IsRiding && !Host.IsInVehicle)
            Host.SetRideMoveData(CurrentState is not (EActorState.ActorStateJump or EActorState.ActorStateFall), Host.GetLocalAttrJumpHorVector(),
                Host.GetLocalAttrJumpVerVelocity(), Host.GetAttr<bool>(EAttrLocalType.EIsInWater), Host.GetToWaterSurfaceDis());
        if (Host.IsPlayer)
            ZHizCull.Instance.SetPlayerPosition(CharCtrl!.Position);
    }

    /// <summary>
    /// Runs before the old state is left, so CurrentState is still fromState.
    /// </summary>
    protected override void OnPreSwitchState(EActorState fromState, EActorState toState)
    {
        // A vehicle that breaks down lets its rider run on.
        if (IsStopAutoRunByState(toState) && !(toState == EActorState.ActorStateDead && Host.IsVehicle))
            StopAutoRun();
    }

    protected override void OnStateChanged(EActorState fromState, EActorState toState)
    {
        if (Host.IsPlayer)
            GlobalBroker.GetPublisher<ConditionEvent>().Publish(new(EGlobalConditionType.GlobalConditionTypePlayerState, 0));
        // Without this, the next state would find the move type of a movement that has nothing to
        // do with it.
        if (!KeepsLastMoveType(fromState, toState))
            Host.SetLocalAttrLastMoveType(EMoveType.MoveIdle);
    }

    /// <summary>
    /// Running, jumping and landing keeps the type through both switches, and so does returning
    /// from a skill to the default state. Going from default to swimming resets it to idle, and so
    /// does coming back.
    /// </summary>
    static bool KeepsLastMoveType(EActorState fromState, EActorState toState) =>
        IsLeap(toState) || toState == EActorState.ActorStateDefault && (IsLeap(fromState) || fromState == EActorState.ActorStateSkill);

    static bool IsLeap(EActorState state) => state is EActorState.ActorStateJump or EActorState.ActorStateRush or EActorState.ActorStateFall;

    /// <summary>
    /// Ends the auto run of the player's entity, whichever actor this component belongs to.
    /// </summary>
    static void StopAutoRun() => ZEntityMgr.Instance.PlayerEnt?.SetAutoRun(false);

    /// <summary>
    /// A distance of 0 or less counts as in water: 0.5 above the surface gives false, 0.2 below it
    /// gives true. Where no water is found, the values are reset once, since the flag is false from
    /// then on.
    /// </summary>
    static void UpdateWater(ZEntity entity)
    {
        if (ZEntityHelper.TryGetWaterDepthAndDisToWater(entity, entity.GetLocalAttrVirtualPos(), out var depth, out var distance, out var normal))
        {
            entity.SetWaterInfo(depth, distance, normal);
            entity.SetAttr(EAttrLocalType.EIsInWater, distance <= 0);
        }
        else if (entity.GetAttr<bool>(EAttrLocalType.EIsInWater))
        {
            entity.ResetWaterInfo();
            entity.SetAttr(EAttrLocalType.EIsInWater, false);
        }
    }
}
