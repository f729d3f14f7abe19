using DAraz;
using Halvor;
using Halvor.Table;
using VeltEngine;
using VeltEngine.Timeline;

namespace Orvex.ZGame.Timeline;

/// <summary>A cutscene that is loaded, or on its way.</summary>
sealed class CutsceneDesc(CutsceneTableBase config)
{
    /// <summary>What the playing has changed about tracks, which all playings share.</summary>
    readonly Dictionary<TrackAsset, bool> wasMuted = [];

    public readonly CutsceneTableBase Config = config;
    public readonly ulong IgnoredInput = FindIgnoredInput(config.AllowInput);
    public ZCancelSource? CancelSource = ZCancelSource.Rent();
    public Scenode? Go;
    public bool IsLoading = true, IsRunning, IsPaused;

    /// <summary>Somebody has destroyed it: its scene may have gone.</summary>
    public bool IsGone => !IsLoading && !Go;

    public TimelineDirector? Director => Go ? Go!.GetComponentInChildren<TimelineDirector>(true) : null;

    public void SetMuted(TrackAsset track, bool isMuted)
    {
        wasMuted.TryAdd(track, track.Muted);
        track.Muted = isMuted;
    }

    public void ResetMuted()
    {
        foreach (var (track, isMuted) in wasMuted)
            track.Muted = isMuted;
        wasMuted.Clear();
    }

    /// <summary>All but what is allowed; -1 allows everything.</summary>
    static ulong FindIgnoredInput(Int32Array allowed)
    {
        var ignored = ulong.MaxValue;
        foreach (var input in allowed)
            ignored &= input == -1 ? 0 : ~(1ul << (input & 63));
        return ignored;
    }
}
