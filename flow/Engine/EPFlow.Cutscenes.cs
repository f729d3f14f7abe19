using DAraz;
using Orvex.ZGame.Timeline;
using VeltEngine;

namespace Weftwright.Logic;

// One cutscene of a flow plays at a time. What its nodes have loaded goes with the flow.
partial class EPFlow
{
    HashSet<int>? cutscenes;
    int currentCutsceneId;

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
        CutsceneManager.Instance.Play(id, startTime);
        currentCutsceneId = id;
    }

    internal void StopCutscene(int id)
    {
        CutsceneManager.Instance.Stop(id);
        currentCutsceneId = 0;
    }

    void UnloadAllTimelineTmplet()
    {
        foreach (var id in cutscenes ?? [])
            CutsceneManager.Instance.StopCutscene(id);
        cutscenes?.Clear();
        currentCutsceneId = 0;
    }
}
