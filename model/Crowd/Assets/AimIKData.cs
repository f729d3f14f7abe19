using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>The bones that turn to what a body looks at.</summary>
public struct AimIKData
{
    /// <summary>Radians, least and most.</summary>
    public Vector2 angleLimits;
    public BlobArray<AimIKBoneData> aimBones;

    internal bool IsSound(int boneCount)
    {
        foreach (var bone in aimBones.AsSpan())
            if ((uint)bone.boneIndex >= (uint)boneCount)
                return false;
        return true;
    }
}
