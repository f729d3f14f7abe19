using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>A bone that somebody outside follows.</summary>
public struct BoneBindTransformComponent : IBufferElement
{
    public Hash128 hash;
    public int boneIndex;
}
