/*
 * Steps the logical pose by direction, speed and time, through a different MoveComp call for
 * bullets, for players and vehicles, and for the rest. The drawn pass ignores the direction and
 * heads for the logical position.
 */
using DAraz.Pool;

namespace Orvex.ZGame;

/// <summary>Along a direction at one speed. What is drawn chases the logical place at that speed.</summary>
public sealed class SpeedMove : MoveModeBase
{
    public override void OnMove(float deltaTime)
    {
        var ctx = ModuleComp.MoveContext!;
        var offset = ctx.direction * (ctx.speed * deltaTime);
        if (IsBullet)
        {
            Publish(MoveComp.PlayerBulletMove(offset, ctx.moveOption));
            return;
        }
        if (!HasCapsule)
        {
            MoveComp.SimulateNextMove(offset, ctx.moveOption, false);
            // Overwrites the result of any earlier move, as this branch has none of its own.
            Publish(0);
            return;
        }
        Publish(MoveComp.PlayerMove(offset, deltaTime, ctx.moveOption));
        if (ctx.isNeedPredictMove)
            MoveComp.PlayerPredictNextMove(ctx.direction * (ctx.speed * ctx.predictTime), ctx.predictTime, ctx.moveOption);
    }

    public override void OnMoveGO(float deltaTime)
    {
        var ctx = ModuleComp.MoveGOContext!;
        var way = Host.GetLocalAttrVirtualPos() - Host.GetAttrGoPosition();
        var step = way.Normalized * (ctx.speed * deltaTime);
        // Takes the shorter of the two, so the body does not overshoot: with 0.2 left and a step
        // of 0.5 it moves 0.2.
        PublishGO(MoveComp.MoveGo(way.SquaredLength < step.SquaredLength ? way : step, ctx.moveOption));
        if (ctx.isNeedPredictMove)
            MoveComp.SimulateNextMove(deltaTime, ctx.speed, ctx.moveOption, false);
    }

    public override void Recycle() => ZObjectPool<SpeedMove>.Shared.Recycle(this);
}
