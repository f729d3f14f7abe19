using VeltEngine;
using ZPhysx;

namespace Orvex.Physx;

/// <summary>Content with boxes, spheres and capsules only.</summary>
public sealed class SimpleShapeColliderRoot : ColliderRootBase
{
    protected override async VeltTask<IColliderMeshes?> LoadMeshes(SceneDescManaged desc, BinaryReader rest, uint token) => null;
}
