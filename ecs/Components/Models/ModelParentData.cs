/*
 * Compares parent links by value, so that an unchanged link can be recognised.
 */
namespace Orvex.ZGame;

public partial struct ModelParentData : IEquatable<ModelParentData>
{
    /// <summary>Exact, unlike the comparison of vectors by operator.</summary>
    public readonly bool Equals(ModelParentData other) =>
        ModelUuid == other.ModelUuid && TransName == other.TransName && LocalPos.Equals(other.LocalPos) && LocalRot.Equals(other.LocalRot)
        && LocalScale.Equals(other.LocalScale) && IsRideMode == other.IsRideMode;

    public override readonly bool Equals(object? obj) => obj is ModelParentData other && Equals(other);

    /// <summary>
    /// Position and rotation are left out: links that differ just there share a hash, and Equals
    /// tells them apart.
    /// </summary>
    public override readonly int GetHashCode() => HashCode.Combine(ModelUuid, TransName, LocalScale, IsRideMode);
}
