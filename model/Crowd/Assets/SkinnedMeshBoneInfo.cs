using System.Runtime.InteropServices;

namespace Orvex.ZGame;

[StructLayout(LayoutKind.Sequential, Pack = 4)]
public struct SkinnedMeshBoneInfo
{
    public Hash128 hash;

    /// <summary>From the mesh to the bone.</summary>
    public SkinMatrix bindPose;
}
