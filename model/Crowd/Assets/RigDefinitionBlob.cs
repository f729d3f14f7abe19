using System.Runtime.InteropServices;
using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>The bones of a body. The first one is the body itself; the others follow by their hashes.</summary>
[StructLayout(LayoutKind.Sequential, Pack = 4)]
public struct RigDefinitionBlob
{
    public const int MostBones = ushort.MaxValue;

    public Hash128 hash;
    public BlobArray<RigBoneInfo> bones;
    public BlobPtr<HumanData> humanData;
    public BlobPtr<AimIKData> aimIKData;
    public BlobPtr<TwoBoneIKData> twoBoneIKData;

    /// <summary>The bone that takes the body along.</summary>
    public int rootBoneIndex;

    /// <param name="boneHash">zero for the body itself</param>
    /// <returns>-1 for none</returns>
    public int IndexOf(Hash128 boneHash) => bones.Length == 0 ? -1 : boneHash == default ? 0
        : BinarySearchHelper.BinarySearch<RigBoneInfo, Hash128>(bones.AsSpan()[1..], boneHash) is var found and >= 0 ? found + 1 : -1;

    public bool HasRigBone(Hash128 boneHash) => IndexOf(boneHash) >= 0;

    /// <summary>All bones hang below the first one, and whatever names a bone names one of these.</summary>
    public bool IsSound()
    {
        var all = bones.AsSpan();
        if (all.Length is 0 or > MostBones || all[0].parentBoneIndex >= 0 || (uint)rootBoneIndex >= (uint)all.Length)
            return false;
        for (var i = 2; i < all.Length; i++)
            if (all[i].hash.CompareTo(all[i - 1].hash) <= 0)
                return false;
        return IsTree(all) && (!humanData.IsValid || humanData.Value.humanRotData.Length >= all.Length)
            && (!aimIKData.IsValid || aimIKData.Value.IsSound(all.Length)) && (!twoBoneIKData.IsValid || twoBoneIKData.Value.IsSound(all.Length));
    }

    static bool IsTree(Span<RigBoneInfo> all)
    {
        var reached = new int[all.Length];
        var isReached = new bool[all.Length];
        var count = 1;
        for (var i = 0; i < count; i++)
            foreach (var child in all[reached[i]].childIndex.AsSpan())
            {
                if ((uint)child >= (uint)all.Length || isReached[child] || all[child].parentBoneIndex != reached[i])
                    return false;
                (isReached[child], reached[count++]) = (true, child);
            }
        return count == all.Length;
    }
}
