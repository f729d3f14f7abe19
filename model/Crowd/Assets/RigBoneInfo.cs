using System.Runtime.InteropServices;
using VeltEngine.Entities;

namespace Orvex.ZGame;

[StructLayout(LayoutKind.Sequential, Pack = 4)]
public struct RigBoneInfo : IBinarySearch<Hash128>
{
    public Hash128 hash;

    /// <summary>Below 0 for the body itself.</summary>
    public int parentBoneIndex;

    /// <summary>How it stands to its parent when nothing moves it.</summary>
    public BoneTransform refPose;

    /// <summary>Below 0 for what people have no name for.</summary>
    public int humanBodyPart;
    public BlobArray<int> childIndex;

    public readonly Hash128 Key => hash;
}
