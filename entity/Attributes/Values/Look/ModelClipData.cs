namespace Orvex.ZGame;

/// <summary>Cuts off what is below a height.</summary>
public struct ModelClipData : IEquatable<ModelClipData>
{
    public Vector4 param;

    /// <summary>The renderers that it is for.</summary>
    public EModelRenderMask Mask;

    public readonly bool Equals(ModelClipData other) => param == other.param && Mask == other.Mask;

    public override readonly bool Equals(object? obj) => obj is ModelClipData other && Equals(other);

    public override readonly int GetHashCode() => HashCode.Combine(Mask);
}
