using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>The bones that a layer moves.</summary>
public struct AvatarMaskBlob
{
    public BlobArray<Hash128> includedBoneHashes;

    /// <summary>A bit for each part of a human body.</summary>
    public uint humanBodyPartsAvatarMask;
}
