/*
 * Loads, plays and ends bubble flows, and serves BubbleFlowComponent as its player. StartFlow
 * copies the caller's wish into flows, waits for the flow to load and plays it; Update drives it
 * and ends it once it has run out. Loading and callbacks can let a record be recycled and rented
 * again, so code that goes on afterwards compares the run number it noted before.
 */
using DAraz;
using DAraz.Interface;
using Halvor;
using VeltEngine;
using Weftwright.Logic;

namespace Orvex.ZGame.EPFlowGraph;

/// <summary>Plays the flows in which characters talk to themselves. Any number can play at once, but each only for one character.</summary>
public sealed class BubbleEPFlowManager : ZSingleton<BubbleEPFlowManager>, ILifecycle, IUpdate, IBubbleFlowPlayer
{
    /// <summary>All that load or play.</summary>
    readonly List<BubbleEPFlowData> flows = [];

    /// <summary>
    /// Raised before use, so runs count from 1 and 0 is free to mean that none was started.
    /// </summary>
    int starts;

    public void Init() => BubbleFlowComponent.Player = this;

    public void UnInit()
    {
        // EndFlow removes the record, so the loop comes to an end, and it also catches flows that
        // a callback adds meanwhile.
        while (flows is [.., var last])
            EndFlow(last.Id);
        BubbleFlowComponent.Player = null;
    }

    /// <summary>At most one flow ends in a frame.</summary>
    public void Update(float deltaTime)
    {
        // A flow may end others, or begin some.
        for (var i = 0; i < flows.Count; i++)
        {
            var data = flows[i];
            if (!data.IsRunning)
                continue;
            data.Flow!.Update(deltaTime);
            // Asks IsRunning again because the update may have ended this very flow and recycled
            // its record.
            if (data is { IsRunning: true, Flow.IsRunning: false })
            {
                EndFlow(data.Id);
                return;
            }
        }
    }

    public bool IsLoadingOrRunning(int id) => Find(id) is { IsLoading: true } or { IsRunning: true };

    public async VeltTask<bool> LoadFlow(BubbleEPFlowData inputData)
    {
        var id = inputData.Id;
        if (IsLoadingOrRunning(id))
            return false;
        var data = AddEPFlowData(inputData);
        var start = data.start;
        try
        {
            // Covers a missing table as well as a missing id.
            if (BubbleEPFlowTableBase.GetTable(false)?.TryGetValue(id, out data.Config, false) != true)
                return Refuse(data, "Config");
            data.IsLoading = true;
            var flow = await EPFlowCacheMgr.Instance.CreateFlowAsync(data.Config!.ResPath, data.CancelSource!.CreateToken());
            // The run was ended during the wait. Nobody else holds the new flow, so it is released
            // here, and the record is left alone as it may serve another run.
            if (data.start != start)
            {
                flow?.Release();
                return false;
            }
            if (flow is not BubbleEPFlow bubbles)
            {
                flow?.Release();
                return Refuse(data, "Flow");
            }
            (data.Flow, data.IsLoading, bubbles.flowId) = (bubbles, false, id);
            return true;
        }
        catch (ZCancelException)
        {
            return false;
        }
        catch (Exception e)
        {
            ZDebug.LogError($"[{Time.FrameCount}]BubbleEPFlowManager.LoadFlow error: {e.Message}\n{e.StackTrace}");
            // Unloads only while the record still belongs to this run; otherwise the id could hit
            // a later one.
            if (data.start == start)
                UnloadFlow(id);
            return false;
        }
    }

    public async VeltTask StartFlow(BubbleEPFlowData data)
    {
        var id = data.Id;
        try
        {
            if (await LoadFlow(data))
                PlayFlow(id);
        }
        catch (ZCancelException) { }
        catch (Exception e)
        {
            ZDebug.LogError($"[{Time.FrameCount}]BubbleEPFlowManager.StartFlow error: {e.Message}\n{e.StackTrace}");
            // Unlike a refused load, this calls OnStop.
            EndFlow(id);
        }
    }

    public void PlayFlow(int id)
    {
        if (Find(id) is not { } data)
            return;
        var start = data.start;
        data.OnStart?.Invoke();
        // OnStart may have ended the flow, which recycles the record.
        if (data.start != start || data.Flow == null)
            return;
        data.IsRunning = true;
        data.Flow.Play(true);
    }

    /// <summary>
    /// Calls OnStop even if the flow has never played, for instance while it loads. The record
    /// stays in the list until UnloadFlow.
    /// </summary>
    public void StopFlow(int id)
    {
        if (Find(id) is not { } data)
            return;
        data.IsRunning = false;
        data.Flow?.Stop();
        data.OnStop?.Invoke();
    }

    public void UnloadFlow(int id)
    {
        if (Find(id) is not { } data)
            return;
        flows.Remove(data);
        data.Flow?.Release();
        data.Recycle();
    }

    public void EndFlow(int id)
    {
        StopFlow(id);
        UnloadFlow(id);
    }

    /// <summary>
    /// Returns the number of the run, for EndFlow below, or 0 if the flow is already busy or could
    /// not be started. Start has run up to its first real wait by then, so the record can be found.
    /// </summary>
    int IBubbleFlowPlayer.StartFlow(int flowId, Action? onStart, Action? onStop)
    {
        if (IsLoadingOrRunning(flowId))
            return 0;
        Start(flowId, onStart, onStop).Forget();
        return Find(flowId)?.start ?? 0;
    }

    /// <summary>
    /// Takes the number of a run, not of a flow: if run 4 is over and run 5 plays the same flow,
    /// ending 4 does nothing.
    /// </summary>
    void IBubbleFlowPlayer.EndFlow(int start)
    {
        if (flows.Find(flow => flow.start == start) is { } data)
            EndFlow(data.Id);
    }

    async VeltTask Start(int flowId, Action? onStart, Action? onStop)
    {
        var data = BubbleEPFlowData.Rent();
        (data.Id, data.OnStart, data.OnStop) = (flowId, onStart, onStop);
        try
        {
            await StartFlow(data);
        }
        finally
        {
            // Gives back only the wish; the manager's copy lives on in flows.
            data.Recycle();
        }
    }

    BubbleEPFlowData? Find(int id)
    {
        foreach (var data in flows)
            if (data.Id == id)
                return data;
        return null;
    }

    BubbleEPFlowData AddEPFlowData(BubbleEPFlowData inputData)
    {
        var data = BubbleEPFlowData.Rent();
        data.Copy(inputData);
        data.start = ++starts;
        flows.Add(data);
        return data;
    }

    /// <summary>
    /// Neither OnStart nor OnStop is called for a refused flow. The message comes first because
    /// unloading resets the record's Id.
    /// </summary>
    bool Refuse(BubbleEPFlowData data, string missing)
    {
        ZDebug.LogError($"[{Time.FrameCount}]BubbleEPFlowManager.LoadFlow Id:{data.Id} {missing} not found");
        UnloadFlow(data.Id);
        return false;
    }
}
