/*
 * Brings the host to a wanted distance from a target, working out the way anew each tick because
 * the target may move. OnUpdate first checks time and state, then calls CalculateRotAndPos, which
 * fills MoveV3 and TargetPos for the step that follows. A player is moved by the automatic run of
 * his own components, started and stopped by world events; anybody else goes by the steps of the
 * base class. OnEnd has to end the run in the same of these two ways.
 */
using DAraz;
using Orvex.ZAnim;
using Orvex.ZGame;
using VeltEngine.Behaviors;
using Zproto;

namespace Orvex.ZAi;

/// <summary>Runs until the host is so far from somebody. The player runs as he does by himself, and leaves a skill for it if he may.</summary>
public sealed class ClientRunToTarget : ClientBaseWalk
{
    const float Near = 0.5f, HalfTurn = 180;

    public SharedVariable<long> TargetUuid = new();
    public SharedVariable<float> Distance = new();

    /// <summary>Of the target's body; 0 for the whole.</summary>
    public SharedVariable<int> PartId = new();

    public SharedVariable<bool> UseRadius = new();

    /// <summary>Seconds until it gives up.</summary>
    public float MaxSpendTime = 5;

    /// <summary>What is left of the way, on the ground.</summary>
    Vector3 MoveV3;

    /// <summary>
    /// Where the run should stop, at the host's own height; set together with MoveV3.
    /// </summary>
    Vector3 TargetPos;
    float ElapsedTime;
    /// <summary>
    /// The host's rotation as it was before the latest step; Rest measures the last turn against
    /// it.
    /// </summary>
    Quaternion oldGoRotation_ = Quaternion.Identity;

    public override void OnStart()
    {
        // The way is worked out again before it is used, but this call already takes control of
        // the mover, even if OnUpdate then has to wait for the state.
        if (Entity is { } host && ZEntityMgr.Instance.TryGetEntity(TargetUuid.Value, out var target))
            CalculateRotAndPos(host, target);
    }

    public override TreeStatus OnUpdate()
    {
        // Ticks spent waiting for the state count too, so a host that stays in another state fails
        // in the end.
        ElapsedTime += blackboard_.DeltaTime;
        if (ElapsedTime > MaxSpendTime || Entity is not { } host)
            return TreeStatus.Failure;
        var state = host.StateMachine.CurrentState;
        // Running is allowed in the default state, or to a player in a skill that he may leave
        // now; everybody else waits.
        if (state != EActorState.ActorStateDefault
            && !(state == EActorState.ActorStateSkill && host.IsPlayer && host.CtrlComp?.CanEnterState(EActorState.ActorStateDefault) == ECheckEnterResult.ESuccess))
            return TreeStatus.Running;
        if (ZEntityMgr.Instance.GetEntity(TargetUuid.Value) is not { } target)
            return TreeStatus.Failure;
        CalculateRotAndPos(host, target);
        // MoveV3 is what is left after Distance is taken off, so this asks for the wanted distance
        // and not for the target itself.
        if (MoveV3.Length < Near)
            return TreeStatus.Success;
        oldGoRotation_ = host.GetLocalAttrVirtualRot();
        if (Mover == null)
        {
            ZDebug.LogError("该entity没有移动组件 无法执行移动节点");
            return TreeStatus.Failure;
        }
        if (host.IsPlayer)
            RunByItself(host, state);
        else
        {
            // Capped at the way left: a step of 0.4 with 0.6 to go stays 0.4, and a step of 0.8
            // becomes 0.6.
            Go(host, MoveV3.Normalized, MathF.Min(ZMoveDataMgr.GetRunSpeed(host) * blackboard_.DeltaTime, MoveV3.Length));
            host.SetAttrAnimBase(AnimBaseData.Rent(EAnimBase.EBattleRun, -1, default));
        }
        return TreeStatus.Running;
    }

    public override void OnEnd()
    {
        ElapsedTime = 0;
        // The player's run was begun by this event and is ended by it; the reset and the idle pose
        // of the base are for the others.
        if (Entity is { IsPlayer: true })
            ZWorld.Instance.FireWorldEvent(EEventLocalType.InputAutoMove, false, EAutoMoveType.ENone, Vector3.Zero, Vector3.Zero);
        else
            base.OnEnd();
    }

    protected override void Rest(ZEntity host)
    {
        var rotation = host.GetLocalAttrVirtualRot();
        // Scales the turn to half circles: 90 degrees give 0.5.
        var turn = rotation.EulerAngles.Y - oldGoRotation_.EulerAngles.Y;
        oldGoRotation_ = rotation;
        host.SetAttrAnimBase(AnimBaseData.Rent(EAnimBase.EBattleIdle, -1, new(turn / HalfTurn, 0)));
    }

    /// <summary>A run that is under way only hears where it leads now: each begin would be told to the server.</summary>
    void RunByItself(ZEntity host, EActorState state)
    {
        // The skill is left before the run begins; OnUpdate has already checked that the default
        // state can be entered.
        if (state == EActorState.ActorStateSkill)
            host.CtrlComp!.ForceSwitchState(EActorState.ActorStateDefault);
        // Only a run that is set up and not marked as ended can be led elsewhere; otherwise the
        // event begins a new one.
        if (host.GetComponent<CtrlAutoMoveComp>() is { IsInitialized: true } run && !host.GetAttr<bool>(EAttrLocalType.EAutoMoveEnd))
            run.SetTargetPos(TargetPos, MoveV3.Normalized, EMoveType.MoveRun);
        else
            ZWorld.Instance.FireWorldEvent(EEventLocalType.InputAutoMove, true, EAutoMoveType.ERunToTargetPos, TargetPos, MoveV3.Normalized);
    }

    void CalculateRotAndPos(ZEntity host, ZEntity target)
    {
        var place = host.GetLocalAttrVirtualPos();
        // Without a part id, or when the part has no collider, the target's own position is the
        // goal.
        var goal = PartId.Value != 0 && ZColliderMgr.Instance.TryGetPartCollider(target, PartId.Value, out var part) ? part.Bounds.Center : target.GetLocalAttrVirtualPos();
        var way = Level(goal - place);
        var radius = UseRadius.Value ? ZBattleUtils.GetCloseRadius(host, target) : 0;
        // With UseRadius off, a way of 10 and a Distance of 3 leave 7 toward the target. A way of
        // 2 leaves -1, which turns the vector round, and the host backs off.
        MoveV3 = way.Normalized * (radius + way.Length - Distance.Value);
        TargetPos = place + MoveV3;
        // OnStart does not call the base, so control of the mover is taken here.
        Mover?.SetInCtrl(true);
    }
}
