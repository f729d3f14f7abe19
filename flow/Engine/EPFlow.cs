using DAraz.Pool.Collections;
using MemoryPack;
using VeltEngine;
using Weftwright.Logic.Debug;

namespace Weftwright.Logic;

/// <summary>
/// A running flow. It has variables and listeners of its own, and walks from node to node; all that files say is shared with the
/// template that it was made from.
/// </summary>
public partial class EPFlow : FlowElement
{
    protected readonly List<EPFlowNode> listenerNodes = [];
    protected readonly List<FlowVariable?> variables = [];
    private protected readonly NodeTicks nodeTickCountCache = new();

    protected EPFlowNode? runningNode;
    protected bool active, isPaused, isRunning;
    protected float elaspedTime;
    protected int tickCount;

    /// <summary>The file that the flow comes from.</summary>
    internal string address = "";

    /// <summary>The flow that plays this one inside itself.</summary>
    internal EPFlow? outer;

    /// <summary>The name that its owner gives it: a row of the table of flows.</summary>
    internal int flowId;

    [MemoryPackIgnore] public bool Active => active;
    [MemoryPackIgnore] public bool IsPaused => isPaused;
    [MemoryPackIgnore] public bool IsRunning => isRunning;

    /// <summary>Which end the flow came to.</summary>
    [MemoryPackIgnore] public int endPort { get; set; }

    [MemoryPackIgnore] public bool isFailEnd { get; set; }

    /// <summary>Seconds since the flow was entered.</summary>
    internal float ElapsedTime => elaspedTime;

    internal int TickCount => tickCount;

    /// <summary>Tells a tool what the nodes do.</summary>
    internal RuntimeEPFlow? Watcher;

    public virtual void OnRent()
    {
        animNames = ZList<string>.Rent();
        animClips = ZList<AnimationClip>.Rent();
    }

    /// <param name="tick">Begin at once instead of with the next update.</param>
    public void Play(bool tick)
    {
        if (active)
            return;
        active = true;
        isPaused = false;
        if (flowRes == null)
        {
            Fail(new FlowFileException("The file holds no flow."), null);
            return;
        }
        OnEnter();
        if (EPFlowDebugMgr.IsOn)
            EPFlowDebugMgr.Instance.AddFlow(this, address);
        if (tick)
            OnTick(0);
    }

    public void Update(float deltaTime)
    {
        if (!isPaused)
            OnTick(deltaTime);
    }

    public void Pause(bool vIsPaused)
    {
        if (vIsPaused == isPaused)
            return;
        isPaused = vIsPaused;
        if (isPaused)
            OnPause();
        else
            OnResume();
    }

    public virtual void OnPause() => runningNode?.OnPause();

    public virtual void OnResume() => runningNode?.OnResume();

    public virtual void OnEnter()
    {
        endPort = 0;
        isFailEnd = isDeaf = false;
        MakeVariables();
        MakeListeners();
        SetRunningNode(Clone(flowRes!.Where.Start));
        nodeTickCountCache.Clear();
        elaspedTime = 0;
        tickCount = 0;
        ForgetPresentation();
    }

    public virtual void OnReset()
    {
        if (Watcher != null)
            EPFlowDebugMgr.Instance.RemoveFlow(this);
        stopping = EPFlowStopFlags.None;
        active = false;
        foreach (var node in listenerNodes)
            EPFlowCacheMgr.Instance.FreeFlowNode(node);
        listenerNodes.Clear();
        FreeVariables();
        DropRunningNode();
        isPaused = true;
        nodeTickCountCache.Clear();
        ClearPresentation();
    }

    public virtual void OnRecycle()
    {
        outer = null;
        // It may never have played.
        ReleaseAnimations();
        ZList<string>.Return(ref animNames);
        ZList<AnimationClip>.Return(ref animClips);
    }

    /// <summary>They hear events as long as the flow runs.</summary>
    protected void MakeListeners()
    {
        listenerNodes.Clear();
        foreach (var template in flowRes!.Where.Listeners)
        {
            var listener = Clone(template)!;
            listener.isKept = true;
            listenerNodes.Add(listener);
        }
    }

    /// <summary>A node of this flow made from the template's.</summary>
    internal EPFlowNode? Clone(IEPFlowNode? template)
    {
        if (EPFlowCacheMgr.Instance.CloneFlowNode(template as EPFlowNode) is not { } node)
            return null;
        node.flow = this;
        return node;
    }
}
