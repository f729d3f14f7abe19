/*
 * Takes place and heading from ZMagneticQueueMgr, which is given the distance to travel, and lets
 * the drawn body chase the logical position at the same speed. Both passes first check that the
 * queue exists and still lists the host, so this mode leaves a host that dropped out where it is.
 */
using DAraz.Pool;
using Halvor;
using Halvor.Table;

namespace Orvex.ZGame;

/// <summary>Leads a queue of riders round the circle that it has closed. What is drawn follows the logical place.</summary>
public sealed class QueueMove : MoveModeBase
{
    public override void OnMove(float deltaTime)
    {
        var ctx = ModuleComp.MoveContext!;
        if (!isValidQueue(ctx.queueUuid) || !ZMagneticQueueMgr.Instance.CaptainMoveInCircle(Host, ctx.speed * deltaTime, false, out var place, out var dir))
            return;
        MoveComp.SimpleMove(place, false, false, 0);
        MoveComp.SimpleRot(Quaternion.Euler(0, dir, 0));
        if (!ctx.isNeedPredictMove || !HasCapsule)
            return;
        ZMagneticQueueMgr.Instance.CaptainMoveInCircle(Host, ctx.speed * ctx.predictTime, true, out var next, out var nextDir);
        // The line to next gives only the direction. The length is the whole distance travelled,
        // so a speed of 6 over 0.5 predicts a way of 3, even where the circle bends.
        MoveComp.PlayerPredictNextMove((next - Host.GetLocalAttrVirtualPos()).Normalized * (ctx.speed * ctx.predictTime), ctx.predictTime, 0);
        MoveComp.PlayerPredictNextRot(Quaternion.Euler(0, nextDir, 0));
    }

    public override void OnMoveGO(float deltaTime)
    {
        var ctx = ModuleComp.MoveGOContext!;
        if (!isValidQueue(ctx.queueUuid))
            return;
        MoveComp.MoveGo(Host.GetLocalAttrVirtualPos(), ctx.speed * deltaTime, 0);
        if (!ctx.isNeedPredictMove)
            return;
        MoveComp.SimulateNextMove(deltaTime, ctx.speed, 0, false);
        MoveComp.SimulateNextRot(deltaTime, ZGlobalMgr<Global>.Instance.TurnVelocity);
    }

    public override void Recycle() => ZObjectPool<QueueMove>.Shared.Recycle(this);

    bool isValidQueue(long queueUuid) => ZMagneticQueueMgr.Instance.TryGetQueueInfo(queueUuid, out var queue) && queue.MemberList.Contains(Host.Uuid);
}
