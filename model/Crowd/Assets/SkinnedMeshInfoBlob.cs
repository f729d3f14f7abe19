using System.Runtime.InteropServices;
using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>The bones that move a mesh.</summary>
[StructLayout(LayoutKind.Sequential, Pack = 4)]
public struct SkinnedMeshInfoBlob
{
    public Hash128 hash;
    public BlobArray<SkinnedMeshBoneInfo> bones;
}
