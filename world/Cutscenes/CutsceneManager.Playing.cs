/*
 * Loads, plays, pauses and stops cutscenes, with one CutsceneDesc for each id in cutsceneDict_ as
 * the shared state. PlayCutscene runs the whole path: LoadCutsceneGo starts a load or joins one,
 * Play starts the director, a loop waits frame by frame for the end, and StopCutscene clears up.
 * Stop ends only the playing, while StopCutscene calls it first and then drops the entry and
 * releases the object. IsRunning pairs the taking of the stage in Play with the giving back in
 * Stop.
 */
using DAraz;
using Halvor;
using Orvex.Utility;
using Quilmet.ZRpc;
using VeltEngine;
using VeltEngine.Timeline;
using ZResource;
using Zservice;

namespace Orvex.ZGame.Timeline;

// A cutscene is an object of the content that carries the director of its timeline.
partial class CutsceneManager
{
    const int LevelEventOfCutscene = 9;

    readonly Dictionary<int, CutsceneDesc> cutsceneDict_ = [];
    bool isStopAll;

    public event Action<int>? OnCutscenePlay, OnCutsceneStopped;

    public bool IsRunning(int id) => cutsceneDict_.TryGetValue(id, out var cutscene) && cutscene.IsRunning;

    /// <summary>Makes a cutscene ready to play, once for all who ask. It stays until <see cref="StopCutscene"/>.</summary>
    /// <returns>null when there is nothing to play, which is logged</returns>
    public async VeltTask<Scenode?> LoadCutsceneGo(int id, ZCancelSource cancelSource)
    {
        if (!cutsceneDict_.TryGetValue(id, out var cutscene) || cutscene.IsGone)
        {
            // Removes an entry whose object has been destroyed, because the Add below throws on a
            // key that is still there. Without an entry it does nothing.
            StopCutscene(id);
            if (CutsceneTableBase.GetTable(false)?.TryGetValue(id, out var row, false) != true)
            {
                ZDebug.LogWarning($"There is no cutscene {id}.");
                return null;
            }
            cutsceneDict_.Add(id, cutscene = new(row!));
            // The load runs beside this method. Its entry is already in the dictionary, so a
            // second caller finds it and waits in the loop below instead of loading again.
            Load(id, cutscene).Forget();
        }
        var token = cancelSource.CreateToken();
        // Load clears IsLoading in its finally block, so those who wait get out after a failed or
        // cancelled load too.
        while (cutscene.IsLoading)
            await ZTaskUtils.NextFrame(FramePhase.Update, token);
        ZCancelSource.ReleaseToken(token);
        return cutscene.Go;
    }

    /// <summary>Plays a cutscene from its beginning to its end, unless somebody stops it before.</summary>
    /// <param name="prepare">gets its object before the first picture</param>
    public async VeltTask PlayCutscene(int id, Action<Scenode>? prepare = null)
    {
        var cancelSource = ZCancelSource.Rent();
        try
        {
            if (await LoadCutsceneGo(id, cancelSource) is not { } go || go.GetComponentInChildren<TimelineDirector>(true) is not { } director)
                return;
            director.Wrap = DirectorWrap.None;
            prepare?.Invoke(go);
            Play(id, 0);
            LuaClient.Instance?.SendEventToLua("ON_PLAY_CUTSCENE", id, true);
            // A paused director is not in the Playing state, so IsPaused has to keep the wait
            // alive. IsRunning comes first because it also proves that the id is still in the
            // dictionary for the indexer.
            while (IsRunning(id) && director && (director.State == DirectorState.Playing || cutsceneDict_[id].IsPaused))
                await ZTaskUtils.NextFrame(FramePhase.Update, ZCancelSource.NeverCancelToken);
        }
        finally
        {
            // Reached on the early return and after an exception as well, so a cutscene that could
            // not be played is cleared up too.
            StopCutscene(id);
            ZCancelSource.Return(ref cancelSource!);
        }
    }

    /// <summary>Tells scripts and the server that the player has seen it, unless his scene has gone meanwhile.</summary>
    public void ReportEnd(int id)
    {
        if (isStopAll)
            return;
        LuaClient.Instance?.SendEventToLua("ON_FINISH_CUTSCENE", id);
        CallLuaBridge.DispatchEvent("level_event", LevelEventOfCutscene, id);
        ServiceRegister.GetWorldProxy(ZRpcCtrl.Instance, true)?.CutScenePlayEnd((uint)id);
    }

    public void StopAllCutscenes()
    {
        isStopAll = true;
        // StopCutscene removes entries, so the walk needs a copy of the keys. Meanwhile isStopAll
        // keeps ReportEnd silent if a listener calls it in answer to a stop.
        foreach (var id in cutsceneDict_.Keys.ToArray())
            StopCutscene(id);
        isStopAll = false;
    }

    /// <summary>One that plays already goes on from the new time.</summary>
    public void Play(int id, float startTime)
    {
        if (!cutsceneDict_.TryGetValue(id, out var cutscene) || cutscene.Director is not { } director)
            return;
        cutscene.Go!.SetActive(true);
        // Only a cutscene that is not running yet is reset and takes the stage. Playing it again,
        // also after a pause, just moves the time, so one Stop is enough to give the stage back.
        if (!cutscene.IsRunning)
        {
            director.Stop();
            cutscene.IsRunning = true;
            SetStage(id, cutscene, true);
        }
        cutscene.IsPaused = false;
        director.Time = startTime;
        director.Play();
        OnCutscenePlay?.Invoke(id);
    }

    /// <summary>The picture stands still.</summary>
    public void Pause(int id)
    {
        if (!cutsceneDict_.TryGetValue(id, out var cutscene) || !cutscene.IsRunning || cutscene.Director is not { } director)
            return;
        cutscene.IsPaused = true;
        director.Pause();
    }

    public void StopPausedCutscenes()
    {
        foreach (var (id, cutscene) in cutsceneDict_.ToArray())
            if (cutscene is { IsRunning: true, IsPaused: true })
                StopCutscene(id);
    }

    /// <summary>Ends the playing; the cutscene stays loaded.</summary>
    public void Stop(int id)
    {
        if (!cutsceneDict_.TryGetValue(id, out var cutscene) || !cutscene.IsRunning)
            return;
        // Cleared before the listeners are told, so one that calls Stop again for this id returns
        // at the check above.
        cutscene.IsRunning = false;
        if (cutscene.Go)
            cutscene.Go!.SetActive(false);
        cutscene.ResetMuted();
        SetStage(id, cutscene, false);
        LuaClient.Instance?.SendEventToLua("ON_STOP_CUTSCENE", id);
        OnCutsceneStopped?.Invoke(id);
    }

    public void StopCutscene(int id)
    {
        Stop(id);
        if (!cutsceneDict_.Remove(id, out var cutscene))
            return;
        ZCancelSource.Return(ref cutscene.CancelSource);
        ZResLoader.Instance.ReleaseInstance(ref cutscene.Go);
    }

    /// <summary>For this playing only. The timeline has to be built again to follow.</summary>
    internal void SetMuted(int id, TrackAsset track, bool isMuted) => cutsceneDict_[id].SetMuted(track, isMuted);

    async VeltTask Load(int id, CutsceneDesc cutscene)
    {
        Scenode? made = null;
        try
        {
            made = await ZResLoader.Instance.CreateInstanceAsync(cutscene.Config.ResPath, cutscene.CancelSource!.CreateToken(), allowFail: true);
            // Has to be set before the next line, because Director searches below Go.
            cutscene.Go = made;
            if (cutscene.Director is { } director)
            {
                // A loaded cutscene waits stopped and hidden until Play activates it.
                director.Stop();
                made!.SetActive(false);
                return;
            }
            ZDebug.LogError(made ? $"Invalid cutscene: {made!.Name}" : $"Failed loading cutscene: {cutscene.Config.ResPath}");
            StopCutscene(id);
        }
        catch (ZCancelException)
        {
        }
        finally
        {
            cutscene.IsLoading = false;
        }
    }

    static void SetStage(int id, CutsceneDesc cutscene, bool isTaken)
    {
        Instance.SetHidingFlags((ContentHidingFlags)cutscene.Config.ContentHiding, isTaken, CameraManager.ECameraCullingType.Cutscene);
        // Zero means that all input is allowed, as when AllowInput contains -1, so there is
        // nothing to block or give back. If AllowInput holds only 3, each bit but bit 3 is set.
        if (cutscene.IgnoredInput != 0)
            ZIgnoreMgr.Instance.SetInputIgnore(cutscene.IgnoredInput, isTaken, EIgnoreMaskSource.ECutScene, id);
    }
}
