/*
 * Builds a quaternion from four component curves and measures how far its heading turns.
 */
using DAraz.Pool;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>A turn.</summary>
public sealed class ZCurveRot() : ZCurve(4)
{
    public Quaternion Evaluate(float time)
    {
        time = ClampTime(time);
        return new(Evaluate(0, time), Evaluate(1, time), Evaluate(2, time), Evaluate(3, time));
    }

    public Quaternion EvaluateNormalize(float normalizedTime) => Evaluate(Length * normalizedTime);

    /// <summary>By how many degrees the heading changes, the short way round.</summary>
    public float EvaluateDelta(float startTime, float deltaTime, bool reverse)
    {
        // DeltaAngle wraps at 360: from 350 to 10 degrees it gives 20, not -340, and with reverse
        // -20.
        float from = Evaluate(startTime).EulerAngles.Y, to = Evaluate(startTime + deltaTime).EulerAngles.Y;
        return reverse ? Mathf.DeltaAngle(to, from) : Mathf.DeltaAngle(from, to);
    }

    public override void Recycle() => ZObjectPool<ZCurveRot>.Shared.Recycle(this);
}
