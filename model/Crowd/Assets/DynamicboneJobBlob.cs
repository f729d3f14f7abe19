using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>A chain of bones that swings.</summary>
public struct DynamicboneJobBlob
{
    /// <summary>What it hangs on; zero for the body itself.</summary>
    public Hash128 rootParentTransform;
    public SpringChain headConfigInfo;
    public BlobArray<SpringBone> particles;

    /// <summary>Their bones; zero for tips.</summary>
    public BlobArray<Hash128> particleTransformArr;

    /// <summary>The only shapes of the body that hold it off, by their places; all if there are none here.</summary>
    public BlobArray<int> colliders;
}
