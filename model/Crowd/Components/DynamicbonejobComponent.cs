using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>A chain of a body. Its bones follow those of the chain before it in the body's buffer.</summary>
public struct DynamicbonejobComponent : IBufferElement
{
    public const uint AllColliders = uint.MaxValue;

    public SpringChain chain;

    /// <summary>The bone that it hangs on.</summary>
    public int headRootTransform;
    public int particleCount;

    /// <summary>A bit for each shape of the body that holds it off.</summary>
    public uint colliders;
}
