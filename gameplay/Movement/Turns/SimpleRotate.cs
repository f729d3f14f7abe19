/*
 * Sets the logical and the drawn rotation to the context's target in a single step, then publishes
 * the result.
 */
using DAraz.Pool;

namespace Orvex.ZGame;

/// <summary>At once.</summary>
public sealed class SimpleRotate : RotateModeBase
{
    public override void OnRotate(float deltaTime)
    {
        var ctx = ModuleComp.MoveContext!;
        MoveComp.SimpleRot(ctx.targetRotation);
        updateRotateResult(false);
        // The turn is already complete, so the predicted next rotation is the target itself.
        if (ctx.isNeedPredictRotate && MoveComp.IsPlayerControlled)
            MoveComp.PlayerPredictNextRot(ctx.targetRotation);
    }

    public override void OnRotateGO(float deltaTime)
    {
        var ctx = ModuleComp.MoveGOContext!;
        MoveComp.SimpleRotGo(ctx.targetRotation, ctx.moveOption);
        updateRotateGOResult(false);
        if (ctx.isNeedPredictRotate)
            MoveComp.SimulateNextRot(ctx.targetRotation);
    }

    public override void Recycle() => ZObjectPool<SimpleRotate>.Shared.Recycle(this);
}
