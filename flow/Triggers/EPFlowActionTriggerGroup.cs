/*
 * Runs cloned child triggers side by side: OnEnter starts them in order, OnTick passes time on and
 * watches for the first that stops, and OnLeave retires them.
 */
namespace Weftwright.Logic;

/// <summary>Several triggers at once. The first that ends itself ends all.</summary>
public partial class EPFlowActionTriggerGroup
{
    readonly List<EPFlowAction> runTriggers = [];

    public override void OnEnter()
    {
        base.OnEnter();
        foreach (var template in triggerRes?.triggers ?? [])
        {
            if (Clone(template, node) is not { } trigger)
                continue;
            // Listed before it is entered, so that OnLeave retires it even if entering it ends the
            // group.
            runTriggers.Add(trigger);
            trigger.Enter();
            if (!IsRunning)
                return;
        }
    }

    public override void OnTick(float deltaTime)
    {
        base.OnTick(deltaTime);
        for (var i = 0; i < runTriggers.Count; i++)
        {
            var trigger = (EPFlowActionTrigger)runTriggers[i];
            if (trigger.IsRunning)
                trigger.Tick(deltaTime);
            // A child that finished only itself is seen here by its status, and the group finishes
            // with it.
            if (trigger.Status == EPFlowStatus.Stopping)
                SetToFinish();
            // Children further down the list get no tick in this pass.
            if (trigger.IsFinished || !IsRunning)
                return;
        }
    }

    public override void OnLeave()
    {
        RetireAll(runTriggers);
        base.OnLeave();
    }
}
