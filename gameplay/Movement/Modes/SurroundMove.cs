/*
 * Places the host on a circle around a target, from a radius and an angle that it reads from the
 * context and writes back as host attributes. It holds neither itself, so the circling advances
 * only as the context receives the new values.
 */
using DAraz.Pool;

namespace Orvex.ZGame;

/// <summary>Circles an entity, ever wider or closer if asked to. What is drawn follows the logical place.</summary>
public sealed class SurroundMove : MoveModeBase
{
    public override void OnMove(float deltaTime)
    {
        var ctx = ModuleComp.MoveContext!;
        if (ZEntityMgr.Instance.GetEntity(ctx.surroundTargetUuid) is not { } target)
            return;
        var radius = ctx.surroundRadius + (ctx.isSurroundZoomOut ? ctx.surroundZoomSpeed : -ctx.surroundZoomSpeed) * deltaTime;
        // Reaching either limit flips the zoom direction for later frames; this frame's radius is
        // still clamped below.
        if (ctx.isSurroundZoomLoop && (radius <= ctx.surroundZoomMinRadius || radius >= ctx.surroundZoomMaxRadius))
            Host.SetAttr(EAttrLocalType.EContextMoveSurroundIsZoomOut, !ctx.isSurroundZoomOut);
        radius = MathF.Max(MathF.Min(radius, ctx.surroundZoomMaxRadius), ctx.surroundZoomMinRadius);
        Host.SetAttr(EAttrLocalType.EContextMoveSurroundRadius, radius);
        var angle = ctx.surroundCurAngle + ctx.angleSpeed * deltaTime;
        // Keeps the angle within one turn and its sign: 365 becomes 5, and -370 becomes -10.
        angle = MathF.Abs(angle) <= 360 ? angle : angle % 360;
        Host.SetAttr(EAttrLocalType.EContextMoveSurroundCurrentAngle, angle);
        var place = target.GetLocalAttrVirtualPos() + Quaternion.AngleAxis(angle, Vector3.Up) * Vector3.Forward * radius + Vector3.Up * ctx.surroundHeight;
        // The call takes an offset, so the host's own position is subtracted from the place.
        MoveComp.PlayerBulletMove(place - Host.GetLocalAttrVirtualPos(), 0);
    }

    public override void OnMoveGO(float deltaTime) => PublishGO(MoveComp.MoveGo(Host.GetLocalAttrVirtualPos() - Host.GetAttrGoPosition(), 0));

    public override void Recycle() => ZObjectPool<SurroundMove>.Shared.Recycle(this);
}
