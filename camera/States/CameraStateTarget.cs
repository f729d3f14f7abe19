using Orvex.Utility;
using VeltEngine;
using Zproto;
using static Orvex.ZGame.CameraDefine;

namespace Orvex.ZGame;

/// <summary>
/// Keeps an eye on the player's target, until that is far away or nobody has fought it for some time. It has no place among the
/// camera's states: whoever adds it says which.
/// </summary>
public sealed class CameraStateTarget(ECameraState state) : CameraStateBase(state)
{
    float cancelTime_;
    Vector3 lookAtFinsh_;

    /// <summary>Stands in the group that is looked at, in place of the target.</summary>
    public Transform? LookAtReplace { get; set; }

    public void UpdateTargetPos()
    {
        var target = ZEntityMgr.Instance.GetEntity(Context.TargetId)?.GetAttrGoPosition() ?? default;
        ZMathExtension.SafeSetPosition(LookAtReplace, new(target.X, VirtualCamera?.Follow?.Position.Y ?? 0, target.Z));
        if (Machine.CmTargetGroup is not { } group)
            return;
        if (group.m_Targets.Length > 1)
            group.m_Targets[1].target = LookAtReplace;
        group.DoUpdate();
        lookAtFinsh_ = group.Transform.Position;
    }

    protected override void OnEnter(ECameraState lastState)
    {
        UpdateTargetPos();
        if (ZEntityMgr.Instance.PlayerEnt is { } player && CameraFsmContext.FocusOf(player) is { } focus)
            cancelTime_ = focus.FocusCheckEndTime;
    }

    protected override void OnStateUpdate(float deltaTime)
    {
        if (ZEntityMgr.Instance.PlayerEnt is not { } player)
            return;
        var focus = CameraFsmContext.FocusOf(player);
        if (focus is { } range && ZBattleUtils.TryGetTargetPos(player, out var target) && Vector3.Distance(player.GetAttrGoPosition(), target) > range.FocusCancelRange)
            EndFocus();
        if (cancelTime_ < 0)
            EndFocus();
        else
            cancelTime_ -= deltaTime;
        var playerState = player.GetLocalAttrState();
        if (playerState == (int)EActorState.ActorStateSkill)
            cancelTime_ = focus?.FocusCheckEndTime ?? 0;
        else if (playerState != 0 || player.GetLocalAttrVirtualMoveType() != EMoveType.MoveIdle)
            EndFocus();
    }

    protected override void FollowAndLookAtUpdate(float deltaTime)
    {
        UpdateTargetPos();
        if (VirtualCamera?.LookAt is not { } lookAt)
            return;
        var at = lookAt.Position + (lookAtFinsh_ - lookAt.Position) * EaseShare;
        ZMathExtension.SafeSetPosition(lookAt, Vector3.Distance(at, lookAtFinsh_) > FarthestTarget ? lookAtFinsh_ : at);
        correctFocusPos();
    }

    /// <summary>At the height of what is followed, and never further from it than the focus allows.</summary>
    protected override void correctFocusPos()
    {
        if (VirtualCamera is not { Follow: { } follow, LookAt: { } lookAt })
            return;
        var (from, at) = (follow.Position, lookAt.Position);
        if ((at - from).Length > FOCUS_RANGE)
            at = from + (at - from).Normalized * FOCUS_RANGE;
        ZMathExtension.SafeSetPosition(lookAt, new(at.X, from.Y, at.Z));
    }

    protected override void OnExit(ECameraState toState) => cancelTime_ = 0;

    public override void UnInit()
    {
        LookAtReplace = null;
        base.UnInit();
    }

    void EndFocus() => Context.ToStateBit[(int)State] = false;
}
