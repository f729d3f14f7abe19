/*
 * Puts the smaller camp number first, so that (3, 1) and (1, 3) are equal and hash alike when used
 * as a key.
 */
namespace Orvex.ZGame;

/// <summary>Two camps, in whatever order.</summary>
public readonly struct CampKey(int camp1, int camp2) : IEquatable<CampKey>
{
    readonly (int, int) camps_ = camp1 <= camp2 ? (camp1, camp2) : (camp2, camp1);

    public bool Equals(CampKey other) => camps_ == other.camps_;

    public override bool Equals(object? obj) => obj is CampKey other && Equals(other);

    public override int GetHashCode() => camps_.GetHashCode();
}
