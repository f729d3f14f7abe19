using System.Runtime.InteropServices;
using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>Where the bones of a body are, seen from the body. One that nobody sees keeps its last pose.</summary>
public unsafe struct RigPoseComponent : IComponent
{
    Matrix4x4* places;
    int count;

    /// <summary>By their numbers in the rig.</summary>
    public readonly Span<Matrix4x4> Places => new(places, count);

    /// <param name="boneCount">at rest until the body moves</param>
    public static RigPoseComponent Rent(int boneCount) => new() { places = (Matrix4x4*)NativeMemory.Alloc((nuint)boneCount, (nuint)sizeof(Matrix4x4)), count = boneCount };

    public void Free()
    {
        NativeMemory.Free(places);
        this = default;
    }
}
