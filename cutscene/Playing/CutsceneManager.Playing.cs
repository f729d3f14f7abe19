using DAraz;
using DAraz.Pool;
using Halvor;
using VeltEngine;
using VeltEngine.Timeline;

namespace Orvex.ZGame.Timeline;

partial class CutsceneManager
{
    /// <summary>Plays a cutscene from its beginning to its end, after which it is gone.</summary>
    /// <param name="needCheckLoading">waits for a loading screen to go</param>
    /// <returns>false when nothing will play, so that nobody hears of its end</returns>
    public async VeltTask<bool> PlayCutscene(CutsceneDesc desc, bool needCheckLoading)
    {
        var (id, user, canSkip) = (desc.Id, desc.User ??= this, desc.OverrideCanSkip);
        try
        {
            if (!await LoadCutsceneGo(desc))
                return false;
            var cutscene = cutsceneDict_[id];
            (cutscene.player, cutscene.OverrideCanSkip) = (user, canSkip);
            cutscene.Controller!.RestoreWrap(isEndless: user != this);
            if (!needCheckLoading || !SceneSwitchController.Instance.IsShowLoadingUI)
                Begin(id);
            else
            {
                if (waitingCutsceneId_ != 0 && waitingCutsceneId_ != id)
                    StopCutscene(waitingCutsceneId_, false, cutsceneDict_[waitingCutsceneId_].player);
                waitingCutsceneId_ = id;
            }
            return true;
        }
        catch (ZCancelException)
        {
            return false;
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, $"{e.Message}\n{e.StackTrace}");
            StopCutscene(id, false, user);
            return false;
        }
    }

    /// <summary>The cutscene that belongs to a scene plays once the scene is there, unless the player has seen it.</summary>
    public async VeltTask PlayCutsceneOnLoadScene(SceneTableBase sceneConfig)
    {
        var id = sceneConfig.CutsceneId;
        if (id < 1 || IsSeen(id))
            return;
        var desc = ZObjectPool<CutsceneDesc>.Shared.Rent();
        (desc.Id, desc.OnStop) = (id, OnCutsceneStop(id));
        try
        {
            await PlayCutscene(desc, false);
        }
        finally
        {
            desc.Recycle();
        }
    }

    /// <summary>Plays what is loaded. One that plays already goes on from the new time, for the new player.</summary>
    public void Play(int id, float startTime, object? player = null)
    {
        if (!TryGetReady(id, out var cutscene))
            return;
        if (waitingCutsceneId_ == id)
            waitingCutsceneId_ = 0;
        cutscene.player = player ?? this;
        var wasRunning = cutscene.IsRunning;
        cutscene.IsRunning = true;
        cutscene.Controller!.Play(startTime, wasRunning);
        if (!wasRunning)
        {
            RefreshState();
            TakeStage(cutscene);
        }
        cutscene.OnPlay?.Invoke();
        OnCutscenePlay?.Invoke(id);
    }

    /// <summary>The picture stands still.</summary>
    public void Pause(int id)
    {
        if (!TryGetReady(id, out var cutscene))
            return;
        cutscene.Controller!.Pause();
        cutscene.OnPause?.Invoke();
    }

    public void Resume(int id)
    {
        if (!TryGetReady(id, out var cutscene))
            return;
        cutscene.Controller!.Resume();
        cutscene.OnResume?.Invoke();
    }

    /// <summary>The player has had enough. A number that nobody knows, such as 0, means all that play.</summary>
    public void Skip(int id)
    {
        foreach (var cutscene in cutsceneDict_.TryGetValue(id, out var named) ? [named] : cutsceneDict_.Values.ToArray())
            if (cutscene.Controller is { IsPlaying: true } controller)
            {
                controller.Skip();
                cutscene.OnSkip?.Invoke();
            }
    }

    /// <summary>Cameras that follow somebody stay where they are.</summary>
    public void StopCameraFollow(int id)
    {
        if (TryGetReady(id, out var cutscene))
            cutscene.Controller!.StopCameraFollow();
    }

    /// <summary>For this playing only. The timeline has to be built again to follow.</summary>
    internal void SetMuted(int id, TrackAsset track, bool isMuted) => cutsceneDict_[id].SetMuted(track, isMuted);

    void Begin(int id)
    {
        var canSkip = cutsceneDict_[id].OverrideCanSkip;
        Play(id, 0, cutsceneDict_[id].player);
        CallLuaBridge.SendEvent("ON_PLAY_CUTSCENE", id, false, canSkip);
    }

    bool TryGetReady(int id, out CutsceneDesc cutscene) =>
        cutsceneDict_.TryGetValue(id, out cutscene!) && !cutscene.IsLoading && cutscene.Controller is { } controller && controller;
}
