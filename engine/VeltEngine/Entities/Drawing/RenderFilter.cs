/*
 * Holds the draw settings that all entities of a chunk have in common; the store uses it as a
 * dictionary key to find its number.
 */
namespace VeltEngine.Entities;

public struct RenderFilter : ISharedComponent, IEquatable<RenderFilter>
{
    public int Layer;
    public uint RenderingLayerMask;
    public ShadowCasting Shadows;
    public bool ReceiveShadows;
    public MotionVectorMode Motion;

    /// <summary>
    /// A new field belongs here and in the hash, or filters that differ in it would get the same
    /// number.
    /// </summary>
    public readonly bool Equals(RenderFilter other) =>
        (Layer, RenderingLayerMask, Shadows, ReceiveShadows, Motion) == (other.Layer, other.RenderingLayerMask, other.Shadows, other.ReceiveShadows, other.Motion);
    public override readonly bool Equals(object? other) => other is RenderFilter filter && Equals(filter);
    public override readonly int GetHashCode() => HashCode.Combine(Layer, RenderingLayerMask, Shadows, ReceiveShadows, Motion);
}
