/*
 * Ends cutscenes, whether they finish, are stopped by their player or go with the scene. Complete
 * and StopCutscene lead through Stop, which checks who plays, to EndPlaying, which undoes the run
 * and tells the listeners; unloading comes after that. StopAllCutscenes raises isStopAll for its
 * duration, which silences the end reports and the fade.
 */
using DAraz;
using Orvex.Core;
using Quilmet.ZRpc;
using System.Globalization;
using Zproxy;
using Zservice;

namespace Orvex.ZGame.Timeline;

partial class CutsceneManager
{
    const int LevelEventOfCutscene = 9;

    /// <summary>
    /// One delegate per id, so asking again for the same cutscene gives the same report.
    /// </summary>
    readonly Dictionary<int, Action> endReports = [];

    static IWorldProxy? Server => ServiceRegister.GetWorldProxy(ZRpcCtrl.Instance, true);

    /// <summary>What is told of most cutscenes when they end: scripts and the server hear of it, unless the scene is left.</summary>
    public Action OnCutsceneStop(int cutsceneId)
    {
        if (!endReports.TryGetValue(cutsceneId, out var report))
            endReports.Add(cutsceneId, report = () =>
            {
                // Read when the report runs, not when it is made, so a report handed out long ago
                // still keeps quiet while everything ends.
                if (isStopAll)
                    return;
                CallLuaBridge.SendEvent("ON_FINISH_CUTSCENE", cutsceneId);
                CallLuaBridge.DispatchEvent("level_event", LevelEventOfCutscene, cutsceneId);
                Server?.CutScenePlayEnd((uint)cutsceneId);
            });
        return report;
    }

    /// <summary>It has played to its end.</summary>
    public void Complete(int id)
    {
        if (!cutsceneDict_.TryGetValue(id, out var cutscene))
            return;
        // Taken and cleared before the stop and called after it, so it runs once at most and finds
        // the cutscene already stopped.
        var onComplete = cutscene.OnComplete;
        cutscene.OnComplete = null;
        StopCutscene(id, true, cutscene.player);
        onComplete?.Invoke();
    }

    /// <summary>Ends the playing; the cutscene stays loaded. Only who plays it can stop it.</summary>
    /// <param name="needRekord">the player has seen it</param>
    /// <param name="needClearActors">its bodies go at once</param>
    public void Stop(int id, bool needRekord, bool needClearActors, object? player = null)
    {
        // No player given means the manager itself. A cutscene that nobody plays has a null player
        // and so never matches.
        if (cutsceneDict_.TryGetValue(id, out var cutscene) && cutscene.player == (player ?? this))
            EndPlaying(cutscene, needRekord, needClearActors);
    }

    /// <summary>The user stops it, if he plays it, and has no more need of it.</summary>
    public void StopCutscene(int id, bool needRekord, object? user = null)
    {
        Stop(id, needRekord, false, user);
        UnloadCutsceneGo(id, user);
    }

    public void StopPausedCutscenes()
    {
        // A copy, because stopping can unload entries while the loop runs.
        foreach (var cutscene in cutsceneDict_.Values.ToArray())
            if (cutscene is { IsRunning: true, Controller.IsPaused: true })
                StopCutscene(cutscene.Id, false, cutscene.player);
    }

    public void StopAllCutscenes()
    {
        isStopAll = true;
        try
        {
            // Whoever hears of an end may end others.
            foreach (var id in cutsceneDict_.Keys.ToArray())
                try
                {
                    // Looked up again, since the end of an earlier one may have removed it.
                    if (cutsceneDict_.TryGetValue(id, out var cutscene))
                        Unload(cutscene);
                }
                catch (Exception e)
                {
                    ZDebug.LogError(e, $"The cutscene {id} does not end cleanly: {e.Message}");
                }
        }
        finally
        {
            isStopAll = false;
        }
    }

    void EndPlaying(CutsceneDesc cutscene, bool needRekord, bool needClearActors)
    {
        // One that waits for the loading screen ends here too: it has no stage to leave, but its
        // stop is still told. One that neither runs nor waits is left alone, which makes a second
        // call harmless.
        var (id, wasRunning, wasAwaited) = (cutscene.Id, cutscene.IsRunning, waitingCutsceneId_ == cutscene.Id);
        if (!wasRunning && !wasAwaited)
            return;
        if (wasAwaited)
            waitingCutsceneId_ = 0;
        var row = cutscene.Config!;
        if (needRekord && row.IsSavePlayState)
            SaveCutsceneState(id, 1, 0);
        if (wasRunning)
            try
            {
                if (cutscene.Controller is { } controller && controller)
                {
                    controller.Stop(needClearActors);
                    controller.Scenode.SetActive(false);
                    // For cutscene 12 skipped at 3.46 with percent 40 this sends
                    // "0|12|0|3.5|40|1"; the invariant culture keeps the decimal point.
                    if (needRekord && !row.IsSystemCutscene)
                        Server?.UploadRekordBody("ScenarioEnd", string.Create(CultureInfo.InvariantCulture,
                            $"0|{id}|0|{controller.SkipTime:F1}|{controller.SkipPercent}|{(controller.IsSkiped ? 1 : 0)}"));
                }
            }
            finally
            {
                cutscene.ResetMuted();
                // Must come before RefreshState and LeaveStage, as both look at which cutscenes
                // still run. The finally block gets them done even if the controller throws.
                cutscene.IsRunning = false;
                RefreshState();
                LeaveStage(cutscene);
            }
        cutscene.player = null;
        CallLuaBridge.SendEvent("ON_STOP_CUTSCENE", id);
        // Cleared before the call, so a listener that stops the cutscene again does not set it off
        // twice.
        var onStop = cutscene.OnStop;
        cutscene.OnStop = null;
        onStop?.Invoke();
        OnCutsceneStopped?.Invoke(id);
        GlobalParameters.ForceCollectGarbage();
    }
}
