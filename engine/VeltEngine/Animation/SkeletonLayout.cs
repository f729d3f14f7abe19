using System.Buffers.Binary;
using System.IO.Hashing;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace VeltEngine;

/// <summary>
/// Names and places of a skeleton's bones, shared by all bodies that have the same, and the channels that clips move on them:
/// numbered as clips ask for them, so that few lie between those in use.
/// </summary>
sealed class SkeletonLayout
{
    /// <summary>Channels of the bone that carries all others: the first below the animated object.</summary>
    public const int RootPosition = 0, RootRotation = 1;

    static readonly Dictionary<UInt128, WeakReference<SkeletonLayout>> known = [];
    static readonly XxHash128 hash = new();
    static int nextCleaning = 64;

    readonly Dictionary<string, int> byPath = [], byName = [];
    readonly Dictionary<Channel, int> numbers = [];
    Channel[] channels = new Channel[64];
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
        NumberOf(new(1, TrackKind.Position));
        NumberOf(new(1, TrackKind.Rotation));
    }

    public ReadOnlySpan<Channel> Channels => channels.AsSpan(0, numbers.Count);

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

    /// <summary>Which channel each track of a clip moves; -1 for those without a bone here.</summary>
    public int[] ChannelsOf(AnimationClip clip)
    {
        if (!clips.TryGetValue(clip, out var found))
            clips.Add(clip, found = Array.ConvertAll(clip.Tracks, track => track.Kind switch
            {
                TrackKind.Number => NumberOf(new(-1, track.Kind, "", track.Member)),
                _ when Find(track.Path) is var bone and >= 0 => NumberOf(track.Kind < TrackKind.Property ? new(bone, track.Kind) : new(bone, track.Kind, track.Component, track.Member)),
                _ => -1,
            }));
        return found;
    }

    int NumberOf(Channel channel)
    {
        if (numbers.TryGetValue(channel, out var number))
            return number;
        numbers.Add(channel, number = numbers.Count);
        if (number == channels.Length)
            Array.Resize(ref channels, number * 2);
        channels[number] = channel;
        return number;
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
