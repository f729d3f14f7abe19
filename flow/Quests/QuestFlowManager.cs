/*
 * Loads the step flow of a quest and keeps it until it is unloaded. StartFlow finds the path and
 * runs Start, which awaits LoadFlow and then tells the scripts. A quest is either loading, with a
 * token in cancelTokenDict_, or loaded, with a flow in flowDict_, but not in both. Init must come
 * first, as tokens are made from cancelSource_.
 */
using DAraz;
using DAraz.Interface;
using Halvor;
using VeltEngine;
using Weftwright.Logic;

namespace Orvex.ZGame.EPFlowGraph;

/// <summary>Holds the steps of the player's quests, one flow for each quest, for the scripts that lead through them.</summary>
public sealed class QuestFlowManager : ZSingleton<QuestFlowManager>, ILifecycle, IUpdate
{
    readonly Dictionary<int, TaskStepEPFlow> flowDict_ = [];

    /// <summary>Tokens of those that load.</summary>
    readonly Dictionary<int, uint> cancelTokenDict_ = [];
    ZCancelSource? cancelSource_;

    public void Init() => cancelSource_ = ZCancelSource.Rent();

    public void UnInit()
    {
        ZCancelSource.Return(ref cancelSource_);
        cancelTokenDict_.Clear();
        flowDict_.Clear();
    }

    public void Update(float deltaTime) { }

    /// <summary>Scripts hear of it when the steps are there.</summary>
    public void StartFlow(int questId)
    {
        if (PathOf(questId) is { } path)
            Start(questId, path).Forget();
    }

    public void EndFlow(int questId) => UnloadFlow(questId);

    /// <summary>
    /// Null while the flow still loads, as well as for unknown quests.
    /// </summary>
    public EPFlowNodeTaskStep? GetStepNode(int questId, int stepId) => flowDict_.GetValueOrDefault(questId)?.GetStepNode(stepId);

    public void RevertQuest(int questId, int[]? stepIds) => flowDict_.GetValueOrDefault(questId)?.RevertFlow(stepIds);

    /// <summary>
    /// Ends either state: a running load loses its token and is cancelled, a loaded flow goes back
    /// to the cache.
    /// </summary>
    public void UnloadFlow(int questId)
    {
        if (cancelTokenDict_.Remove(questId, out var token))
            cancelSource_!.CancelToken(token);
        if (flowDict_.Remove(questId, out var flow))
            EPFlowCacheMgr.Instance.FreeFlow(flow);
    }

    async VeltTask Start(int questId, string path)
    {
        try
        {
            // A flow already there counts as loaded, so starting it again sends the event again.
            // While it loads, a second call stays silent and the first one sends the event.
            if (await LoadFlow(questId, path))
                CallLuaBridge.SendEvent("ON_QUEST_FLOW_LOADED", questId);
        }
        catch (ZCancelException) { }
        catch (Exception e)
        {
            ZDebug.LogError(e, $"[QuestFlowManager] StartFlow QuestFlow Fail, questId = {questId}, Error: {e.Message}");
        }
    }

    /// <returns>false while another call loads it, and when there is no such file</returns>
    async VeltTask<bool> LoadFlow(int questId, string path)
    {
        if (flowDict_.ContainsKey(questId))
            return true;
        if (cancelTokenDict_.ContainsKey(questId))
            return false;
        var token = cancelSource_!.CreateToken();
        cancelTokenDict_.Add(questId, token);
        EPFlow? loaded = null;
        var isWanted = false;
        // The entry has to go on failure too, or later calls would take the quest for loading and
        // return false.
        try
        {
            loaded = await EPFlowCacheMgr.Instance.CreateFlowAsync(path, token);
        }
        finally
        {
            // Unloaded meanwhile, and perhaps started anew, it belongs to a later call.
            isWanted = cancelTokenDict_.GetValueOrDefault(questId) == token && cancelTokenDict_.Remove(questId);
            ZCancelSource.ReleaseToken(token);
        }
        // A flow that came too late, or of another kind, is released here, since nobody else holds
        // it. Only the wrong kind throws, and Start logs that. Example: load 1 is unloaded and
        // load 2 started; load 1 finds token 2 in place of its own, leaves it there and returns
        // false.
        if (loaded is not TaskStepEPFlow flow || !isWanted)
        {
            loaded?.Release();
            return loaded is null or TaskStepEPFlow ? false : throw new FlowFileException($"{path} holds no steps of a quest.");
        }
        // The step nodes read taskId on entering, to ask by which port they ended before.
        flow.taskId = questId;
        flowDict_.Add(questId, flow);
        return true;
    }

    static string? PathOf(int questId) =>
        QuestTableBase.Rows.TryGetValue(questId, out var quest, true) && !string.IsNullOrEmpty(quest.StepFlowPath) ? quest.StepFlowPath : null;
}
