/*
 * Names an adjustment and gives its weight on two axes; both count for equality.
 */
namespace Orvex.ZGame;

/// <summary>One adjustment of a face.</summary>
public struct PinchHeadData(string? adjName, Vector2 weight) : IEquatable<PinchHeadData>
{
    public string? AdjName = adjName;
    public Vector2 Weight = weight;

    /// <summary>
    /// The single weight goes into X: 0.4 becomes (0.4, 0).
    /// </summary>
    public PinchHeadData(string? adjName, float weight) : this(adjName, new Vector2(weight, 0)) { }

    public readonly bool Equals(PinchHeadData other) => AdjName == other.AdjName && Weight == other.Weight;

    public override readonly bool Equals(object? obj) => obj is PinchHeadData other && Equals(other);

    /// <summary>
    /// A null name hashes to 0.
    /// </summary>
    public override readonly int GetHashCode() => AdjName?.GetHashCode() ?? 0;
}
