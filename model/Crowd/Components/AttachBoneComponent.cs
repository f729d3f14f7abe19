using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>The bone that a body hangs on; its own place counts from there.</summary>
public struct AttachBoneComponent : IComponent
{
    /// <summary>None for a body that stands by itself.</summary>
    public Entity model;
    public int boneIndex;

    /// <summary>How many hang above it. Places are found in this order.</summary>
    public int depth;
}
