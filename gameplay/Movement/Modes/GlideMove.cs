/*
 * Flies the player under a glider. OnMove moves the body with the speeds that the context brings,
 * and only then works out speeds, pitch and heading for the next step and publishes the speeds and
 * the pitch. OnMoveGO draws the body at the logical place with its pitch, and publishes speeds
 * only when it predicts. Both use calcGlideVelocity as the model of flight; the input acts through
 * calcGlideRotate, in OnMove alone.
 */
using DAraz.Pool;
using Halvor;
using Halvor.Table;
using Orvex.Core;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>Under a glider. As with a parabola, the speeds and the pitch reached are published and asked for again.</summary>
public sealed class GlideMove : MoveModeBase
{
    /// <summary>
    /// Sideways input up to TurnInput does not turn. Sideways is the angle in degrees at which a
    /// turn aims, not the turn of one step.
    /// </summary>
    const float TurnInput = 0.3f, Sideways = 90;

    static Global Global => ZGlobalMgr<Global>.Instance;

    public override void OnMove(float deltaTime)
    {
        if (!Host.IsPlayer)
            return;
        var ctx = ModuleComp.MoveContext!;
        var rotation = Host.GetLocalAttrVirtualRot();
        var velocity = Vector3.Up * ctx.verticalSpeed + rotation * Vector3.Forward * ctx.horizontalSpeed + ctx.attachVelocity;
        MoveComp.PlayerMove(velocity * deltaTime, deltaTime, EMoveOption.ECheckPhysicsLoaded);
        calcGlideVelocity(ctx.verticalSpeed, ctx.horizontalSpeed, ctx.pitchAngle, rotation, deltaTime, out var vertical, out var horizontal);
        // Gets the pitch from before this step, just as the speeds did, so both results start from
        // the same state.
        calcGlideRotate(ctx.glideInput, ctx.pitchAngle, rotation, deltaTime, out var pitch, out var turned, out var heading);
        MoveComp.SimpleRot(turned);
        // The attached velocity is left out, so it does not pile up in the speeds from step to
        // step.
        Publish(horizontal, vertical, pitch);
        if (!ctx.isNeedPredictMove)
            return;
        // With the attached velocity the sum can exceed the limit. Only the prediction is cut, as
        // the move is already done.
        if (velocity.Length > Global.GlideParamVMax)
            velocity = velocity.Normalized * Global.GlideParamVMax;
        MoveComp.PlayerPredictNextMove(velocity * ctx.predictTime, ctx.predictTime, 0);
        MoveComp.PlayerPredictNextRot(heading);
    }

    public override void OnMoveGO(float deltaTime)
    {
        var ctx = ModuleComp.MoveGOContext!;
        var rotation = Host.GetLocalAttrVirtualRot();
        var forward = rotation * Vector3.Forward;
        // The step is the way of a whole second: what is drawn lands on the logical place.
        MoveComp.MoveGo(Host.GetLocalAttrVirtualTargetPos(), (Vector3.Up * ctx.verticalSpeed + forward * ctx.horizontalSpeed).Length, 0);
        // The pitch shows only in what is drawn; OnMove does not put it into the logical rotation.
        MoveComp.SimpleRotGo(rotation * Quaternion.AngleAxis(-ctx.pitchAngle, Vector3.Right), 0);
        if (!ctx.isNeedPredictMove)
            return;
        calcGlideVelocity(ctx.verticalSpeed, ctx.horizontalSpeed, ctx.pitchAngle, rotation, deltaTime, out var vertical, out var horizontal);
        MoveComp.SimulateNextMove((Vector3.Up * vertical + forward * horizontal + ctx.attachVelocity) * deltaTime, 0, false);
        Publish(horizontal, vertical, ctx.pitchAngle);
    }

    public override void Recycle() => ZObjectPool<GlideMove>.Shared.Recycle(this);

    /// <summary>What lift, drag and gravity make of the speeds.</summary>
    internal static void calcGlideVelocity(float verVelocity, float horVelocity, float rotAngle, in Quaternion vRot, float deltaTime, out float verV, out float horV)
    {
        var forward = vRot * Vector3.Forward;
        var velocity = forward * horVelocity + Vector3.Up * verVelocity;
        var speed = velocity.Length;
        // Between the facing and the path of flight.
        var course = Vector3.SignedAngle(forward, velocity.Normalized, vRot * Vector3.Left);
        // Lift stands at a right angle to the pitch. With a pitch of 10 and a course of -20 it
        // points to 100 degrees, up and a little back; with a course of 30 it points to -80.
        var liftAngle = Mathf.Approximately(rotAngle, course) ? rotAngle : course < rotAngle ? rotAngle + 90 : rotAngle - 90;

        // About zero when the glider points along its path; there is then hardly any lift,
        // whichever way liftAngle points.
        var attack = Sin(MathF.Abs(rotAngle - course));
        // A raised nose adds lift, while a lowered one leaves the factor at 1.
        var lift = speed * speed * attack * (MathF.Max(Sin(rotAngle), 0) * Global.GlideParamUp + 1) * Global.GlideParamAtmo * Global.GlideParamBord;
        var drag = Square(speed + Global.GlideParamAtmoV) * Global.GlideParamAtmo;
        // Acts only below its speed: with a limit of 10, a speed of 7 gives 9, and 10 or more
        // gives 0.
        var slowH = Square(MathF.Max(Global.GlideParamVeh - speed, 0));
        var slowV = Square(MathF.Max(Global.GlideParamVev - speed, 0));
        // Scales the level part of the lift only where it points backwards.
        var stop = Cos(liftAngle) < 0 ? Global.GlideParamHorizonStop : 1;

        var accelerateH = slowH * Cos(rotAngle) * Global.GlideParamAehAtmo + Cos(liftAngle) * lift * stop - Cos(course) * drag;
        var accelerateV = lift * Sin(liftAngle) - Sin(course) * drag + Global.GlideParamFlow + Global.Gravity
            - slowV * Cos(rotAngle) * Global.GlideParamAevAtmo;
        // At most one logic frame, so that a long frame does not change the speeds by a leap.
        var time = MathF.Min(deltaTime, GameContext.LogicFrameTime);
        // Drag can stop the glider but not send it backwards.
        horV = MathF.Max(horVelocity + accelerateH * time, 0);
        verV = verVelocity + accelerateV * time;
        var reached = (forward * horV + Vector3.Up * verV).Length;
        if (reached > Global.GlideParamVMax)
        {
            // Both shrink by the same factor, which keeps the course: (30, 40) with a limit of 25
            // becomes (15, 20).
            horV *= Global.GlideParamVMax / reached;
            verV *= Global.GlideParamVMax / reached;
        }

        static float Sin(float degrees) => MathF.Sin(degrees * Mathf.Deg2Rad);
        static float Cos(float degrees) => MathF.Cos(degrees * Mathf.Deg2Rad);
        static float Square(float v) => v * v;
    }

    void Publish(float horizontal, float vertical, float pitch)
    {
        Host.SetAttr(EAttrLocalType.EContextMoveGlideSpeedH, horizontal);
        Host.SetAttr(EAttrLocalType.EContextMoveGlideSpeedV, vertical);
        Host.SetAttr(EAttrLocalType.EContextMoveGlideRotAngle, pitch);
    }

    /// <param name="rot">the pitch</param>
    /// <param name="targetRot">where the turn leads</param>
    void calcGlideRotate(Vector2 inputDir, float rotAngle, in Quaternion vRot, float deltaTime, out float rot, out Quaternion curRot, out Quaternion targetRot)
    {
        (rot, curRot, targetRot) = (rotAngle, vRot, vRot);
        // Without input pitch and heading stay as they are; nothing levels the glider here.
        if (inputDir.SquaredLength < 1e-10f)
            return;
        var pitch = inputDir.Y * Global.GlideParamVerRotSpeed * deltaTime;
        // EInputUp turns the sign of the input round; the limits hold in both modes.
        rot = MathF.Max(MathF.Min(rotAngle + (Host.GetLocalAttrGlideDiveMode() == EGlideDiveMode.EInputUp ? -pitch : pitch), Global.GlideParamMaxAngle), Global.GlideParamMinAngle);
        if (MathF.Abs(inputDir.X) > TurnInput)
            targetRot = vRot * Quaternion.AngleAxis(inputDir.X > 0 ? Sideways : -Sideways, Vector3.Up);
        // At 60 degrees a second, a frame of 0.02 seconds turns by 1.2 degrees. The goal is set
        // anew from the present rotation, so held input keeps turning.
        curRot = Quaternion.RotateTowards(vRot, targetRot, Global.GlideParamHorRotSpeed * deltaTime);
    }
}
