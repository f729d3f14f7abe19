using DAraz.Pool;

namespace Orvex.ZGame;

/// <summary>
/// What an entity's movement module is asked for: one way to move and one to turn, with their parameters. It is filled through
/// <see cref="MoveContextExtern"/>, and read anew in every frame.
/// </summary>
public sealed class MoveContext : IObjPooled
{
    public const float DefaultPredictTime = 0.3f;

    /// <summary>Each entity has up to two.</summary>
    static readonly ZObjectPool<MoveContext> pool_ = new(static () => new MoveContext(), 0, 2 * ZPoolConfig.MAX_OBJ_COUNT);

    public EMoveMode moveMode;
    public EMoveOption moveOption;
    public bool isNeedPredictMove;

    /// <summary>How far ahead, in seconds, the server is told where the move leads.</summary>
    public float predictTime;

    public Vector3 targetPosition;
    public Vector3 direction;
    public float speed;

    public string curveName = "";

    /// <summary>Frame time.</summary>
    public double curveStartTime;
    public float curveTimeFactor;
    public Vector3 curveRatio;

    /// <summary>Only how far the curve goes counts, not where to.</summary>
    public bool isCurveLengthOnly;
    public bool isScaleWithBody;
    public bool isAutoRot;

    public EParabolaSimulateType parabolaSimulateType;
    public float verticalSpeed;
    public float verticalAccelerate;
    public float horizontalSpeed;
    public float horizontalAccelerate;
    public float windDragCoefficient;
    public float horizontalStartSpeed;

    /// <summary>Degrees, positive with the nose up.</summary>
    public float pitchAngle;
    public Vector2 glideInput;

    /// <summary>What the wind adds.</summary>
    public Vector3 attachVelocity;

    public float stiffFlowRadius;
    public float stiffFlowSpeed;

    /// <summary>Whom a move circles.</summary>
    public long surroundTargetUuid;
    public float surroundRadius;

    /// <summary>Degrees about the vertical.</summary>
    public float surroundCurAngle;
    public float surroundHeight;
    public bool isSurroundZoomOut;
    public bool isSurroundZoomLoop;
    public float surroundZoomSpeed;
    public float surroundZoomMinRadius;
    public float surroundZoomMaxRadius;

    public long followTargetUuid;

    /// <summary>A row of the follow table; 0 for none.</summary>
    public int followConfigId;

    /// <summary>The queue of riders that somebody belongs to.</summary>
    public long queueUuid;

    /// <summary>What is drawn looks where it goes.</summary>
    public bool rotateToMoveForward;

    public ERotateMode rotateMode;
    public bool isNeedPredictRotate;
    public Quaternion targetRotation = Quaternion.Identity;

    /// <summary>Degrees per second.</summary>
    public float angleSpeed;

    public string rotateCurveName = "";
    public double rotateCurveStartTime;
    public float rotateCurveTimeFactor;
    public float rotateCurveRatio;

    MoveContext() { }

    public static MoveContext Rent(EMoveMode moveMode, ERotateMode rotateMode)
    {
        var ctx = pool_.Rent();
        ctx.moveMode = moveMode;
        ctx.rotateMode = rotateMode;
        ctx.predictTime = DefaultPredictTime;
        return ctx;
    }

    public static void Return(ref MoveContext? ctx) => pool_.Return(ref ctx);

    public void OnRent() { }

    public void OnRecycle()
    {
        this.Reset();
        moveOption = default;
        isNeedPredictMove = isNeedPredictRotate = isCurveLengthOnly = isScaleWithBody = isAutoRot = false;
        targetPosition = direction = curveRatio = attachVelocity = Vector3.Zero;
        glideInput = Vector2.Zero;
        targetRotation = Quaternion.Identity;
        curveName = rotateCurveName = "";
        curveStartTime = rotateCurveStartTime = 0;
        queueUuid = 0;
        parabolaSimulateType = default;
        speed = curveTimeFactor = verticalSpeed = verticalAccelerate = horizontalSpeed = horizontalAccelerate = windDragCoefficient
            = horizontalStartSpeed = pitchAngle = stiffFlowRadius = stiffFlowSpeed = angleSpeed = rotateCurveTimeFactor = rotateCurveRatio = 0;
    }

    public void Recycle() => pool_.Recycle(this);
}
