using System.Buffers.Binary;
using System.IO.Hashing;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace VeltEngine;

/// <summary>Names and places of a skeleton's bones, shared by all bodies that have the same, with the clips that were matched to them.</summary>
sealed class SkeletonLayout
{
    /// <summary>Position, rotation and scale.</summary>
    public const int ChannelsOfBone = 3;

    static readonly Dictionary<UInt128, WeakReference<SkeletonLayout>> known = [];
    static readonly XxHash128 hash = new();
    static int nextCleaning = 64;

    readonly Dictionary<string, int> byPath = [], byName = [];
    readonly ConditionalWeakTable<AnimationClip, int[]> clips = [];

    SkeletonLayout(List<Transform> bones)
    {
        for (var i = 0; i < bones.Count; i++)
        {
            byPath.TryAdd(PathOf(bones[i], bones[0]), i);
            // The root may bear any name.
            if (i > 0)
                byName.TryAdd(bones[i].Name, i);
        }
    }

    public static SkeletonLayout Of(List<Transform> bones)
    {
        var signature = Sign(bones);
        if (known.TryGetValue(signature, out var reference) && reference.TryGetTarget(out var layout))
            return layout;
        if (known.Count >= nextCleaning)
        {
            foreach (var (key, old) in known)
                if (!old.TryGetTarget(out _))
                    known.Remove(key);
            nextCleaning = Math.Max(known.Count * 2, 64);
        }
        known[signature] = new(layout = new SkeletonLayout(bones));
        return layout;
    }

    /// <summary>By its path, else by its last name: a clip also fits bodies whose skeleton hangs elsewhere. -1 for none.</summary>
    public int Find(string path)
    {
        if (byPath.TryGetValue(path, out var index))
            return index;
        return path.Length > 0 && byName.TryGetValue(path[(path.LastIndexOf('/') + 1)..], out index) ? index : -1;
    }

    /// <summary>Which channel each track of a clip moves; -1 for those without one here.</summary>
    public int[] ChannelsOf(AnimationClip clip)
    {
        if (clips.TryGetValue(clip, out var channels))
            return channels;
        channels = Array.ConvertAll(clip.Tracks, track => track.Kind < TrackKind.Property && Find(track.Path) is var bone and >= 0 ? bone * ChannelsOfBone + (int)track.Kind : -1);
        clips.Add(clip, channels);
        return channels;
    }

    static string PathOf(Transform bone, Transform root)
    {
        var path = "";
        for (var at = bone; !ReferenceEquals(at, root); at = at.Parent!)
            path = path == "" ? at.Name : $"{at.Name}/{path}";
        return path;
    }

    static UInt128 Sign(List<Transform> bones)
    {
        hash.Reset();
        Span<byte> children = stackalloc byte[4];
        for (var i = 0; i < bones.Count; i++)
        {
            if (i > 0)
                hash.Append(MemoryMarshal.AsBytes(bones[i].Name.AsSpan()));
            BinaryPrimitives.WriteInt32LittleEndian(children, ~bones[i].ChildCount);
            hash.Append(children);
        }
        return hash.GetCurrentHashAsUInt128();
    }
}
