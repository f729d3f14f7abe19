namespace Orvex.ZGame;

/// <summary>A template that runs, and for how many seconds.</summary>
public record struct RuntimeTemplate(CameraMovementConfig Config, float CostTime)
{
    public readonly float CurveValue => CurveValueWithOffset(0);

    /// <summary>What the curve said some seconds ago; 1 without a curve, or without time for it.</summary>
    public readonly float CurveValueWithOffset(float offset) =>
        Config is { alertCurve: { } curve, duration: not 0 } ? curve.Evaluate(MathF.Max(CostTime - offset, 0) / Config.duration) : 1;
}
