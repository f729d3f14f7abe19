/*
 * Evaluates a single component curve, either at one time or as the change between two, with times
 * held within its length.
 */
using DAraz.Pool;

namespace Orvex.ZGame;

/// <summary>One number over time.</summary>
public sealed class ZCurveSimple() : ZCurve(1)
{
    public float Evaluate(float time) => Evaluate(0, ClampTime(time));

    public float EvaluateDelta(float startTime, float deltaTime) => Evaluate(startTime + deltaTime) - Evaluate(startTime);

    public override void Recycle() => ZObjectPool<ZCurveSimple>.Shared.Recycle(this);
}
