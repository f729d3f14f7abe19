/*
 * Pulls the logical pose, for players only, and the drawn body by the same StepOf. Since that
 * measures from the logical position, both passes depend on where the host logically stands.
 */
using DAraz.Pool;

namespace Orvex.ZGame;

/// <summary>Drawn towards a point, up to a circle around it.</summary>
public sealed class StiffFlowMove : MoveModeBase
{
    public override void OnMove(float deltaTime)
    {
        if (!Host.IsPlayer)
            return;
        var ctx = ModuleComp.MoveContext!;
        MoveComp.PlayerMove(StepOf(ctx, deltaTime), deltaTime, 0);
        if (ctx.isNeedPredictMove)
            MoveComp.PlayerPredictNextMove(StepOf(ctx, ctx.predictTime), ctx.predictTime, 0);
    }

    public override void OnMoveGO(float deltaTime)
    {
        var ctx = ModuleComp.MoveGOContext!;
        PublishGO(MoveComp.MoveGo(StepOf(ctx, deltaTime), ctx.moveOption));
        if (ctx.isNeedPredictMove)
            MoveComp.SimulateNextMove(StepOf(ctx, deltaTime), ctx.moveOption, false);
    }

    public override void Recycle() => ZObjectPool<StiffFlowMove>.Shared.Recycle(this);

    Vector3 StepOf(MoveContext ctx, float time)
    {
        var way = ctx.targetPosition - Host.GetLocalAttrVirtualPos();
        var distance = MathF.Sqrt(way.X * way.X + way.Z * way.Z);
        // The share of the horizontal way that lies outside the circle: radius 2 at distance 5
        // gives 0.6, so 3 remain. Inside the circle it is 0, and the check on distance avoids a
        // division by zero.
        var outside = distance > 0 ? MathF.Max(1 - ctx.stiffFlowRadius / distance, 0) : 0;
        var step = way.Normalized * (ctx.stiffFlowSpeed * time);
        // Height is limited only by the target's own, not by the circle.
        return new(Shorter(step.X, way.X * outside), Shorter(step.Y, way.Y), Shorter(step.Z, way.Z * outside));

        static float Shorter(float a, float b) => MathF.Abs(a) < MathF.Abs(b) ? a : b;
    }
}
