using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>The mesh of a body that its bones move.</summary>
public struct AnimatedSkinnedMeshComponent : IComponent, IEnableable
{
    /// <summary>What the mesh is moved about.</summary>
    public int rootBoneIndexInRig;

    /// <summary>Unset for a mesh that stays as it is.</summary>
    public VersionedExternalBlobPtr<SkinnedMeshInfoBlob> boneInfos;

    /// <summary>Tells for which mesh, and on whom, the <see cref="SkinBoneComponent"/>s were found.</summary>
    internal int foundFor;
}
