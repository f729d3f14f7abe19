using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>What swings on a body, and the shapes that it keeps off.</summary>
public struct DynamicboneBlob
{
    /// <summary>Of one chain, and of a body.</summary>
    public const int MostBones = 10, MostColliders = 32;

    public Hash128 hash;
    public BlobArray<DynamicboneJobBlob> parameters;
    public BlobArray<SpringCollider> collidersArray;

    /// <summary>The bones that carry the shapes.</summary>
    public BlobArray<Hash128> colliderTransformArr;

    /// <summary>Bones follow those that they hang on.</summary>
    public bool IsSound()
    {
        foreach (ref var chain in parameters.AsSpan())
        {
            var bones = chain.particles.AsSpan();
            for (var i = 0; i < bones.Length; i++)
                if (bones[i].Parent >= i || bones[i].Parent < 0 != (i == 0))
                    return false;
            if (chain.particleTransformArr.Length != bones.Length)
                return false;
            foreach (var shape in chain.colliders.AsSpan())
                if (shape < 0 || shape >= collidersArray.Length)
                    return false;
        }
        return colliderTransformArr.Length == collidersArray.Length;
    }
}
