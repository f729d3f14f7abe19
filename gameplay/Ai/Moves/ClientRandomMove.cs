/*
 * Sends the host to a random point in a circle around the place where the task first started.
 * OnStart draws the point and sets the kind of move; OnUpdate then simulates the move by the time
 * since the last tick and succeeds once the host is near enough.
 */
using Halvor;
using Orvex.Util;
using Orvex.ZGame;
using VeltEngine;
using VeltEngine.Behaviors;
using Zproto;

namespace Orvex.ZAi;

/// <summary>Wanders about the place where it began.</summary>
public sealed class ClientRandomMove : ClientBaseAction
{
    const float Near = 0.05f;

    public SharedVariable<float> randomMoveRadius = new();
    public SharedVariable<bool> isRunning = new();

    double lastTime_;
    /// <summary>
    /// Both are 0 when the host has no placed entry or no table row.
    /// </summary>
    float walkSpd_, runSpd_;
    Vector3 centPos_;
    bool posFlag_;

    public override void OnStart()
    {
        if (Entity is not { } host)
            return;
        (walkSpd_, runSpd_) = SceneConfigMgr.Instance.TryGetNpcEntity(host.EntId, out var placed, false) && NpcTableBase.Rows.TryGetValue(placed.Id, out var row, false)
            ? (row.WalkSpeed, row.RunSpeed) : default;
        var place = host.GetLocalAttrVirtualPos();
        // The centre is taken once and kept over later starts, so that repeated walks do not drift
        // away from the first place.
        if (!posFlag_)
            (centPos_, posFlag_) = (place, true);
        // Whole degrees from 0 to 359; at 90 with a radius of 2 the goal lies 2 along Z from the
        // centre.
        var (sin, cos) = MathF.SinCos(Random.Shared.Next(360) * Mathf.Deg2Rad);
        var radius = Random.Shared.NextSingle() * randomMoveRadius.Value;
        host.SetLocalAttrVirtualMoveType(isRunning.Value ? EMoveType.MoveRun : EMoveType.MoveWalk);
        host.SetLocalAttrVirtualTargetPos(new(centPos_.X + radius * cos, place.Y, centPos_.Z + radius * sin));
        lastTime_ = ZTimeUtils.FrameTime;
    }

    public override TreeStatus OnUpdate()
    {
        if (Entity is not { MoveModuleComp: { } mover } host)
            return TreeStatus.Failure;
        mover.MoveComp.SimulateNextMove((float)(ZTimeUtils.FrameTime - lastTime_), isRunning.Value ? runSpd_ : walkSpd_, EMoveOption.EStickGround, false);
        // Set again after each simulated move, so that the next one covers only the time since
        // this tick.
        lastTime_ = ZTimeUtils.FrameTime;
        if ((host.GetLocalAttrVirtualTargetPos() - host.GetLocalAttrVirtualPos()).Length >= Near)
            return TreeStatus.Running;
        host.SetLocalAttrVirtualMoveType(EMoveType.MoveIdle);
        return TreeStatus.Success;
    }
}
