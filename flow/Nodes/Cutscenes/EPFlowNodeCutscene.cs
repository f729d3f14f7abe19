using DAraz;
using Orvex;
using VeltEngine;
using VeltEngine.Timeline;

namespace Weftwright.Logic;

/// <summary>Plays a cutscene. Its actions go by the clock of the timeline, and may choose the exit.</summary>
public partial class EPFlowNodeCutscene
{
    readonly List<EPFlowAction> runningActionList = [];
    ZCancelSource? m_zCancelSource;
    Scenode? m_timelineGo;
    bool bCanTick, isLooping, isBreaking;

    /// <summary>Grows with each enter and leave, so that a load knows whether it is still waited for.</summary>
    int turn;

    protected int endPort;

    /// <summary>The action that sets the pace: the last one to begin.</summary>
    internal int lastTimeScaleActionId;

    /// <summary>Null until the cutscene is loaded.</summary>
    internal TimelineDirector? MasterDirector => m_timelineGo ? m_timelineGo!.GetComponentInChildren<TimelineDirector>(true) : null;

    int CutsceneId => cutsceneRes!.cutsceneId;

    IEPFlowNode? NextNode => cutsceneRes!.trans is { } exits && endPort < exits.Count ? exits[endPort].nextNode : null;

    /// <summary>What cannot be played is reported when its turn comes.</summary>
    public override async VeltTask PreloadRes(EPFlow flow, ZCancelSource cancelSource)
    {
        if (cutsceneRes is { cutsceneId: not 0 })
            await flow.LoadTimelineTmplet(CutsceneId, cancelSource, isPreload: true);
    }

    public override void OnEnter()
    {
        base.OnEnter();
        (endPort, bCanTick, isLooping, isBreaking) = (0, false, false, false);
        foreach (var template in cutsceneRes!.actions ?? [])
            if (template is EPFlowAction { actionRes.ignore: false } && template.GetType() != typeof(EPFlowActionTimeBlock))
                runningActionList.Add(EPFlowAction.Clone(template, this)!);
        LoadTimelineAsset(++turn).Forget();
        EPFlowCallLuaBridge.SetNodeIsAllowSkip(nodeRes!.skipTarget != -1);
    }

    /// <param name="go">null when there is nothing to play: the story goes on without</param>
    protected virtual void HandleLoadTimelineAssetDone(Scenode? go)
    {
        (m_timelineGo, bCanTick) = (go, true);
        if (MasterDirector is { } director)
        {
            director.Wrap = DirectorWrap.Hold;
            flow.PlayCutscene(CutsceneId, cutsceneRes!.enterTime);
            CallLuaBridge.SendEvent("ON_PLAY_CUTSCENE", CutsceneId, true);
            cutsceneRes.exitTime = Math.Min(cutsceneRes.exitTime, (float)director.Duration);
        }
        using var work = flow.Work();
        if (!work.IsInner && !flow.IsPaused)
            flow.OnTick(0);
    }

    public override void OnTick(float deltaTime)
    {
        base.OnTick(deltaTime);
        if (!bCanTick)
            return;
        if (MasterDirector is not { } director)
        {
            SetToFinish();
            return;
        }
        if (director.State == DirectorState.Playing && director.Graph.Root(0).Speed is > 0 and var speed)
            deltaTime *= (float)speed;
        var (elapsedTime, exitTime) = ((float)director.Time, cutsceneRes!.exitTime);
        var isOver = elapsedTime > exitTime - deltaTime;
        // The last frame may be long: what was to begin before the end still does.
        TickActions(isOver ? Math.Max(elapsedTime, exitTime) : elapsedTime, deltaTime);
        if (!isOver || status != EPFlowStatus.Running)
            return;
        if (NextNode is EPFlowNode { nodeRes: { } next } && next.id == Id)
        {
            director.Time = cutsceneRes.enterTime;
            isLooping = true;
        }
        else
            SetToFinish();
    }

    public override void SetEndPort(int port)
    {
        if ((uint)port < (uint)(cutsceneRes?.trans?.Count ?? 0))
            endPort = port;
    }

    public override void OnListenerBreak() => isBreaking = true;

    public override void OnResume()
    {
        base.OnResume();
        foreach (var action in runningActionList)
            if (action.IsRunning)
                action.OnResume();
    }

    public override void OnLeave()
    {
        turn++;
        base.OnLeave();
        ZCancelSource.Return(ref m_zCancelSource);
        EPFlowAction.RetireAll(runningActionList);
        StopTimeline();
        HandOver(cutsceneRes!.trans, endPort);
    }

    async VeltTask LoadTimelineAsset(int turn)
    {
        Scenode? go = null;
        try
        {
            if (CutsceneId != 0)
                go = await flow.LoadTimelineTmplet(CutsceneId, m_zCancelSource = ZCancelSource.Rent());
        }
        catch (ZCancelException)
        {
        }
        if (turn == this.turn)
            HandleLoadTimelineAssetDone(go);
    }

    // What has begun before the timeline went back goes on; nothing else begins after that.
    void TickActions(float clock, float deltaTime)
    {
        for (var i = 0; i < runningActionList.Count && status == EPFlowStatus.Running;)
        {
            var action = runningActionList[i];
            if (!isLooping || action.Status != EPFlowStatus.Inactive)
                action.TickTimed(clock, deltaTime);
            if (action.Status != EPFlowStatus.Stopping)
                i++;
            else if (i < runningActionList.Count && runningActionList[i] == action)
            {
                runningActionList.RemoveAt(i);
                action.Retire();
            }
        }
    }

    /// <summary>The next node may go on with the same cutscene.</summary>
    void StopTimeline()
    {
        if (!m_timelineGo)
            return;
        m_timelineGo = null;
        if (cutsceneRes!.destroyTimeline)
            flow.UnLoadTimelineTmplet(CutsceneId);
        else if (isBreaking || flow.IsStopping || NextNode is not EPFlowNodeCutscene { cutsceneRes: { } next } || next.cutsceneId != CutsceneId)
            flow.StopCutscene(CutsceneId);
    }
}
