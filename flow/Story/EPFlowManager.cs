using DAraz;
using DAraz.Interface;
using VeltEngine;
using Weftwright.Logic;

namespace Orvex.ZGame.EPFlowGraph;

/// <summary>
/// Plays the flows of the table: talks, scenes of stories, scripts of levels. One has the stage at a time; others wait for it in the
/// order in which they were asked for.
/// </summary>
public sealed partial class EPFlowManager : ZSingleton<EPFlowManager>, ILifecycle, IUpdate
{
    /// <summary>All that load, wait or play.</summary>
    readonly Dictionary<int, EPFlowData> flowDict = [];
    readonly List<int> playQueue = [];

    /// <summary>The flow on the stage, or 0.</summary>
    int currentId;

    /// <summary>A flow begins.</summary>
    public event Action<int>? OnEPFlowPlay;

    public void Init()
    {
        (currentId, isStopAll) = (0, false);
        EPFlowCacheMgr.Instance.Reset();
    }

    public void UnInit()
    {
        EPFlowCacheMgr.Instance.Reset();
        flowDict.Clear();
        playQueue.Clear();
        (currentId, isStopAll) = (0, false);
    }

    public void Update(float deltaTime)
    {
        if (flowDict.TryGetValue(currentId, out var data))
        {
            data.Flow!.Update(deltaTime);
            if (data.ending is { } ending)
                Finish(data, ending);
            else if (!data.Flow.IsRunning)
                EndFlow(currentId, false, false);
        }
        if (currentId != 0 || playQueue is not [var next, ..])
            return;
        playQueue.RemoveAt(0);
        PlayFlow(next);
    }

    public bool IsLoadingOrRunning(int id) => flowDict.TryGetValue(id, out var data) && (data.IsLoading || data.IsRunning);

    /// <summary>It plays, or will without another start.</summary>
    public bool IsComing(int id) => flowDict.TryGetValue(id, out var data) && (data.IsRunning || playQueue.Contains(id) || data is { IsLoading: true, IsPreload: false });

    public bool IsRunning(int id) => flowDict.TryGetValue(id, out var data) && data.IsRunning;

    public async VeltTask StartFlow(EPFlowData data)
    {
        var id = data.Id;
        if (await LoadFlow(data, null))
            PlayFlow(id);
    }

    /// <summary>Plays a loaded flow, as soon as the stage is free.</summary>
    public void PlayFlow(int id)
    {
        if (!flowDict.TryGetValue(id, out var data) || data.Flow is not { Active: false } flow)
            return;
        if (currentId != 0)
        {
            if (!playQueue.Contains(id))
                playQueue.Add(id);
            return;
        }
        var run = data.run;
        try
        {
            // The flow may start others in its first step, or be ended by those who hear of it.
            TakeStage(data);
            data.OnStart?.Invoke();
            if (!IsStill(data, run))
                return;
            flow.Play(true);
            OnEPFlowPlay?.Invoke(id);
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, $"[EPFlowManager] The flow {id} cannot begin: {e.Message}");
            if (IsStill(data, run))
                EndFlow(id, false, true);
        }
    }

    /// <summary>Tells a flow that something has happened.</summary>
    public void FireEvent(int id, EPFlowEventType eventType) => Fire(id, eventType, EPFlowCacheMgr.Instance.Alloc<EPFlowEvent>());

    /// <inheritdoc cref="FireEvent(int, EPFlowEventType)"/>
    public void FireEvent<T>(int id, EPFlowEventType eventType, T param)
    {
        var e = EPFlowCacheMgr.Instance.Alloc<EPFlowEvent<T>>();
        e.param = param;
        Fire(id, eventType, e);
    }

    void Fire(int id, EPFlowEventType eventType, EPFlowBaseEvent e)
    {
        e.eventType = eventType;
        if (flowDict.TryGetValue(id, out var data))
            data.Flow?.OnEvent(e, true);
        EPFlowCacheMgr.Instance.Free(e);
    }

    /// <summary>Whether the record still serves the same run: others may have ended it meanwhile.</summary>
    bool IsStill(EPFlowData data, int run) => data.run == run && flowDict.GetValueOrDefault(data.Id) == data;
}
