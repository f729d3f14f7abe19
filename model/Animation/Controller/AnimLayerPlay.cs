using DAraz;
using DAraz.Pool.Collections;
using Orvex.ZAnim;
using VeltEngine;
using VeltEngine.Playback;

namespace Orvex.ZGame;

/// <summary>What a controller keeps of one layer.</summary>
sealed class AnimLayerPlay(EAnimLayer layer)
{
    ZCancelSource? load, preload;
    ZList<AnimationClip>? preloaded;

    // Sources are pooled: a later load may have got the same one.
    int loads, preloads;

    public EAnimLayer Layer => layer;

    /// <summary>By the number of the state.</summary>
    public Dictionary<int, List<ZAnimTplTrans?>> Transitions { get; } = [];

    /// <summary>What follows when the present state ends.</summary>
    public AnimSequence Sequence { get; } = new();

    /// <summary>What was started last. What it takes the place of is still seen as it fades out, but its end means nothing any more.</summary>
    public PlayState? State
    {
        get;
        set
        {
            if (field != null && !ReferenceEquals(field, value))
                field.OnEnd = null;
            field = value;
        }
    }

    /// <summary>A clip is being loaded that will take over, so that the end of the present state does not count yet.</summary>
    public bool IsWaiting => load != null;

    public Action OnEnd { get; set; } = null!;
    public Action OnLoopEnd { get; set; } = null!;

    public void CancelLoad() => ZCancelSource.Return(ref load);

    /// <returns>null if there is no clip, or if something else was asked for meanwhile</returns>
    public async VeltTask<AnimationClip?> Load(string clip)
    {
        CancelLoad();
        var turn = ++loads;
        load = ZCancelSource.Rent();
        try
        {
            return await ZAnimClipManager.Instance.LoadClip(clip, load);
        }
        finally
        {
            if (turn == loads)
                CancelLoad();
        }
    }

    public async VeltTask Preload(ZList<string> clips)
    {
        ReleaseClips();
        if (clips.Count == 0)
            return;
        var turn = ++preloads;
        preload = ZCancelSource.Rent();
        var loaded = ZList<AnimationClip>.Rent(clips.Count);
        try
        {
            await ZAnimClipManager.Instance.PreloadClips(clips, loaded, preload);
            (preloaded, loaded) = (loaded, null!);
        }
        finally
        {
            ZList.Return(ref loaded!);
            if (turn == preloads)
                ZCancelSource.Return(ref preload);
        }
    }

    public void ReleaseClips()
    {
        ZCancelSource.Return(ref preload);
        ZAnimClips.Return(ref preloaded);
    }

    public void Stop()
    {
        CancelLoad();
        ReleaseClips();
        Sequence.Clear();
        State = null;
    }

    public void Reset()
    {
        Stop();
        Transitions.Clear();
    }
}
