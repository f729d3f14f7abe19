namespace Orvex.Physx;

/// <summary>The colliders of content that comes and goes with the place of the player.</summary>
public sealed class StreamingColliderRoot : ColliderRootWithMeshMapper;
