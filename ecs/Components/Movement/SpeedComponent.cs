/*
 * Keeps what animation speed is worked out from: factors, and reciprocals of walk, run and dash
 * velocities. The entity's own model and its summon model have separate sets.
 */
namespace Orvex.ZGame;

public struct SpeedComponent
{
    public float AnimResFactor;
    public float MoveAnimModelFactor;
    public float MoveAnimSpeedTypeFactor;
    public float SummonModelMoveAnimSpeedTypeFactor;
    /// <summary>
    /// Marks the speed-type factor alone as stale, apart from Dirty.
    /// </summary>
    public bool MoveAnimSpeedTypeFactorDirty;
    public float ModelWalkVelocityReciprocal;
    public float ModelRunVelocityReciprocal;
    public float ModelDashVelocityReciprocal;
    public float ModelMoveAnimMaxFactor;
    public float SummonModelWalkVelocityReciprocal;
    public float SummonModelRunVelocityReciprocal;
    public float SummonModelDashVelocityReciprocal;
    public float SummonModelMoveAnimMaxFactor;
    public float AnimSpeed;
    public bool Dirty;
}
