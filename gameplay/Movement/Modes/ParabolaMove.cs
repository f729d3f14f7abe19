/*
 * Flies an entity with a vertical and a horizontal speed that change by constant accelerations.
 * Both passes take the speeds from their own context, step them in SpeedsAfter, and let WayOf turn
 * old and new speeds into a displacement. The object keeps nothing between frames, so a context
 * that is not given the published speeds repeats the same step.
 */
using DAraz.Pool;
using Orvex.Utility;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>
/// Through the air. The speeds reached are published; whoever asked for the move asks for the next frame's with them.
/// </summary>
public sealed class ParabolaMove : MoveModeBase
{
    public override void OnMove(float deltaTime)
    {
        // Anything but a player or a vehicle gets neither a logical step nor published speeds
        // here; OnMoveGO has no such check.
        if (!HasCapsule)
            return;
        var ctx = ModuleComp.MoveContext!;
        var (vertical, horizontal) = SpeedsAfter(ctx, deltaTime);
        Publish(MoveComp.PlayerMove(WayOf(ctx, ctx.verticalSpeed, vertical, ctx.horizontalSpeed, horizontal, deltaTime), deltaTime, ctx.moveOption));
        PublishSpeeds(vertical, horizontal);
        if (ctx.isNeedPredictMove)
        {
            // What lies beyond a turn is left to the next report.
            var time = ctx.predictTime;
            var laterVertical = ZMathExtension.ClampSign(vertical + ctx.verticalAccelerate * time, vertical);
            var laterHorizontal = ZMathExtension.ClampSign(horizontal + ctx.horizontalAccelerate * time, horizontal);
            MoveComp.PlayerPredictNextMove(WayOf(ctx, vertical, laterVertical, horizontal, laterHorizontal, time), time, ctx.moveOption);
        }
        // Does not touch this frame's speeds: a start speed of 10, a coefficient of 0.5 and a
        // frame of 0.1 publish 9.5.
        PublishDrag(ctx, deltaTime);
    }

    public override void OnMoveGO(float deltaTime)
    {
        var ctx = ModuleComp.MoveGOContext!;
        var (vertical, horizontal) = SpeedsAfter(ctx, deltaTime);
        PublishGO(MoveComp.MoveGo(WayOf(ctx, ctx.verticalSpeed, vertical, ctx.horizontalSpeed, horizontal, deltaTime), ctx.moveOption));
        PublishSpeeds(vertical, horizontal);
        PublishDrag(ctx, deltaTime);
        if (!ctx.isNeedPredictMove)
            return;
        var laterHorizontal = ZMathExtension.ClampSign(horizontal + ctx.horizontalAccelerate * deltaTime, horizontal);
        // Unlike the prediction in OnMove, the vertical speed is not clamped, so a rise may turn
        // into a fall within this step.
        var way = WayOf(ctx, vertical, vertical + ctx.verticalAccelerate * deltaTime, horizontal, laterHorizontal, deltaTime);
        MoveComp.SimulateNextMove(way, ctx.moveOption, false);
    }

    public override void Recycle() => ZObjectPool<ParabolaMove>.Shared.Recycle(this);

    /// <summary>
    /// The vertical speed may change sign, which turns a rise into a fall. With ENoReverse the
    /// horizontal one may not: 1 with an acceleration of -4 over 0.5 would come to -1, which is
    /// against the sign it had.
    /// </summary>
    static (float Vertical, float Horizontal) SpeedsAfter(MoveContext ctx, float deltaTime)
    {
        var horizontal = ctx.horizontalSpeed + ctx.horizontalAccelerate * deltaTime;
        if (ctx.parabolaSimulateType == EParabolaSimulateType.ENoReverse)
            horizontal = ZMathExtension.ClampSign(horizontal, ctx.horizontalSpeed);
        return (ctx.verticalSpeed + ctx.verticalAccelerate * deltaTime, horizontal);
    }

    /// <summary>
    /// The mean of two speeds times the time is exact under constant acceleration: 4 falling to 2
    /// over 0.5 gives 1.5.
    /// </summary>
    static Vector3 WayOf(MoveContext ctx, float fromVertical, float toVertical, float fromHorizontal, float toHorizontal, float time) =>
        (Vector3.Up * ((fromVertical + toVertical) / 2) + ctx.direction * ((fromHorizontal + toHorizontal) / 2)) * time;

    void PublishSpeeds(float vertical, float horizontal)
    {
        Host.SetAttr(EAttrLocalType.EContextMoveVerticalSpeed, vertical);
        Host.SetAttr(EAttrLocalType.EContextMoveHorizontalSpeed, horizontal);
    }

    /// <summary>The speed that the flight began with loses to the wind, but never turns.</summary>
    void PublishDrag(MoveContext ctx, float deltaTime) =>
        Host.SetAttr(EAttrLocalType.EContextMoveStartHorizontalSpeed, ctx.horizontalStartSpeed * Mathf.Clamp01(1 - ctx.windDragCoefficient * deltaTime));
}
