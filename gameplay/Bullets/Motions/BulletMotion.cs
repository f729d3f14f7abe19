/*
 * Holds what the motions share: the host, the table row, the speed and the choice of move checks.
 * CreateMotion rents the subclass for a motion type, and OnEnter must follow before the first
 * Update. Update reads whether the bullet may move, settles the speed if the subclass needs one,
 * lets DoMotion ask the move context for a step, and only then accelerates for the next frame.
 * OnExit has to come before Recycle, because it reaches the context through Host.
 */
using DAraz.Pool;
using Halvor;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Flies a bullet for one of its stages: asks in every frame for the next step.</summary>
public abstract class BulletMotion : IObjPooled
{
    const float LogicFrame = 1 / 30f;

    float acceleratedSpeed_;
    float maxSpeed_;

    protected ZEntity Host { get; private set; } = null!;

    protected BulletRunTableBase RunTableRow { get; private set; } = null!;

    protected EBulletShapeType ShapeType { get; private set; }

    protected EBulletType BulletType { get; private set; }

    /// <summary>Metres a second, or degrees for those that circle.</summary>
    protected float CurSpeed { get; private set; }

    protected bool CanMove { get; private set; }

    protected abstract bool NeedSpeed { get; }

    protected MoveContext? Context => Host.MoveModuleComp?.MoveContext;

    /// <returns>null for a type that there is not</returns>
    public static BulletMotion? CreateMotion(EBulletMotionType motionType) => motionType switch
    {
        EBulletMotionType.BulletMotionNormal => ZObjectPool<BulletMotionNormal>.Shared.Rent(),
        EBulletMotionType.BulletMotionLinear => ZObjectPool<BulletMotionLinear>.Shared.Rent(),
        EBulletMotionType.BulletMotionBezier => ZObjectPool<BulletMotionBezier>.Shared.Rent(),
        EBulletMotionType.BulletMotionFollow => ZObjectPool<BulletMotionFollow>.Shared.Rent(),
        EBulletMotionType.BulletMotionSurround => ZObjectPool<BulletMotionSurround>.Shared.Rent(),
        _ => null,
    };

    public virtual void OnEnter(ZEntity host, EBulletType bulletType, EBulletShapeType shapeType, BulletRunTableBase runTableRow)
    {
        (Host, BulletType, ShapeType, RunTableRow) = (host, bulletType, shapeType, runTableRow);
        // Factor reads Host, so the fields are assigned first. The start speed is not limited
        // here; the first updateSpeed does that before a step is made.
        CurSpeed = runTableRow.StartSpeed * Factor(ETempAttrEffectType.TempAttrBulletStartSpeed);
    }

    public void Update(float deltaTime)
    {
        CanMove = Host.GetBulletAttr().CanMove;
        if (NeedSpeed)
            updateSpeed(deltaTime);
        DoMotion(deltaTime);
        if (NeedSpeed)
            accelerateSpeed(deltaTime);
    }

    /// <summary>The bullet has made its step.</summary>
    public virtual void OnMoveCompleted() { }

    public void OnExit() => Context?.Reset();

    public virtual void OnRent() { }

    /// <summary>
    /// CanMove and the two speed limits may stay, since Update writes them again before they are
    /// read.
    /// </summary>
    public virtual void OnRecycle() => (Host, RunTableRow, ShapeType, BulletType, CurSpeed) = (null!, null!, default, default, 0);

    public abstract void Recycle();

    protected abstract void DoMotion(float deltaTime);

    protected EMoveOption getMoveOption()
    {
        var ground = RunTableRow.IsStand ? EMoveOption.ECheckCliff | EMoveOption.EStickGround : 0;
        // A fake bullet with a target skips the field and hit checks; its ground options remain.
        return BulletType == EBulletType.BulletTypeFake && Host.GetAttrTargetId() != 0 ? ground
            : ground | EMoveOption.ECheckField | EMoveOption.ECheckVerHit | EMoveOption.ECheckHorHit;
    }

    /// <summary>
    /// Limits the size and keeps the sign: -12 with a maximum of 10 gives -10.
    /// </summary>
    static float clampSpeedValue(float value, float max) => value == 0 ? 0 : MathF.CopySign(MathF.Min(MathF.Abs(value), MathF.Abs(max)), value);

    /// <summary>
    /// An effect of 0.2 gives 1.2; without the component or the effect the factor is 1.
    /// </summary>
    float Factor(ETempAttrEffectType type) => 1 + (Host.TempAttrComp?.TryGetTempAttrByType(type, ETempAttrType.TempAttrGlobal, 0, out var value) == true ? value : 0);

    /// <summary>What makes the bullet faster works for each frame of the logic, however many are drawn.</summary>
    void updateSpeed(float deltaTime)
    {
        acceleratedSpeed_ = RunTableRow.AcceleratedSpeed * Factor(ETempAttrEffectType.TempAttrBulletAcceleratedSpeed);
        maxSpeed_ = RunTableRow.MaxSpeed * Factor(ETempAttrEffectType.TempAttrBulletMaxSpeed);
        if (CurSpeed == 0)
            return;
        var factor = MathF.Max(1 + Host.GetBulletAttr().SpeedRadio, 0);
        // The exponent is the share of a logic frame: with factor 1.21 a frame of 1/60 s
        // multiplies by 1.1, and two of them by 1.21. A factor of 0 stops the bullet.
        CurSpeed = clampSpeedValue(CurSpeed * MathF.Pow(factor, deltaTime / LogicFrame), maxSpeed_ * factor);
    }

    void accelerateSpeed(float deltaTime)
    {
        var next = CurSpeed + acceleratedSpeed_ * deltaTime;
        // Speed stops at zero instead of changing sign: 2 with -30 over 0.1 s would be -1 and
        // becomes 0.
        CurSpeed = next >= 0 == CurSpeed >= 0 ? next : 0;
    }
}
