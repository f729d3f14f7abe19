using DAraz;
using DAraz.Pool;
using Halvor;
using VeltEngine;
using VeltEngine.Timeline;

namespace Orvex.ZGame.Timeline;

/// <summary>
/// A cutscene that is loaded, or the wish for one. Who wants it rents a record, fills in the number of the cutscene and its callbacks, and gives
/// the record back when the call that takes it has ended: the manager keeps a copy.
/// </summary>
public sealed class CutsceneDesc : IObjPooled
{
    /// <summary>What the playing has changed about tracks, which all playings share.</summary>
    readonly Dictionary<TrackAsset, bool> wasMuted = [];

    public int Id;
    public CutsceneTableBase? Config;

    /// <summary>-1 as the row says, 0 weapons stay, 1 clones come without them, 2 all bodies do.</summary>
    public int OverrideHideWeapons = -1;

    /// <summary>For the screen that offers to skip; -1 says nothing.</summary>
    public int OverrideCanSkip = -1;

    public bool IsRunning, IsLoading;

    /// <summary>A stage for any body, at any place.</summary>
    public bool IsTemplate;

    public bool IsPreload;
    public TimelineController? Controller;

    /// <summary>Its effects, where they come in an object of their own.</summary>
    public Scenode? FxGo;

    public Action? OnInited, OnUnInited, OnPlay, OnSkip, OnPause, OnResume;

    /// <summary>Comes once, at the next stop.</summary>
    public Action? OnStop;

    /// <summary>It has played to its end, and is gone.</summary>
    public Action? OnComplete;

    public Action? OnUnLoad;

    /// <summary>The callbacks of those who came before no longer count.</summary>
    public bool ResetCallback;

    public Action<Scenode>? OnPrepared;

    /// <summary>Places the cutscene and gives it its bodies.</summary>
    public Action<TimelineController>? BeforeInit;

    public ZCancelSource? CancelSource;

    /// <summary>Who wants it. It stays loaded until all have given it back, and goes on until that one stops it who plays it. Null is the world.</summary>
    public object? User;

    /// <summary>Tells uses of the record apart.</summary>
    internal int run;

    internal readonly HashSet<object> users = [];
    internal object? player;
    internal ulong ignoredInput;

    static int runs;

    /// <summary>Somebody has destroyed it: its scene may have gone.</summary>
    internal bool IsGone => !IsLoading && !Controller;

    /// <summary>All that counts beyond the request.</summary>
    public void Copy(CutsceneDesc source)
    {
        (Id, Config, IsTemplate, IsPreload) = (source.Id, source.Config, source.IsTemplate, source.IsPreload);
        (OverrideHideWeapons, OverrideCanSkip) = (source.OverrideHideWeapons, source.OverrideCanSkip);
        SetCallback(source);
    }

    public void SetCallback(CutsceneDesc source)
    {
        (OnInited, OnUnInited, OnPlay, OnStop, OnSkip, OnPause) = (source.OnInited, source.OnUnInited, source.OnPlay, source.OnStop, source.OnSkip, source.OnPause);
        (OnResume, OnComplete, OnUnLoad) = (source.OnResume, source.OnComplete, source.OnUnLoad);
    }

    /// <summary>Somebody else waits for the next stop as well, or the same one again.</summary>
    internal void AddStop(Action? onStop)
    {
        if (onStop != null && OnStop?.GetInvocationList().Contains(onStop) != true)
            OnStop += onStop;
    }

    internal void SetMuted(TrackAsset track, bool isMuted)
    {
        wasMuted.TryAdd(track, track.Muted);
        track.Muted = isMuted;
    }

    internal void ResetMuted()
    {
        foreach (var (track, isMuted) in wasMuted)
            track.Muted = isMuted;
        wasMuted.Clear();
    }

    public void OnRent()
    {
        CancelSource = ZCancelSource.Rent();
        run = ++runs;
    }

    public void OnRecycle()
    {
        ZCancelSource.Return(ref CancelSource);
        users.Clear();
        (Id, Config, Controller, FxGo, User, player, ignoredInput) = (0, null, null, null, null, null, 0);
        (OverrideHideWeapons, OverrideCanSkip) = (-1, -1);
        IsRunning = IsLoading = IsTemplate = IsPreload = ResetCallback = false;
        (OnInited, OnUnInited, OnPlay, OnStop, OnSkip, OnPause) = (null, null, null, null, null, null);
        (OnResume, OnComplete, OnUnLoad, OnPrepared, BeforeInit) = (null, null, null, null, null);
    }

    public void Recycle() => ZObjectPool<CutsceneDesc>.Shared.Recycle(this);
}
