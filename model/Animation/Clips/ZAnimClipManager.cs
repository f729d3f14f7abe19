/*
 * Keeps a table of clip lengths, read by InitAsync, and the loaded clips with a count of their
 * users. Both are found by a hash of the address. clipDict_ leads from the hash to clip and count
 * and clipRefDict_ from the clip back to the hash; entries are added and removed in both together,
 * which the counting relies on. LoadClip lends a held clip or loads it, and ReleaseClip counts
 * down and frees the asset at 0. PreloadClips does this for a whole list.
 */
using System.Buffers.Binary;
using System.Runtime.InteropServices;
using DAraz;
using DAraz.Interface;
using DAraz.Pool.Collections;
using VeltEngine;
using ZResource;

namespace Orvex.ZAnim;

/// <summary>
/// Knows how long every clip is, and lends clips out: who got one from <see cref="LoadClip"/> gives it back once with
/// <see cref="ReleaseClip"/>, and the last to do so lets it go.
/// </summary>
public sealed class ZAnimClipManager : ZSingleton<ZAnimClipManager>, ILifecycle, IInitAsync
{
    const string InfoFile = "bin/animinfo";
    /// <summary>
    /// 16 bytes of key, 1 for the loop flag and 4 for the length make 21.
    /// </summary>
    const int RecordSize = 21;

    readonly Dictionary<Hash128, ZAnimInfo> clipInfoDict_ = [];
    /// <summary>
    /// Compares clips as objects, whatever equality they define themselves.
    /// </summary>
    readonly Dictionary<AnimationClip, Hash128> clipRefDict_ = new(ReferenceEqualityComparer.Instance);
    readonly Dictionary<Hash128, (AnimationClip Clip, int Users)> clipDict_ = [];

    readonly record struct ZAnimInfo(bool IsLoop, float Length);

    public void Init() { }

    public async VeltTask InitAsync()
    {
        var file = await ZResLoader.Instance.LoadAssetAsync<LoadedText>(InfoFile, ZCancelSource.NeverCancelToken);
        // The table then stays empty, and lengths are known only for clips that are loaded.
        if (file is null)
            return;
        // A broken file is logged, not thrown: records read before the error stay in the table,
        // and the file is released all the same.
        try
        {
            Read(file.Bytes);
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, e.Message);
        }
        ZResLoader.Instance.ReleaseAsset(ref file);
    }

    public void UnInit()
    {
        foreach (var (clip, _) in clipDict_.Values)
        {
            // A foreach variable cannot be passed by ref, hence the copy. Counts are ignored here,
            // and a ReleaseClip that comes later finds no entry and does nothing.
            var held = clip;
            ZResLoader.Instance.ReleaseAsset(ref held!);
        }
        clipDict_.Clear();
        clipRefDict_.Clear();
        clipInfoDict_.Clear();
    }

    /// <summary>In seconds; 0 for an unknown one.</summary>
    public float GetClipLength(string? address) => GetClipLength(address, out _);

    public float GetClipLength(string? address, out bool isLoop)
    {
        var key = KeyOf(address);
        // The table comes first, so the clip need not be loaded; next a loaded clip is asked
        // itself, and failing both the answer is 0 and no loop.
        if (clipInfoDict_.TryGetValue(key, out var info))
        {
            isLoop = info.IsLoop;
            return info.Length;
        }
        var isLoaded = clipDict_.TryGetValue(key, out var loaded);
        isLoop = isLoaded && loaded.Clip.IsLooping;
        return isLoaded ? loaded.Clip.Length : 0;
    }

    public bool IsClipLoop(string? address)
    {
        GetClipLength(address, out var isLoop);
        return isLoop;
    }

    /// <summary>
    /// Looks at the table alone, so a loaded clip that the table lacks does not count.
    /// </summary>
    public bool IsClipExist(string? address) => clipInfoDict_.ContainsKey(KeyOf(address));

    /// <summary>For a second user of a clip that was lent already.</summary>
    public void RetainClip(AnimationClip? clip)
    {
        // A clip that was not lent from here is ignored. The count is changed in place through the
        // reference, which is valid because each key in clipRefDict_ is also in clipDict_.
        if (clip is not null && clipRefDict_.TryGetValue(clip, out var key))
            CollectionsMarshal.GetValueRefOrNullRef(clipDict_, key).Users++;
    }

    public void ReleaseClip(AnimationClip? clip)
    {
        // The count goes down only if the clip is known. With two users the first release leaves 1
        // and returns; the second reaches 0 and goes on to free the clip.
        if (clip is null || !clipRefDict_.TryGetValue(clip, out var key) || --CollectionsMarshal.GetValueRefOrNullRef(clipDict_, key).Users > 0)
            return;
        clipRefDict_.Remove(clip);
        clipDict_.Remove(key);
        ZResLoader.Instance.ReleaseAsset(ref clip);
    }

    /// <returns>null where there is none, which is no error</returns>
    public VeltTask<AnimationClip?> LoadClip(string clipName, ZCancelSource cancelSource)
    {
        var key = KeyOf(clipName);
        // A held clip is given at once, with one more user, and needs no token; a token is made
        // only for a real load.
        return Take(key) is { } held ? VeltTask<AnimationClip?>.FromResult(held) : Load(key, clipName, cancelSource.CreateToken());
    }

    /// <summary>Adds the clips that there are to the list, in their order.</summary>
    public async VeltTask PreloadClips(IReadOnlyList<string>? clipNames, ZList<AnimationClip> clips, ZCancelSource cancelSource)
    {
        if (clipNames is not { Count: > 0 })
            return;
        var loads = new VeltTask<AnimationClip?>[clipNames.Count];
        // All loads are started before the first is awaited, so they run side by side while the
        // results keep the order of the names.
        for (var i = 0; i < loads.Length; i++)
            loads[i] = string.IsNullOrEmpty(clipNames[i]) ? default : LoadClip(clipNames[i], cancelSource);
        var loaded = new List<AnimationClip>(loads.Length);
        ZCancelException? canceled = null;
        // Each load is awaited even after one was cancelled, because another may still have
        // succeeded and counted a user that has to be given back.
        foreach (var load in loads)
            try
            {
                if (await load is { } clip)
                    loaded.Add(clip);
            }
            catch (ZCancelException e)
            {
                canceled = e;
            }
            catch (Exception e)
            {
                // Costs only this one clip; the others are still delivered.
                ZDebug.LogError(e, e.Message);
            }
        // All or nothing: after a cancel the loaded clips are released and the caller's list stays
        // as it was.
        foreach (var clip in loaded)
            if (canceled == null)
                clips.Add(clip);
            else
                ReleaseClip(clip);
        if (canceled != null)
            throw canceled;
    }

    async VeltTask<AnimationClip?> Load(Hash128 key, string address, uint token)
    {
        if (string.IsNullOrEmpty(address))
        {
            // The token would otherwise go to the loader, so here it has to be released by hand.
            ZCancelSource.ReleaseToken(token);
            return null;
        }
        var clip = await ZResLoader.Instance.LoadAssetAsync<AnimationClip>(address, token, allowFail: true);
        if (clip is null)
            return null;
        // Another load of the same clip may have been quicker.
        if (Take(key) is { } held)
        {
            // Say two callers load the same clip: the first enters it with 1 user, the second
            // finds it, raises that to 2 and hands its own asset back, so that one loaded asset
            // stands behind each entry.
            ZResLoader.Instance.ReleaseAsset(ref clip);
            return held;
        }
        // Add throws on a key that is there already; no await may come between the check above and
        // here.
        clipDict_.Add(key, (clip, 1));
        clipRefDict_.Add(clip, key);
        return clip;
    }

    AnimationClip? Take(Hash128 key)
    {
        // Refers to the entry itself, so raising the count needs no second lookup. It must not be
        // used after entries are added or removed.
        ref var held = ref CollectionsMarshal.GetValueRefOrNullRef(clipDict_, key);
        if (System.Runtime.CompilerServices.Unsafe.IsNullRef(ref held))
            return null;
        held.Users++;
        return held.Clip;
    }

    static Hash128 KeyOf(string? address)
    {
        if (string.IsNullOrEmpty(address))
            return default;
        FixedString128 text = address;
        // Hashes the UTF-8 bytes; the keys in the info file have to be made in the same way, or no
        // clip is found there.
        return Hash128.Compute(text.Utf8);
    }

    /// <summary>A count, then for each clip its key, whether it repeats, and its length.</summary>
    void Read(ReadOnlySpan<byte> file)
    {
        // Little-endian throughout. Two clips take 4 + 2 * 21 = 46 bytes. A file that is too short
        // or has a key twice throws, which InitAsync catches.
        var count = BinaryPrimitives.ReadInt32LittleEndian(file);
        file = file[4..];
        for (var i = 0; i < count; i++, file = file[RecordSize..])
            clipInfoDict_.Add(new(BinaryPrimitives.ReadUInt64LittleEndian(file), BinaryPrimitives.ReadUInt64LittleEndian(file[8..])),
                new(file[16] != 0, BinaryPrimitives.ReadSingleLittleEndian(file[17..])));
    }
}
