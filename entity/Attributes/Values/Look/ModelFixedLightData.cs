namespace Orvex.ZGame;

/// <summary>Light that a model's materials keep wherever it stands.</summary>
public struct ModelFixedLightData : IEquatable<ModelFixedLightData>
{
    public Vector4 LightParms;

    public readonly bool Equals(ModelFixedLightData other) => LightParms == other.LightParms;

    public override readonly bool Equals(object? obj) => obj is ModelFixedLightData other && Equals(other);

    // Values that are nearly the same are equal, so none of them can tell two apart.
    public override readonly int GetHashCode() => 0;
}
