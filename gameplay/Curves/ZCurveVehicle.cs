using DAraz.Pool;

namespace Orvex.ZGame;

/// <summary>How a mount handles. Each of its curves lasts as long as its keys do.</summary>
public sealed partial class ZCurveVehicle() : ZCurve(8)
{
    public float GetLength(CurveType curveType) => EndOf((int)curveType);

    public float Evaluate(float time, CurveType curveType) => Evaluate((int)curveType, Math.Clamp(time, 0, MathF.Max(GetLength(curveType), 0)));

    public float EvaluateDelta(float startTime, float deltaTime, CurveType curveType) =>
        Evaluate(startTime + deltaTime, curveType) - Evaluate(startTime, curveType);

    public override void Recycle() => ZObjectPool<ZCurveVehicle>.Shared.Recycle(this);
}
