/*
 * Writes movement requests into a MoveContext, one for moving and one for turning, which live side
 * by side in moveMode and rotateMode. Each request goes through a Begin overload, which refuses a
 * null context with a log entry or puts the new mode in place, and then fills in that mode's
 * values. The context comes back for chaining, or null after a refusal, so a chain on a null
 * context logs once for each link. Modes share fields such as targetPosition, direction, speed and
 * angleSpeed, and both halves share predictTime, so the order of calls matters.
 */
using DAraz;

namespace Orvex.ZGame;

/// <summary>
/// Asks for a way to move or to turn. Each sets only what its mode reads; a mode stays until another takes its place.
/// Entities without a movement module have no context: that is logged.
/// </summary>
public static class MoveContextExtern
{
    /// <summary>Neither moves nor turns any more.</summary>
    public static void Reset(this MoveContext? ctx)
    {
        // Checked here although both links would check too: a null context is logged once instead
        // of twice.
        if (ctx == null)
            ZDebug.LogError("[MoveContext.Reset] get input object ref is null!");
        else
            ctx.ResetMove().ResetRotate();
    }

    /// <param name="predictTime">0 stands for the usual time</param>
    public static MoveContext? SetPredict(this MoveContext? ctx, bool isPredictMove, bool isPredictRotate, float predictTime)
    {
        if (ctx == null)
        {
            ZDebug.LogError("[MoveContext.Reset] get input object ref is null!");
            return null;
        }
        // The modes stay as they are. Requests that take needPredict overwrite the flag of their
        // half, so to have the last word this must be called after them.
        ctx.isNeedPredictMove = isPredictMove;
        ctx.isNeedPredictRotate = isPredictRotate;
        // Only 0 is replaced: 0.3 stays 0.3. Either reset puts the default back, so a time of
        // one's own must be set after it.
        ctx.predictTime = predictTime == 0 ? MoveContext.DefaultPredictTime : predictTime;
        return ctx;
    }

    /// <summary>
    /// Ends the move while a turn goes on. The prediction flag and the target values stay in the
    /// context.
    /// </summary>
    public static MoveContext? ResetMove(this MoveContext? ctx)
    {
        if (!Begin(ctx, EMoveMode.ENone))
            return null;
        // One predictTime serves both halves, so this also takes back a time that SetPredict gave
        // for a turn.
        ctx!.predictTime = MoveContext.DefaultPredictTime;
        return ctx;
    }

    /// <summary>
    /// targetPosition is shared with SetStiffMove, so the later of the two calls decides it.
    /// </summary>
    public static MoveContext? SetSimpleMove(this MoveContext? ctx, Vector3 targetPos, EMoveOption moveOption, bool needPredict)
    {
        if (!Begin(ctx, EMoveMode.ESimpleMove, moveOption, needPredict))
            return null;
        ctx!.targetPosition = targetPos;
        return ctx;
    }

    public static MoveContext? SetSpeedMove(this MoveContext? ctx, float speed, Vector3 dir, EMoveOption moveOption, bool needPredict)
    {
        if (!Begin(ctx, EMoveMode.ESpeedMove, moveOption, needPredict))
            return null;
        ctx!.speed = speed;
        // Only the heading is kept, the pace comes from speed alone: (0, 0, 5) is stored as (0, 0,
        // 1).
        ctx.direction = dir.Normalized;
        return ctx;
    }

    /// <summary>
    /// One ratio for all three axes: 2 becomes (2, 2, 2), and the overload below does the rest.
    /// </summary>
    public static MoveContext? SetCurveMove(this MoveContext? ctx, string? curveName, double startTime, float timeFactor, float ratio, EMoveOption moveOption,
        bool isLengthOnly, Vector3 dir, bool scaleWithBody, bool needPredict, bool isAutoRot) =>
        ctx.SetCurveMove(curveName, startTime, timeFactor, Vector3.One * ratio, moveOption, isLengthOnly, dir, scaleWithBody, needPredict, isAutoRot);

    /// <param name="startTime">frame time</param>
    /// <param name="ratio">stretches the curve along each of its axes</param>
    public static MoveContext? SetCurveMove(this MoveContext? ctx, string? curveName, double startTime, float timeFactor, Vector3 ratio, EMoveOption moveOption,
        bool isLengthOnly, Vector3 dir, bool scaleWithBody, bool needPredict, bool isAutoRot)
    {
        if (!Begin(ctx, EMoveMode.ECurveMove, moveOption, needPredict))
            return null;
        ctx!.curveName = curveName ?? "";
        ctx.curveStartTime = startTime;
        ctx.curveTimeFactor = timeFactor;
        ctx.curveRatio = ratio;
        ctx.isCurveLengthOnly = isLengthOnly;
        ctx.direction = dir.Normalized;
        ctx.isScaleWithBody = scaleWithBody;
        ctx.isAutoRot = isAutoRot;
        return ctx;
    }

    public static MoveContext? SetParabolaMove(this MoveContext? ctx, float verSpeed, float verAccelerate, float horSpeed, float horAccelerate, Vector3 dir,
        float windDragCoefficient, float startHorSpeed, EMoveOption moveOption, EParabolaSimulateType simulateType, bool needPredict)
    {
        if (!Begin(ctx, EMoveMode.EParabolaMove, moveOption, needPredict))
            return null;
        ctx!.parabolaSimulateType = simulateType;
        ctx.verticalSpeed = verSpeed;
        ctx.verticalAccelerate = verAccelerate;
        ctx.horizontalSpeed = horSpeed;
        ctx.horizontalAccelerate = horAccelerate;
        ctx.direction = dir.Normalized;
        ctx.windDragCoefficient = windDragCoefficient;
        ctx.horizontalStartSpeed = startHorSpeed;
        return ctx;
    }

    /// <summary>
    /// verticalSpeed and horizontalSpeed are the fields of the parabola as well, so each of the two
    /// requests sets both anew.
    /// </summary>
    public static MoveContext? SetGlideMove(this MoveContext? ctx, float verSpeed, float horSpeed, float pitchAngle, Vector2 input, Vector3 attachVel,
        EMoveOption moveOption, bool needPredict)
    {
        if (!Begin(ctx, EMoveMode.EGlideMove, moveOption, needPredict))
            return null;
        ctx!.verticalSpeed = verSpeed;
        ctx.horizontalSpeed = horSpeed;
        ctx.pitchAngle = pitchAngle;
        ctx.glideInput = input;
        ctx.attachVelocity = attachVel;
        return ctx;
    }

    public static MoveContext? SetStiffMove(this MoveContext? ctx, Vector3 targetPos, float stiffFlowRadius, float stiffFlowSpeed, EMoveOption moveOption, bool needPredict)
    {
        if (!Begin(ctx, EMoveMode.EStiffFlowMove, moveOption, needPredict))
            return null;
        ctx!.targetPosition = targetPos;
        ctx.stiffFlowRadius = stiffFlowRadius;
        ctx.stiffFlowSpeed = stiffFlowSpeed;
        return ctx;
    }

    /// <summary>Circles an entity. What has come of angle, radius and zoom is read back from the context attributes and asked for again.</summary>
    /// <param name="angleSpeed">degrees a second</param>
    public static MoveContext? SetSurroundMove(this MoveContext? ctx, long targetUuid, in AttrSurroundBulletComponent orbit, float angleSpeed, bool isZoomLoop, float zoomSpeed,
        float zoomMinRadius, float zoomMaxRadius, float height, bool needPredict)
    {
        // No option can be chosen here: 0 overwrites what an earlier move left in moveOption.
        if (!Begin(ctx, EMoveMode.ESurroundMove, 0, needPredict))
            return null;
        (ctx!.surroundTargetUuid, ctx.surroundRadius, ctx.surroundCurAngle, ctx.isSurroundZoomOut) = (targetUuid, orbit.Radius, orbit.Angle, orbit.ZoomType);
        (ctx.angleSpeed, ctx.surroundHeight, ctx.isSurroundZoomLoop) = (angleSpeed, height, isZoomLoop);
        (ctx.surroundZoomSpeed, ctx.surroundZoomMinRadius, ctx.surroundZoomMaxRadius) = (zoomSpeed, zoomMinRadius, zoomMaxRadius);
        return ctx;
    }

    /// <summary>Keeps the place beside an entity that the host's offset says.</summary>
    public static MoveContext? SetFollowMove(this MoveContext? ctx, int followConfigId, long followTargetUuid, bool rotateToMoveForward)
    {
        // The short Begin leaves moveOption and isNeedPredictMove as the move before set them;
        // whoever needs a certain prediction calls SetPredict.
        if (!Begin(ctx, EMoveMode.EFollowMove))
            return null;
        (ctx!.followConfigId, ctx.followTargetUuid, ctx.rotateToMoveForward) = (followConfigId, followTargetUuid, rotateToMoveForward);
        return ctx;
    }

    /// <summary>Along with the queue of riders that the entity belongs to.</summary>
    public static MoveContext? SetQueueMove(this MoveContext? ctx, long queueUuid, float speed, bool needPredict)
    {
        // The short Begin again: needPredict is stored below, moveOption stays from the move
        // before.
        if (!Begin(ctx, EMoveMode.EQueueMove))
            return null;
        (ctx!.queueUuid, ctx.speed, ctx.isNeedPredictMove) = (queueUuid, speed, needPredict);
        return ctx;
    }

    /// <summary>
    /// Counterpart of ResetMove: the move goes on, but its predictTime falls back to the default as
    /// well.
    /// </summary>
    public static MoveContext? ResetRotate(this MoveContext? ctx)
    {
        if (!Begin(ctx, ERotateMode.ENone))
            return null;
        ctx!.predictTime = MoveContext.DefaultPredictTime;
        return ctx;
    }

    public static MoveContext? SetSimpleRotate(this MoveContext? ctx, Quaternion targetRot, bool needPredict)
    {
        if (!Begin(ctx, ERotateMode.ESimpleRotate, needPredict))
            return null;
        ctx!.targetRotation = targetRot;
        return ctx;
    }

    public static MoveContext? SetAngleSpeedRotate(this MoveContext? ctx, Quaternion targetRot, float angleSpeed, bool needPredict)
    {
        if (!Begin(ctx, ERotateMode.EAngleSpeedRotate, needPredict))
            return null;
        ctx!.targetRotation = targetRot;
        // The field is shared with SetSurroundMove, so the later call decides its value.
        ctx.angleSpeed = angleSpeed;
        return ctx;
    }

    /// <param name="startTime">frame time</param>
    public static MoveContext? SetCurveRotate(this MoveContext? ctx, string? curveName, double startTime, float timeFactor, float ratio, bool needPredict)
    {
        if (!Begin(ctx, ERotateMode.ECurveRotate, needPredict))
            return null;
        // The curve of a turn has fields of its own, so it can be set beside a curve move with
        // another name, start and ratio.
        ctx!.rotateCurveName = curveName ?? "";
        ctx.rotateCurveStartTime = startTime;
        ctx.rotateCurveTimeFactor = timeFactor;
        ctx.rotateCurveRatio = ratio;
        return ctx;
    }

    /// <summary>
    /// For moves that carry an option and a prediction flag. Neither is written when the context is
    /// null, since the mode check comes first.
    /// </summary>
    static bool Begin(MoveContext? ctx, EMoveMode mode, EMoveOption moveOption, bool needPredict)
    {
        if (!Begin(ctx, mode))
            return false;
        ctx!.moveOption = moveOption;
        ctx.isNeedPredictMove = needPredict;
        return true;
    }

    /// <summary>
    /// Sets the mode alone; rotateMode is not touched, so a turn goes on. The type of the enum
    /// picks between this overload and the one for turning.
    /// </summary>
    static bool Begin(MoveContext? ctx, EMoveMode mode)
    {
        if (ctx == null)
            return Refuse();
        ctx.moveMode = mode;
        return true;
    }

    static bool Begin(MoveContext? ctx, ERotateMode mode, bool needPredict)
    {
        if (!Begin(ctx, mode))
            return false;
        ctx!.isNeedPredictRotate = needPredict;
        return true;
    }

    static bool Begin(MoveContext? ctx, ERotateMode mode)
    {
        if (ctx == null)
            return Refuse();
        ctx.rotateMode = mode;
        return true;
    }

    /// <summary>
    /// Returns false in every case, so that a Begin can log and fail in one statement.
    /// </summary>
    static bool Refuse()
    {
        ZDebug.LogError("[MoveContext.SetMove] get input object ref is null!");
        return false;
    }
}
