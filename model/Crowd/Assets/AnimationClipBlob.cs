using System.Runtime.InteropServices;
using VeltEngine.Entities;

namespace Orvex.ZGame;

[StructLayout(LayoutKind.Sequential, Pack = 4)]
public struct AnimationClipBlob
{
    const int Looped = 1, LoopPoseBlend = 2, HasRootMotionCurves = 3;

    /// <summary>By <see cref="TwoBoneIKTag"/>: the curves that say how firmly a limb is led.</summary>
    public static readonly Hash128[] IKWeightHashes = [NameOf("LeftFootIK"), NameOf("RightFootIK"), NameOf("LeftHandIK"), NameOf("RightHandIK")];

    public Hash128 hash;

    /// <summary>Each at the place that the seed table gives its bone.</summary>
    public BlobArray<BoneClipBlob> bones;
    public BlobArray<HashSeed> bonesPerfectHashSeedTable;
    public BlobArray<BoneClipBlob> curves, ikCurves;
    public BlobArray<AnimationEventBlob> events;
    public uint flags;

    /// <summary>A share of the length by which the clip begins later.</summary>
    public float cycleOffset;

    /// <summary>Seconds.</summary>
    public float length;

    /// <summary>When the clip shows the pose that additive layers leave out.</summary>
    public float additiveReferencePoseTime;

    public bool looped { readonly get => GetFlag(Looped); set => SetFlag(Looped, value); }
    public bool loopPoseBlend { readonly get => GetFlag(LoopPoseBlend); set => SetFlag(LoopPoseBlend, value); }
    public bool hasRootMotionCurves { readonly get => GetFlag(HasRootMotionCurves); set => SetFlag(HasRootMotionCurves, value); }

    /// <summary>It takes time, and its curves are for numbers that bones have.</summary>
    public bool IsSound()
    {
        foreach (ref var bone in bones.AsSpan())
            foreach (ref var curve in bone.animationCurves.AsSpan())
                if ((uint)curve.channelIndex > (curve.bindingType is BindingType.Translation or BindingType.Scale ? 2u : 3u))
                    return false;
        return length > 0 && float.IsFinite(length);
    }

    /// <returns>a place in <see cref="bones"/>; -1 when the clip leaves the bone alone</returns>
    public int IndexOf(Hash128 boneHash)
    {
        if (bonesPerfectHashSeedTable.Length == 0)
            return -1;
        var place = PerfectHash.QueryPerfectHashTable(bonesPerfectHashSeedTable.AsSpan(), new Hash128PerfectHashed(boneHash));
        return (uint)place < (uint)bones.Length && bones[place].hash == boneHash ? place : -1;
    }

    readonly bool GetFlag(int index) => (flags >> index & 1) != 0;

    void SetFlag(int index, bool value) => flags = value ? flags | 1u << index : flags & ~(1u << index);

    internal static Hash128 NameOf(string curve) => new(FixedStringExtensions.CalculateHash32(curve), 0);
}
