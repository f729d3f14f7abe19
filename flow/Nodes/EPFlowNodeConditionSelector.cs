namespace Weftwright.Logic;

/// <summary>Takes the exit of a condition that holds: of those with the lowest priority number, any.</summary>
public partial class EPFlowNodeConditionSelector
{
    public override void OnEnter()
    {
        base.OnEnter();
        SetToFinish();
    }

    public override void OnLeave()
    {
        base.OnLeave();
        HandOver(conditionSelectorRes!.trans, GetBranchIndex());
    }

    /// <summary>-1 when no condition holds.</summary>
    public int GetBranchIndex()
    {
        var (conditions, priorities) = (conditionSelectorRes!.conditions!, conditionSelectorRes.priorities!);
        var (chosen, best, equals) = (-1, int.MaxValue, 0);
        for (var i = 0; i < conditions.Count; i++)
        {
            if (priorities[i] > best || !conditions[i].CheckCondition())
                continue;
            equals = priorities[i] == best ? equals + 1 : 1;
            best = priorities[i];
            // The newest of n takes the place with a chance of 1 in n, which in the end is the same for all.
            if (Random.Shared.Next(equals) == 0)
                chosen = i;
        }
        return chosen;
    }
}
