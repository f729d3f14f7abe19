using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>A shape that a bone of a body carries.</summary>
public struct ColliderTransformBuffer : IBufferElement
{
    public int colliderTrans;
    public SpringCollider colliderInfo;
}
