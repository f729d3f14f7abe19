using System.Collections.Concurrent;
using System.Runtime.CompilerServices;
using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>The bones of a rig as they are read fastest, side by side. It is made when a body first has the rig, and lives as long as the blob.</summary>
sealed class RigRows
{
    static readonly ConcurrentDictionary<nint, RigRows> all = [];

    readonly LocalTransform[] rest;
    readonly Hash128[] names;
    readonly (int Bone, int Parent)[] steps, levels;
    readonly (int First, int Count)[] below;

    /// <summary>How each bone stands to its parent when nothing moves it.</summary>
    public ReadOnlySpan<LocalTransform> Rest => rest;
    public ReadOnlySpan<Hash128> Names => names;

    public static RigRows Of(ref RigDefinitionBlob rig) => all.TryGetValue(AddressOf(ref rig), out var known) ? known : all.GetOrAdd(AddressOf(ref rig), new RigRows(ref rig));

    /// <summary>Before the memory of a rig is freed.</summary>
    public static void Drop(BlobRef<RigDefinitionBlob> rig) => all.TryRemove(rig.Address, out _);

    RigRows(ref RigDefinitionBlob rig)
    {
        var bones = rig.bones.AsSpan();
        (rest, names, steps, below) = (new LocalTransform[bones.Length], new Hash128[bones.Length], new (int, int)[bones.Length], new (int, int)[bones.Length]);
        for (var i = 0; i < bones.Length; i++)
            (rest[i], names[i]) = (new() { Position = bones[i].refPose.pos, Rotation = bones[i].refPose.rot, Scale = bones[i].refPose.scale }, bones[i].hash);
        var open = new Stack<int>([0]);
        for (var count = 0; open.TryPop(out var bone); count++)
        {
            (steps[count], below[bone]) = ((bone, bones[bone].parentBoneIndex), (count, 1));
            foreach (var child in bones[bone].childIndex.AsSpan())
                open.Push(child);
        }
        for (var i = steps.Length - 1; i > 0; i--)
            below[steps[i].Parent].Count += below[steps[i].Bone].Count;
        var depths = new int[bones.Length];
        foreach (var (bone, parent) in steps.AsSpan(1))
            depths[bone] = depths[parent] + 1;
        levels = [.. steps.OrderBy(step => depths[step.Bone])];
    }

    /// <returns>a bone and all that hang on it, parents first</returns>
    public ReadOnlySpan<(int Bone, int Parent)> From(int bone) => bone == 0 ? levels : steps.AsSpan(below[bone].First, below[bone].Count);

    static unsafe nint AddressOf(ref RigDefinitionBlob rig) => (nint)Unsafe.AsPointer(ref rig);
}
