using DAraz;
using Weftwright.Logic.Debug;

namespace Weftwright.Logic;

// How nodes and triggers run actions: one that fails is logged and over, and the others go on.
partial class EPFlowAction
{
    /// <summary>Null when the entry of the file is no action.</summary>
    internal static EPFlowAction? Clone(object? template, EPFlowNode? node)
    {
        if (EPFlowCacheMgr.Instance.CloneFlowAction(template as EPFlowAction) is not { } action)
            return null;
        action.node = node;
        return action;
    }

    internal void Enter()
    {
        if (EPFlowDebugMgr.IsOn)
            CurrentFlow?.Watcher?.OnActionTick(this);
        try
        {
            OnEnter();
        }
        catch (Exception e)
        {
            Abort(e);
        }
    }

    internal void Tick(float deltaTime)
    {
        try
        {
            OnTick(deltaTime);
        }
        catch (Exception e)
        {
            Abort(e);
        }
    }

    /// <summary>On a track: begins and ends when the clock says so.</summary>
    internal void TickTimed(float clock, float deltaTime)
    {
        if (status == EPFlowStatus.Inactive && clock >= actionRes!.enterTime)
        {
            Enter();
            deltaTime = 0;
        }
        if (status != EPFlowStatus.Running)
            return;
        Tick(deltaTime);
        if (!actionRes!.infinity && clock >= LeaveTime)
            SetToFinish();
    }

    /// <summary>From beginning to end in one go; it can run again afterwards.</summary>
    internal void Run()
    {
        Enter();
        if (IsRunning)
        {
            Tick(0);
            SetToFinish();
        }
        if (status == EPFlowStatus.Stopping)
            Leave();
    }

    /// <summary>Ends it, if it has begun, and gives it back.</summary>
    internal void Retire()
    {
        if (status is EPFlowStatus.Running or EPFlowStatus.Stopping)
            Leave();
        EPFlowCacheMgr.Instance.FreeAction(this);
    }

    internal static void RetireAll(List<EPFlowAction> actions)
    {
        foreach (var action in actions)
            action.Retire();
        actions.Clear();
    }

    /// <summary>Lets an action of a node react to something from outside.</summary>
    /// <param name="react">answers whether the flow is to go on at once</param>
    protected static void React<T, TValue>(T action, TValue value, Func<T, TValue, bool> react) where T : EPFlowAction
    {
        if (action.CurrentFlow is not { } flow)
            return;
        using var work = flow.Work();
        try
        {
            if (react(action, value) && !work.IsInner)
                flow.OnTick(0);
        }
        catch (Exception e)
        {
            action.Abort(e);
        }
    }

    void Leave()
    {
        try
        {
            OnLeave();
        }
        catch (Exception e)
        {
            Abort(e);
        }
        SetToInactive();
    }

    void Abort(Exception e)
    {
        status = EPFlowStatus.Stopping;
        if (e is FlowFileException && CurrentFlow is { } flow)
            flow.Fail(e, node);
        else if (node == null)
            ZDebug.LogError($"[QuestFlow] executeActions fail, stepId = {stepId}, action = {GetType().Name}, Error: {e}");
        else
            ZDebug.LogError(e, $"[EPFlow] {GetType().Name} {actionRes?.id} fails at node {node.nodeRes?.id} of {CurrentFlow?.address}: {e.Message}");
    }
}
