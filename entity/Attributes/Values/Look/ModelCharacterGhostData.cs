/*
 * Keeps direction, colour, intensity and switch of a ghost effect, compares them field by field
 * and packs direction and intensity into one vector for shaders.
 */
using VeltEngine;

namespace Orvex.ZGame;

public struct ModelCharacterGhostData : IEquatable<ModelCharacterGhostData>
{
    public Vector3 GhostDirValue;
    public Color GhostColor;
    public float Intensity;
    public bool ActiveGhost;

    /// <summary>Where to and how strongly, as shaders have it.</summary>
    public readonly Vector4 Way => new(GhostDirValue.X, GhostDirValue.Y, GhostDirValue.Z, Intensity);

    public readonly bool Equals(ModelCharacterGhostData other) =>
        GhostDirValue == other.GhostDirValue && GhostColor == other.GhostColor && Intensity == other.Intensity && ActiveGhost == other.ActiveGhost;

    public override readonly bool Equals(object? obj) => obj is ModelCharacterGhostData other && Equals(other);

    /// <summary>
    /// Direction and colour are left out, so values that differ only there share a hash and Equals
    /// decides.
    /// </summary>
    public override readonly int GetHashCode() => HashCode.Combine(Intensity, ActiveGhost);
}
