/*
 * Runs its actions against one clock, elapsedTime, which starts at zero on each enter. OnEnter
 * fills the list with clones of the templates not marked ignore, and OnTick passes them the clock
 * and retires those that are done. OnLeave retires the rest before it takes the exit.
 */
namespace Weftwright.Logic;

/// <summary>A track of actions, each with its time to begin and to end. What still runs when the node's time is up is cut off.</summary>
public partial class EPFlowNodeDuration
{
    readonly List<EPFlowAction> runningActionList = [];
    float elapsedTime;

    /// <summary>Seconds since it was entered.</summary>
    internal float ElapsedTime => elapsedTime;

    public override void OnEnter()
    {
        base.OnEnter();
        elapsedTime = 0;
        foreach (var template in durationRes!.actions ?? [])
            if (template is EPFlowAction { actionRes.ignore: false })
                runningActionList.Add(EPFlowAction.Clone(template, this)!);
    }

    public override void OnTick(float deltaTime)
    {
        base.OnTick(deltaTime);
        elapsedTime += deltaTime;
        for (var i = 0; i < runningActionList.Count && status == EPFlowStatus.Running;)
        {
            var action = runningActionList[i];
            action.TickTimed(elapsedTime, deltaTime);
            if (action.Status != EPFlowStatus.Stopping)
                i++;
            else if (i < runningActionList.Count && runningActionList[i] == action)
            {
                runningActionList.RemoveAt(i);
                action.Retire();
            }
        }
        // Checked after the actions: with a duration of 2, a tick from 1.9 to 2.1 still reaches
        // them before the node finishes.
        if (!durationRes!.infinity && elapsedTime >= durationRes.duration)
            SetToFinish();
    }

    public override void OnResume()
    {
        base.OnResume();
        foreach (var action in runningActionList)
            if (action.IsRunning)
                action.OnResume();
    }

    public override void OnLeave()
    {
        base.OnLeave();
        EPFlowAction.RetireAll(runningActionList);
        HandOver(durationRes?.endTransition);
    }
}
