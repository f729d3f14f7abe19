using DAraz.Interface;
using Halvor;
using Halvor.Table;
using Orvex.Utility;

namespace Orvex.ZGame;

/// <summary>
/// Moves an entity in two places: its logical pose, which the server knows, and what is drawn, which follows it. Each has a
/// <see cref="ZGame.MoveContext"/> that says how.
/// </summary>
public sealed partial class MoveModuleComp : ZComponent, IUpdate
{
    const EMoveOption AllForces = EMoveOption.EAffectedByForces | EMoveOption.EAffectedByTeleportBelt | EMoveOption.EAffectedByTension;

    readonly MoveTrack move_;
    readonly MoveTrack moveGO_;
    bool isInCtrl_;
    MoveComp? moveComp_;

    public MoveModuleComp()
    {
        move_ = new(this);
        moveGO_ = new(this);
    }

    static Global Global => ZGlobalMgr<Global>.Instance;

    /// <summary>How the logical pose moves.</summary>
    public MoveContext? MoveContext => move_.Context;

    /// <summary>How the drawn body moves.</summary>
    public MoveContext? MoveGOContext => moveGO_.Context;

    public MoveComp MoveComp => moveComp_ ??= Host.GetComponent<MoveComp>()!;

    /// <summary>The models that take a drawn pose which names none.</summary>
    public EModelBelongFlags ModelSyncType { get; private set; }

    /// <summary>The entity lives, and can be told to move.</summary>
    internal bool IsBegun { get; private set; }

    /// <summary>What is drawn was told to move or turn.</summary>
    public bool IsGOAsked => moveGO_.IsAsked;

    /// <summary>This client decides where the entity goes.</summary>
    public bool IsInCtrl => isInCtrl_ || Host.IsPlayer;

    /// <summary>There is something to move, to end or to tell.</summary>
    public override bool Enabled => base.Enabled && IsBegun
        && (move_.IsBusy || GetSyncFlag() != EMoveSyncFlag.ENone || CheckExternalForce());

    /// <summary>Metres per second squared, below 0. The usual one until the server says otherwise.</summary>
    public float Gravity => Host.GetGravity() is < 0 and var own ? own : Global.Gravity;

    public void SetInCtrl(bool isInCtrl) => isInCtrl_ = isInCtrl;

    public void AddModelSyncType(EModelBelongFlags flags) => ModelSyncType |= flags;

    public void RemoveModelSyncType(EModelBelongFlags flags) => ModelSyncType &= ~flags;

    public override void OnCreate()
    {
        ModelSyncType = EModelBelongFlags.ESelf | EModelBelongFlags.EResonanceModel;
        IsBegun = true;
    }

    public void Update(float deltaTime)
    {
        if (Host.IsPlayer)
            StandReady();
        Refresh(move_);
        if (!IsInCtrl)
            return;
        var (position, rotation) = (Host.GetLocalAttrVirtualPos(), Host.GetLocalAttrVirtualRot());
        if (move_.Step(deltaTime))
            Host.FireEvent(EEventLocalType.MoveComplete);
        if (deltaTime > 0)
        {
            var speed = (Host.GetLocalAttrVirtualPos() - position) / deltaTime;
            Host.SetAttr(EAttrLocalType.EContextMoveRealSpeed, speed);
            Host.SetAttr(EAttrLocalType.EContextMoveAverageRealSpeed, move_.Average(speed));
            Host.SetAttr(EAttrLocalType.EContextRotateRealSpeed, Quaternion.Angle(rotation, Host.GetLocalAttrVirtualRot()) / deltaTime);
        }
        Sync();
    }

    /// <summary>Lets what is drawn follow, once the actor's state has said how.</summary>
    public void UpdateByState(float deltaTime)
    {
        Refresh(moveGO_);
        var (position, rotation) = (Host.GetAttrGoPosition(), Host.GetAttrGoRotation());
        if (moveGO_.StepGO(deltaTime))
            Host.FireEvent(EEventLocalType.MoveGOComplete);
        if (!(deltaTime > 0))
            return;
        var speed = (Host.GetAttrGoPosition() - position) / deltaTime;
        if (IsInCtrl)
            Host.SetAttr(EAttrLocalType.EContextMoveGOAverageRealSpeed, moveGO_.Average(speed));
        Host.SetAttr(EAttrLocalType.EContextMoveGORealSpeed, speed);
        Host.SetAttr(EAttrLocalType.EContextRotateGORealSpeed, Quaternion.Angle(rotation, Host.GetAttrGoRotation()) / deltaTime);
    }

    public void SimpleMove(Vector3 newPos, bool isStickGround, bool isCheckWater, float extDetectDis) => MoveComp.SimpleMove(newPos, isStickGround, isCheckWater, extDetectDis);

    public void SimpleRotate(Quaternion rot) => MoveComp.SimpleRot(rot);

    public void SimpleMoveGO(bool isStickGround) => MoveComp.SimpleMoveGo(isStickGround);

    public void SimpleMoveGO(Vector3 toPos, bool isStickGround) => MoveComp.SimpleMoveGo(toPos, isStickGround);

    public float RotateGO(float deltaTime, float angleSpeed) => MoveComp.RotGo(deltaTime, angleSpeed, 0);

    public void SimpleRotateGO(EMoveOption moveOption) => MoveComp.SimpleRotGo(moveOption);

    public void SimpleRotateGO(Quaternion toRot, EMoveOption moveOption) => MoveComp.SimpleRotGo(toRot, moveOption);

    /// <summary>Whether the logical pose is where it has to go.</summary>
    public bool CheckVPosInTarget() => IsAt(Host.GetLocalAttrVirtualPos(), Host.GetLocalAttrVirtualTargetPos());

    /// <summary>Whether what is drawn has caught up.</summary>
    public bool CheckGoPosInTarget() => IsAt(Host.GetAttrGoPosition(), Host.GetLocalAttrVirtualPos());

    public override void OnDestroy()
    {
        move_.End();
        moveGO_.End();
        isInCtrl_ = IsBegun = false;
        ModelSyncType = 0;
        moveComp_ = null;
        areForcesBad_ = false;
        EndSync();
    }

    /// <summary>The player can always be pushed, also while nobody asks for a move.</summary>
    void StandReady()
    {
        UpdateExternalForce();
        var ctx = MoveContext!;
        ctx.moveOption |= AllForces;
        if (ctx.moveMode == EMoveMode.ENone)
            ctx.SetSpeedMove(0, Host.GetLocalAttrVirtualRot() * Vector3.Forward, ctx.moveOption, ctx.isNeedPredictMove);
    }

    void Refresh(MoveTrack track)
    {
        if (track.IsMoveOver)
            Host.SetLocalAttrVirtualTargetPos(Host.GetLocalAttrVirtualPos());
        track.Refresh();
    }

    bool IsAt(in Vector3 position, in Vector3 target) =>
        ZMathExtension.V3Equal(position, target, !Host.IsStatic) && MathF.Abs(position.Y - target.Y) <= Global.MoveStepOffset;
}
