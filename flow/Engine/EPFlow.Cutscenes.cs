/*
 * Loads, plays and stops the cutscenes of one flow through CutsceneManager. LoadTimelineTmplet
 * enters an id in cutscenes, and unloading takes it out and stops it. Playing is tracked apart
 * from loading, by one id for a plain cutscene and one for a cutscene in which people talk;
 * starting either kind stops the other. UnloadAllTimelineTmplet ends whatever is still entered and
 * clears both ids.
 */
using DAraz;
using DAraz.Pool;
using Orvex;
using Orvex.ZGame.Timeline;
using VeltEngine;

namespace Weftwright.Logic;

// One cutscene of a flow plays at a time. What its nodes have loaded goes with the flow.
partial class EPFlow
{
    /// <summary>Their objects; null while one is on its way.</summary>
    readonly Dictionary<int, Scenode?> cutscenes = [];
    /// <summary>
    /// 0 means that none plays.
    /// </summary>
    int currentCutsceneId, currentCutDialogueTimeline;

    /// <param name="beforeInit">gets the cutscene before its tracks do: to place it, and to give it bodies</param>
    /// <param name="isForce">one that plays already gets other bodies</param>
    /// <returns>null when it cannot be played</returns>
    internal async VeltTask<Scenode?> LoadTimelineTmplet(int id, ZCancelSource cancelSource, Action<TimelineController>? beforeInit = null, Action? onStop = null, bool isPreload = false, bool isForce = false)
    {
        var manager = CutsceneManager.Instance;
        var desc = ZObjectPool<CutsceneDesc>.Shared.Rent();
        (desc.Id, desc.User, desc.BeforeInit, desc.OnStop, desc.IsPreload) = (id, this, beforeInit, onStop, isPreload);
        // One that is loaded, still exists and runs is not loaded again; it only gets the new
        // callbacks.
        if (!isForce && cutscenes.TryGetValue(id, out var known) && known && manager.IsRunning(id))
        {
            manager.SetCallBack(ref desc!);
            return known;
        }
        desc.OnPrepared = made => cutscenes[id] = made;
        // Entered before the wait, so that an unload in the meantime finds the id and stops it. On
        // a forced reload TryAdd leaves the object that is there.
        cutscenes.TryAdd(id, null);
        try
        {
            // Also null when the load succeeded but the id has been unloaded meanwhile.
            return await manager.LoadCutsceneGo(desc, isForce, cancelSource) ? cutscenes.GetValueOrDefault(id) : null;
        }
        finally
        {
            desc.Recycle();
        }
    }

    internal void UnLoadTimelineTmplet(int id)
    {
        // An id that this flow has not entered, or has already unloaded, is left alone.
        if (cutscenes.Remove(id))
            CutsceneManager.Instance.StopCutscene(id, false, this);
    }

    /// <summary>The talk goes on in the same cutscene, but with somebody else.</summary>
    internal bool NeedForceReload(int id, List<CutDialogueSpeakerRes>? speakers)
    {
        // No reload when another cutscene is meant, or when its object is gone or has no
        // TimelineController.
        if (id != currentCutDialogueTimeline || cutscenes.GetValueOrDefault(id) is not { } go || !go || go.GetComponent<TimelineController>() is not { } controller)
            return false;
        // Speakers are checked in order and the first clear case decides: one on stage without a
        // model gives false, one whose model differs from the bound one gives true. Those not on
        // stage are passed over.
        foreach (var speaker in speakers ?? [])
            if (CutSpeakers.IsOnStage(speaker))
                if (GetModel(speaker.id) is not { } model)
                    return false;
                else if (!controller.IsSameDialogueModel(speaker.bindIndex, model))
                    return true;
        return false;
    }

    internal void PlayCutscene(int id, float startTime)
    {
        // The same id is not stopped first; it is just played again from startTime.
        if (currentCutsceneId != 0 && currentCutsceneId != id)
            StopCutscene(currentCutsceneId);
        StopCutDialogueTimeline();
        CutsceneManager.Instance.Play(id, startTime, this);
        // Set last, because StopCutscene above resets it to 0.
        currentCutsceneId = id;
    }

    internal void StopCutscene(int id)
    {
        CutsceneManager.Instance.Stop(id, false, false, this);
        currentCutsceneId = 0;
    }

    internal void StopPausedCutscenes()
    {
        CutsceneManager.Instance.StopPausedCutscenes();
        currentCutsceneId = 0;
        // The manager stops only paused ones, so a talk that still runs keeps its id.
        if (!CutsceneManager.Instance.IsRunning(currentCutDialogueTimeline))
            currentCutDialogueTimeline = 0;
    }

    /// <summary>Shows people who talk in a cutscene.</summary>
    /// <returns>false when that one goes on</returns>
    internal bool PlayCutDialogueTimeline(int id, bool isForce)
    {
        // With isForce the same id goes on from here: it is stopped and played again from 0.
        if (id == currentCutDialogueTimeline && !isForce)
            return false;
        if (currentCutsceneId > 0)
            StopCutscene(currentCutsceneId);
        // From one talk to the next only the old timeline is left; HideSpeakers is not called,
        // unlike in StopCutDialogueTimeline.
        if (currentCutDialogueTimeline == 0)
            CallLuaBridge.SetBlackMaskOut(false, false);
        else
            LeaveCutDialogueTimeline();
        CutsceneManager.Instance.Play(id, 0, this);
        currentCutDialogueTimeline = id;
        return true;
    }

    internal void StopCutDialogueTimeline()
    {
        if (currentCutDialogueTimeline == 0)
            return;
        CallLuaBridge.SetBlackMaskOut(false, false);
        LeaveCutDialogueTimeline();
        HideSpeakers();
        // Cleared last, as LeaveCutDialogueTimeline needs the id to stop the right cutscene.
        currentCutDialogueTimeline = 0;
    }

    internal void StopCutDialogueCameraFollow() => CutsceneManager.Instance.StopCameraFollow(currentCutDialogueTimeline);

    /// <summary>
    /// Leaves currentCutDialogueTimeline as it is; the callers then clear it or put the next id
    /// there.
    /// </summary>
    void LeaveCutDialogueTimeline()
    {
        DisableDynamicBones();
        CutsceneManager.Instance.Stop(currentCutDialogueTimeline, false, false, this);
    }

    void UnloadAllTimelineTmplet()
    {
        // Goes by the keys, so cutscenes that are still loading, with null as their object, are
        // stopped too.
        foreach (var id in cutscenes.Keys)
            CutsceneManager.Instance.StopCutscene(id, false, this);
        cutscenes.Clear();
        currentCutsceneId = currentCutDialogueTimeline = 0;
    }
}
