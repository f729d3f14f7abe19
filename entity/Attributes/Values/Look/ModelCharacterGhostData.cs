using VeltEngine;

namespace Orvex.ZGame;

public struct ModelCharacterGhostData : IEquatable<ModelCharacterGhostData>
{
    public Vector3 GhostDirValue;
    public Color GhostColor;
    public float Intensity;
    public bool ActiveGhost;

    public readonly bool Equals(ModelCharacterGhostData other) =>
        GhostDirValue == other.GhostDirValue && GhostColor == other.GhostColor && Intensity == other.Intensity && ActiveGhost == other.ActiveGhost;

    public override readonly bool Equals(object? obj) => obj is ModelCharacterGhostData other && Equals(other);

    public override readonly int GetHashCode() => HashCode.Combine(Intensity, ActiveGhost);
}
