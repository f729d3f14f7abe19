/*
 * Pairs a flip switch with a parameter vector and compares both.
 */
namespace Orvex.ZGame;

/// <summary>How a decal or a feature sits on the face.</summary>
public struct ModelFaceHandleData(bool openFlip, Vector4 param) : IEquatable<ModelFaceHandleData>
{
    public bool OpenFlip = openFlip;
    public Vector4 Param = param;

    public readonly bool Equals(ModelFaceHandleData other) => OpenFlip == other.OpenFlip && Param == other.Param;

    public override readonly bool Equals(object? obj) => obj is ModelFaceHandleData other && Equals(other);

    /// <summary>
    /// Param stays out of the hash, so values that differ only in it are told apart by Equals.
    /// </summary>
    public override readonly int GetHashCode() => OpenFlip.GetHashCode();
}
