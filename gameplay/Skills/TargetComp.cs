using DAraz.Interface;
using DAraz.Timer;
using Halvor;
using Halvor.Table;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Chooses the enemy that the player means, or a part of its body.</summary>
public sealed partial class TargetComp : ZComponent, IUpdate, ISceneLifecycle
{
    /// <summary>Seconds from choice to choice while the player stands idle.</summary>
    const float ST_DELTA_ = 0.3f;

    const int Milliseconds = 1000;

    /// <summary>Whom the player has locked since the first of them: he steps through the others.</summary>
    readonly List<(long Uuid, int PartId)> lockCullingList_ = [];
    ProfessionParams weaponParams_;
    float curStDelta_;

    /// <summary>0 for the profession's own.</summary>
    float overrideCancelRange_;

    /// <summary>Until then a part stays chosen that cannot be seen.</summary>
    ulong partCET_;

    /// <summary>Until then the target counts for more.</summary>
    ulong additionalWeightEndTime_;

    static Global Global => ZGlobalMgr<Global>.Instance;

    static ulong Now => ZTimer.GloabalTimer.Now;

    ZEntity? Target => ZEntityMgr.Instance.GetEntity(Host.GetAttrTargetId());

    public override void OnCreate() => (overrideCancelRange_, curStDelta_) = (0, 0);

    public override void OnDestroy()
    {
        lockCullingList_.Clear();
        candidates_.Clear();
    }

    public void Update(float deltaTime)
    {
        if (checkNeedTickSelectTarget() && (curStDelta_ -= deltaTime) <= 0)
        {
            curStDelta_ = ST_DELTA_;
            innerSelectTarget(null, 0, false);
        }
        if (Host.GetAttrIsLock())
            checkCancelLock();
        else if (Host.GetAttrTargetId() != 0 && !Host.GetAttrTargetIsNotTick())
            checkCancelTarget();
    }

    public void OnLeaveScene() { }

    public void OnClientEnterScene(int sceneId) { }

    public void OnEnterScene(int sceneId) => lockCullingList_.Clear();

    public void OnAfterEnterScene(int sceneId) { }

    public void OnEndSwitchScene() { }

    /// <summary>Takes over how far and by what the profession chooses.</summary>
    public void OnPrfessionChange(int professionId, int talentID)
    {
        if (ProfessionConfigMgr.Instance.TryGetWeaponParamsById(professionId, talentID, out var tuning))
            weaponParams_ = tuning;
    }

    /// <param name="range">at which a target is let go while a skill runs; 0 for the usual one</param>
    public void SetOverrideCancelSelectRange(float range) => overrideCancelRange_ = range;

    /// <summary>Locks the target, or the next one; after the last of them none.</summary>
    public bool LockTargetOrCancel()
    {
        var isNobodyLeft = (Host.GetAttrIsLock() || Host.GetAttrTargetId() == 0) && !innerSelectTarget(null, 0, false);
        if (isNobodyLeft)
            CancelLock();
        else if (Host.GetAttrTargetId() > 0 && Target != null)
        {
            lockCullingList_.Add((Host.GetAttrTargetId(), Host.GetAttrTargetPartId()));
            Host.SetAttrIsLock(true);
        }
        return Host.GetAttrIsLock();
    }

    public void CancelLock()
    {
        Host.SetAttrIsLock(false);
        lockCullingList_.Clear();
    }

    public void CancelTarget()
    {
        if (Host.GetAttrTargetId() == 0)
            return;
        partCET_ = additionalWeightEndTime_ = 0;
        SetTarget(0, 0, default);
        ZWorld.Instance.FireWorldEvent(EEventLocalType.SelectTarget, 0, false);
    }

    bool checkNeedTickSelectTarget() => StageMgr.Instance.CurrentStage is { Stage: var stage } && (stage != EStageType.City || ZWorld.Instance.VisualLayer != 0)
        && Host.StateMachine.CurrentState == EActorState.ActorStateDefault && !Host.GetAttrIsLock() && !Host.GetAttrTargetIsNotTick();

    /// <summary>The target stays, but may be let go from now on.</summary>
    void checkCancelLock()
    {
        if (Target is not { } target || !IsMeant(target) || GapTo(target, out _) > weaponParams_.LockCancelRange)
            CancelLock();
    }

    void checkCancelTarget()
    {
        if (Target is not { } target || target.GetCampWithPlayer() != ECampRelation.Hostile || target.GetAttr<int>(EAttrType.AttrCantHit) != 0
            || target.GetAttrState() == (int)EActorState.ActorStateDead)
        {
            CancelTarget();
            return;
        }
        var gap = GapTo(target, out var place);
        if (Host.GetAttrTargetPartId() != 0)
            if (!ZPhysics.CheckCollideRayCast(Host.GetLocalAttrVirtualPos(), place, ZPhysics.GroundLayerMask, out _))
                partCET_ = Now + (ulong)Global.PartCheckTime;
            else if (Now > partCET_)
            {
                CancelTarget();
                return;
            }
        if (gap > (overrideCancelRange_ > 0 ? overrideCancelRange_ : weaponParams_.STCancelRange)
            || weaponParams_.STCancelNoCameraViewRange is > 0 and var unseen && gap > unseen && !CameraManager.Instance.CheckPointInCameraView(target.GetLocalAttrVirtualPos()))
            CancelTarget();
        else if (Host.StateMachine.CurrentState == EActorState.ActorStateSkill)
        {
            additionalWeightEndTime_ = Now + (ulong)(weaponParams_.CurTargetAdditionalWeightTime * Milliseconds);
            partCET_ = Now + (ulong)Global.PartCheckTime;
        }
    }

    /// <summary>Between the player and the edge of the target.</summary>
    float GapTo(ZEntity target, out Vector3 place)
    {
        // The body stands for a part that has no shape.
        place = Host.GetAttrTargetPartId() is not 0 and var part && ZColliderMgr.Instance.TryGetPartCollider(target, part, out var collider)
            ? collider.Bounds.Center : target.GetLocalAttrVirtualPos();
        return MathF.Max(Vector3.Distance(Host.GetLocalAttrVirtualPos(), place) - (target.Model?.GetGoRadiusWithScale() ?? 0), 0);
    }

    static bool IsMeant(ZEntity target) => target.IsSameSceneDimension && target.EntityState != EEntityState.EDestroying
        && target.StateMachine.CurrentState != EActorState.ActorStateDead && target.GetAttr<int>(EAttrType.AttrCantHit) == 0
        && target.GetCampWithPlayer() == ECampRelation.Hostile;

    void SetTarget(long uuid, int partId, Vector3 partPos)
    {
        Host.SetAttrTargetId(uuid);
        Host.SetAttrTargetPartId(partId);
        Host.SetAttrTargetPartPos(partPos);
    }
}
