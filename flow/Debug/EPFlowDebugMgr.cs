/*
 * Connects running flows with a tool. Init opens the channel, whose callbacks only queue messages;
 * Update empties the queue, and MessageHandler selects a flow, pauses or sets breakpoints. AddFlow
 * wraps a flow in a RuntimeEPFlow, which becomes its Watcher until RemoveFlow or Reset lets go of
 * it. Breakpoints are kept by file path, and flows of the same file share them. Messages, wrappers
 * and breakpoints are taken from the flow cache and freed here.
 */
using System.Collections.Concurrent;
using VeltEngine;

namespace Weftwright.Logic.Debug;

/// <summary>
/// Lets a tool on this machine watch flows and stop them. It works only where the client was started for it; everything happens on the
/// main thread, once a frame.
/// </summary>
public sealed class EPFlowDebugMgr
{
    public const int WIN_DEVICE_PORT = 18888;

    /// <summary>
    /// The last id given out; the first flow gets 1, and Reset starts the count over.
    /// </summary>
    static int syncId;

    readonly List<RuntimeEPFlow> runtimeFlows = [];
    /// <summary>
    /// Server callbacks add to it and Update takes from it; as a concurrent queue it allows them to
    /// be on different threads.
    /// </summary>
    readonly ConcurrentQueue<EPFlowDebugMsg> msgList = [];
    readonly Dictionary<string, BreakPointItem> breakPoints = [];
    RuntimeEPFlow? currentDebugFlow;
    DebugServer? channelServer;

    public static EPFlowDebugMgr Instance { get; } = new();

    /// <summary>Flows tell what they do.</summary>
    internal static bool IsOn { get; private set; }

    /// <summary>No flow goes on meanwhile.</summary>
    public bool Paused { get; private set; }

    /// <summary>A tool is there.</summary>
    public bool Actived { get; private set; }

    public static int CreateSyncId() => ++syncId;

    /// <returns>the port it listens on</returns>
    public int Init(int port = WIN_DEVICE_PORT)
    {
        IsOn = true;
        // Connection changes take the same queue as the tool's messages, so they are handled in
        // turn with them and inside Update.
        channelServer = new(isConnected => msgList.Enqueue(new DebugConnectMsg { eventType = EPFlowDebugEvent.ConnectState, isConnected = isConnected }));
        channelServer.StartListening(msgList.Enqueue, port);
        return channelServer.Port;
    }

    public void Update(float deltaTime)
    {
        // Empties the queue in one go, so a pause and its end may both be handled within a single
        // frame.
        while (msgList.TryDequeue(out var message))
            MessageHandler(message);
    }

    public void AddFlow(EPFlow flow, string path)
    {
        var added = EPFlowCacheMgr.Instance.Alloc<RuntimeEPFlow>();
        added.syncId = CreateSyncId();
        added.Init(flow, path);
        // Breakpoints set before this flow began apply to it as well; null means that its file has
        // none.
        added.breakPointsItem = breakPoints.GetValueOrDefault(path);
        runtimeFlows.Add(added);
        flow.Watcher = added;
        added.SyncFlowConfig();
    }

    public void RemoveFlow(EPFlow flow)
    {
        // A flow that was never added is passed over.
        if (runtimeFlows.Find(known => known.currentFlow == flow) is not { } removed)
            return;
        // The finish is reported while the wrapper still has its flow; only then is it unhooked
        // and freed.
        removed.SyncFlowFinish();
        Forget(removed);
        runtimeFlows.Remove(removed);
    }

    public void Reset()
    {
        // Comes first because ending the pause still sends a message, which needs the channel, and
        // clearing the breakpoints walks the flows.
        SetActive(false);
        runtimeFlows.ForEach(Forget);
        runtimeFlows.Clear();
        syncId = 0;
        channelServer?.Stop();
        channelServer = null;
        // Cleared after the server has stopped, so that what it queued until then goes too.
        msgList.Clear();
        IsOn = false;
    }

    public void MessageHandler(EPFlowDebugMsg? msg)
    {
        if (msg == null)
            return;
        EngineConsole.Log($"!!!server MessageHandler {msg.GetType().FullName} type={msg.eventType}");
        // Class and eventType must both fit; a message that fits no case is logged and otherwise
        // ignored.
        switch (msg)
        {
            case DebugConnectMsg { eventType: EPFlowDebugEvent.ConnectState } connection: SetActive(connection.isConnected); break;
            case FlowSyncSelectedMsg { eventType: EPFlowDebugEvent.FlowSelected } selected: SetCurrentDebugFlow(selected.syncId); break;
            // Asking for the state already in force does nothing and sends no PauseSync.
            case PauseMsg { eventType: EPFlowDebugEvent.Pause } pause when pause.isPaused != Paused: SetPaused(pause.isPaused); break;
            case BreakPointConfigMsg { eventType: EPFlowDebugEvent.BreakPointConfig, breakPoints: { } points } config: SetBreakPoints(points, config.editorSyncId); break;
        }
    }

    public void SetActive(bool actived)
    {
        Actived = actived;
        if (actived)
        {
            // A tool that has just connected does not know the flows that began before, so each
            // sends its configuration again.
            runtimeFlows.ForEach(flow => flow.SyncFlowConfig());
            return;
        }
        // Without a tool nobody could resume a stopped flow, so the breakpoints and the pause go
        // with it.
        ClearBreakPoints();
        SetPaused(false);
    }

    public void SetPaused(bool paused)
    {
        Paused = paused;
        Tell<PauseSyncMsg>(EPFlowDebugEvent.PauseSync, message => message.isPaused = paused);
    }

    public RuntimeEPFlow? GetCurrentDebugFlow() => currentDebugFlow;

    public void SetCurrentDebugFlow(int syncId)
    {
        // An unknown id clears the selection instead of keeping the old one.
        currentDebugFlow = runtimeFlows.Find(flow => flow.syncId == syncId);
        currentDebugFlow?.Sync();
    }

    public void BreakPointHitSync(int flowSyncId, int nodeId, int actionId) => Tell<BreakPointHitSyncMsg>(EPFlowDebugEvent.BreakPointHitSync, message =>
        (message.flowSyncId, message.nodeId, message.actionId) = (flowSyncId, nodeId, actionId));

    /// <summary>
    /// The message is freed as soon as it is sent. That works because Send has turned it into text
    /// by then, and it means that fill must not keep a reference to it.
    /// </summary>
    internal void Tell<T>(EPFlowDebugEvent kind, Action<T> fill) where T : EPFlowDebugMsg
    {
        var message = EPFlowCacheMgr.Instance.Alloc<T>();
        message.eventType = kind;
        fill(message);
        channelServer?.Send(message);
        EPFlowCacheMgr.Instance.Free(message);
    }

    void SetBreakPoints(List<BreakPointConfigItem> bpConfig, int syncId)
    {
        // The tool's list replaces the old one: if files A and B had breakpoints and the list
        // names only A, B has none afterwards.
        ClearBreakPoints();
        foreach (var config in bpConfig.Where(config => config is { path: not null }))
        {
            // Several entries for one path are merged into one item.
            if (!breakPoints.TryGetValue(config.path, out var item))
                breakPoints.Add(config.path, item = EPFlowCacheMgr.Instance.Alloc<BreakPointItem>());
            foreach (var id in config.nodeIds ?? [])
                item.nodeBreakPoints.Add(Alloc<NodeBreakPoint>(point => point.nodeId = id));
            foreach (var id in config.actionIds ?? [])
                item.actionBreakPoints.Add(Alloc<ActionBreakPoint>(point => point.actionId = id));
        }
        // Flows already running switch to the new items, or to null if their file is not in the
        // list.
        foreach (var flow in runtimeFlows)
            flow.breakPointsItem = breakPoints.GetValueOrDefault(flow.flowPath);
        // The tool's own id goes back unchanged, so that it can match the answer to its request.
        Tell<BreakPointConfigSyncMsg>(EPFlowDebugEvent.BreakPointConfigSync, message => (message.editorSyncId, message.success) = (syncId, true));
    }

    static T Alloc<T>(Action<T> fill) where T : FlowElement
    {
        var made = EPFlowCacheMgr.Instance.Alloc<T>();
        fill(made);
        return made;
    }

    void ClearBreakPoints()
    {
        // The references go first, so that no flow is left with an item that is back in the cache.
        foreach (var flow in runtimeFlows)
            flow.breakPointsItem = null;
        foreach (var item in breakPoints.Values)
            EPFlowCacheMgr.Instance.Free(item);
        breakPoints.Clear();
    }

    void Forget(RuntimeEPFlow flow)
    {
        // Otherwise the selection would point to a freed wrapper, which the cache may hand out for
        // another flow.
        if (currentDebugFlow == flow)
            currentDebugFlow = null;
        // Must happen before Free, while the wrapper still leads to its flow; afterwards the flow
        // no longer reports to it.
        flow.currentFlow!.Watcher = null;
        EPFlowCacheMgr.Instance.Free(flow);
    }
}
