/*
 * Puts each pose straight on its context's target, whatever the frame time, and does so again in
 * every frame while the mode is asked for.
 */
using DAraz.Pool;

namespace Orvex.ZGame;

/// <summary>To a place at once.</summary>
public sealed class SimpleMove : MoveModeBase
{
    public override void OnMove(float deltaTime)
    {
        var ctx = ModuleComp.MoveContext!;
        MoveComp.SimpleMove(ctx.targetPosition, (ctx.moveOption & EMoveOption.EStickGround) != 0, false, 0);
        // Nothing is left to travel, so the player's prediction is a zero way.
        if (ctx.isNeedPredictMove && Host.IsPlayer)
            MoveComp.PlayerPredictNextMove(Vector3.Zero, 0, 0);
    }

    public override void OnMoveGO(float deltaTime)
    {
        var ctx = ModuleComp.MoveGOContext!;
        MoveComp.SimpleMoveGo(ctx.targetPosition, (ctx.moveOption & EMoveOption.EStickGround) != 0);
    }

    public override void Recycle() => ZObjectPool<SimpleMove>.Shared.Recycle(this);
}
