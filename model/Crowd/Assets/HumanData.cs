using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>How clips that speak of muscles turn the bones of a rig.</summary>
public struct HumanData
{
    /// <summary>For each bone of the rig.</summary>
    public BlobArray<HumanRotationData> humanRotData;
    public BlobArray<int> humanBoneToSkeletonBoneIndices;
}
