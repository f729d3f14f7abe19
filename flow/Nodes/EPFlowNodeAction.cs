namespace Weftwright.Logic;

/// <summary>Starts all its actions at once, and goes on when the last has finished.</summary>
public partial class EPFlowNodeAction
{
    readonly List<EPFlowAction> m_actions = [];

    public override void OnEnter()
    {
        base.OnEnter();
        foreach (var template in actionRes!.actions ?? [])
        {
            if (EPFlowAction.Clone(template, this) is not { } action)
                continue;
            m_actions.Add(action);
            action.Enter();
            // Scripts may have taken the flow somewhere else.
            if (status == EPFlowStatus.Inactive)
                return;
        }
    }

    public override void OnTick(float deltaTime)
    {
        base.OnTick(deltaTime);
        // What an action does may end the node, and with it all actions.
        for (var i = 0; i < m_actions.Count;)
        {
            var action = m_actions[i];
            if (action.Status == EPFlowStatus.Stopping)
            {
                m_actions.RemoveAt(i);
                action.Retire();
                continue;
            }
            if (action.IsRunning)
                action.Tick(deltaTime);
            i++;
        }
        if (m_actions.Count == 0)
            SetToFinish();
    }

    public override void OnLeave()
    {
        base.OnLeave();
        EPFlowAction.RetireAll(m_actions);
        HandOver(actionRes?.endTrans);
    }
}
