using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>The bones that a layer moves.</summary>
public struct AvatarMaskBlob
{
    public BlobArray<Hash128> includedBoneHashes;

    /// <summary>A bit for each part of a human body.</summary>
    public uint humanBodyPartsAvatarMask;

    /// <param name="bodyPart">below 0 for what people have no name for: such bones are listed</param>
    public bool Has(Hash128 bone, int bodyPart) => bodyPart >= 0 ? (humanBodyPartsAvatarMask >> bodyPart & 1) != 0 : includedBoneHashes.AsSpan().Contains(bone);
}
