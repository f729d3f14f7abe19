using DAraz;
using Orvex;
using Orvex.ZGame;
using Orvex.ZGame.Timeline;
using VeltEngine;

namespace Weftwright.Logic;

// One cutscene of a flow plays at a time. What its nodes have loaded goes with the flow.
partial class EPFlow
{
    HashSet<int>? cutscenes;
    int currentCutsceneId, currentCutDialogueTimeline;

    /// <returns>null when it cannot be played</returns>
    internal VeltTask<Scenode?> LoadTimelineTmplet(int id, ZCancelSource cancelSource)
    {
        (cutscenes ??= []).Add(id);
        return CutsceneManager.Instance.LoadCutsceneGo(id, cancelSource);
    }

    internal void UnLoadTimelineTmplet(int id)
    {
        if (cutscenes?.Remove(id) == true)
            CutsceneManager.Instance.StopCutscene(id);
    }

    internal void PlayCutscene(int id, float startTime)
    {
        if (currentCutsceneId != 0 && currentCutsceneId != id)
            StopCutscene(currentCutsceneId);
        StopCutDialogueTimeline();
        CutsceneManager.Instance.Play(id, startTime);
        currentCutsceneId = id;
    }

    internal void StopCutscene(int id)
    {
        CutsceneManager.Instance.Stop(id);
        currentCutsceneId = 0;
    }

    internal void StopPausedCutscenes()
    {
        CutsceneManager.Instance.StopPausedCutscenes();
        currentCutsceneId = 0;
    }

    /// <summary>Shows people who talk in a cutscene.</summary>
    /// <returns>false when that one goes on</returns>
    internal bool PlayCutDialogueTimeline(int id, bool isForce)
    {
        if (id == currentCutDialogueTimeline && !isForce)
            return false;
        if (currentCutsceneId > 0)
            StopCutscene(currentCutsceneId);
        if (currentCutDialogueTimeline == 0)
            CallLuaBridge.SetBlackMaskOut(false, false);
        else
            LeaveCutDialogueTimeline();
        CutsceneManager.Instance.Play(id, 0);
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
        currentCutDialogueTimeline = 0;
    }

    void LeaveCutDialogueTimeline()
    {
        DisableDynamicBones();
        CutsceneManager.Instance.Stop(currentCutDialogueTimeline);
    }

    void UnloadAllTimelineTmplet()
    {
        foreach (var id in cutscenes ?? [])
            CutsceneManager.Instance.StopCutscene(id);
        cutscenes?.Clear();
        currentCutsceneId = currentCutDialogueTimeline = 0;
    }
}
