/*
 * Turns the logical and the drawn pose at the context's angleSpeed, each in its own call and from
 * its own context. Both calls turn first, then publish the result, and last predict the next
 * rotation if the context asks for it.
 */
using DAraz.Pool;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>At one speed.</summary>
public sealed class AngleSpeedRotate : RotateModeBase
{
    public override void OnRotate(float deltaTime)
    {
        var ctx = ModuleComp.MoveContext!;
        // An angleSpeed of 90 and a deltaTime of 0.1 make a step of 9 for this frame.
        var turned = Quaternion.RotateTowards(Host.GetLocalAttrVirtualRot(), ctx.targetRotation, ctx.angleSpeed * deltaTime);
        MoveComp.SimpleRot(turned);
        updateRotateResult(false);
        if (ctx.isNeedPredictRotate && MoveComp.IsPlayerControlled)
            MoveComp.PlayerPredictNextRot(Quaternion.RotateTowards(turned, ctx.targetRotation, ctx.angleSpeed * ctx.predictTime));
    }

    public override void OnRotateGO(float deltaTime)
    {
        var ctx = ModuleComp.MoveGOContext!;
        if (Mathf.Approximately(ctx.angleSpeed, 0))
            MoveComp.SimpleRotGo(0);
        else
            MoveComp.RotGo(deltaTime, ctx.angleSpeed, ctx.moveOption);
        updateRotateGOResult(false);
        if (ctx.isNeedPredictRotate)
            MoveComp.SimulateNextRot(deltaTime, ctx.angleSpeed);
    }

    public override void Recycle() => ZObjectPool<AngleSpeedRotate>.Shared.Recycle(this);
}
