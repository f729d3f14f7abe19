using VeltEngine;

namespace Orvex.ZGame;

/// <summary>How a model fades: from 0, fully there, to 1.</summary>
public struct ModelDisappearData(float startValue, float endValue, float durationTime) : IEquatable<ModelDisappearData>
{
    public float StartValue = startValue;
    public float EndValue = endValue;
    public float DurationTime = durationTime;

    public readonly bool Equals(ModelDisappearData other) =>
        Mathf.Approximately(StartValue, other.StartValue) && Mathf.Approximately(EndValue, other.EndValue)
        && Mathf.Approximately(DurationTime, other.DurationTime);

    public override readonly bool Equals(object? obj) => obj is ModelDisappearData other && Equals(other);

    // Values that are nearly the same are equal, so none of them can tell two apart.
    public override readonly int GetHashCode() => 0;
}
