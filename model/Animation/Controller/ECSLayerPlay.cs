using DAraz;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>What a controller of a crowd body keeps of one layer.</summary>
sealed class ECSLayerPlay(EAnimLayer layer)
{
    readonly LoadTurns loads = new(), preloads = new();
    Hash128[] preloaded = [];
    bool hasEnded;

    public EAnimLayer Layer => layer;

    /// <summary>What was started last; invalid for nothing.</summary>
    public ECSAnimState State;

    /// <summary>Where it plays. Arms may take the whole body.</summary>
    public EAnimLayer On;

    /// <summary>It is over, though it may be seen still.</summary>
    public bool IsOver;

    /// <summary>What follows when the present state ends.</summary>
    public AnimSequence Sequence { get; } = new();

    /// <summary>A clip is being loaded that will take over, so that the end of the present state does not count yet.</summary>
    public bool IsWaiting { get; private set; }

    /// <returns>false when the end has to wait for a clip that loads</returns>
    public bool TryEnd()
    {
        hasEnded = IsWaiting;
        return !IsWaiting;
    }

    /// <summary>Nothing comes that was asked for before.</summary>
    /// <returns>whether the present state has ended meanwhile</returns>
    public bool CancelLoad()
    {
        loads.End();
        var isLate = hasEnded;
        IsWaiting = hasEnded = false;
        return isLate;
    }

    /// <returns>unset if there is no clip, or if something else was asked for meanwhile. Else the caller gives it back.</returns>
    public async VeltTask<(ExternalBlobPtr<AnimationClipBlob> Clip, bool IsLate)> Load(string clip)
    {
        CancelLoad();
        IsWaiting = true;
        var turn = loads.Begin();
        var loaded = default(ExternalBlobPtr<AnimationClipBlob>);
        try
        {
            loaded = await ECSModelResourceManager.LoadClip(clip, turn.Source);
        }
        catch (Exception e) when (e is not ZCancelException)
        {
            ZDebug.LogError(e, "playManualStateAsync, clipName={0}", clip);
        }
        if (!turn.IsOver)
            return (loaded, CancelLoad());
        ECSModelResourceManager.ReleaseClip(loaded);
        throw ZCancelSource.CancelException;
    }

    public async VeltTask Preload(IReadOnlyList<string> clips)
    {
        ReleaseClips();
        if (clips.Count == 0)
            return;
        var turn = preloads.Begin();
        var loaded = await ECSModelResourceManager.LoadBatchClips(clips, turn.Source, true);
        if (turn.IsOver)
            Release(loaded);
        else
            preloaded = loaded;
        preloads.End(turn);
    }

    public void ReleaseClips()
    {
        preloads.End();
        Release(preloaded);
        preloaded = [];
    }

    public void Stop()
    {
        CancelLoad();
        ReleaseClips();
        Sequence.Clear();
        (State, IsOver) = (default, false);
    }

    static void Release(Hash128[] clips)
    {
        foreach (var clip in clips)
            ECSModelResourceManager.ReleaseClip(clip);
    }
}
