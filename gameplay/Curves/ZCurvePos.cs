/*
 * Turns three component curves into positions and into the movement between two times.
 */
using DAraz.Pool;

namespace Orvex.ZGame;

/// <summary>A way through space.</summary>
public sealed class ZCurvePos() : ZCurve(3)
{
    public Vector3 Evaluate(float time)
    {
        time = ClampTime(time);
        return new(Evaluate(0, time), Evaluate(1, time), Evaluate(2, time));
    }

    public Vector3 EvaluateNormalize(float normalizedTime) => Evaluate(Length * normalizedTime);

    /// <summary>
    /// Both ends are clamped: with a Length of 1, asking for 0.3 from 0.9 on yields only the last
    /// 0.1.
    /// </summary>
    public Vector3 EvaluateDelta(float startTime, float deltaTime) => Evaluate(startTime + deltaTime) - Evaluate(startTime);

    public override void Recycle() => ZObjectPool<ZCurvePos>.Shared.Recycle(this);
}
