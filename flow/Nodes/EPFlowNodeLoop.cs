namespace Weftwright.Logic;

/// <summary>Runs its body for each element of a list, all at once; then the flow goes on behind it.</summary>
public partial class EPFlowNodeLoop
{
    public override void OnEnter()
    {
        base.OnEnter();
        // The variable belongs to the file, and may have been left set.
        if (res!.breakFlag?.boolUniteRes?.var is { } flag)
            flag.Value = false;
        LoopLogic();
        SetToFinish();
    }

    public override void OnLeave()
    {
        base.OnLeave();
        HandOver(res!.nextTransition);
    }

    void LoopLogic()
    {
        if (res!.variableList is not { Count: > 0 and var count } list)
            return;
        for (var i = 0; i < count; i++)
        {
            if (res.current is FlowVariable current && list.GetIndexObject(i) is { } element)
                current.SetResObject(element);
            flow.RunBody(this, res.loopTransition?.nextNode);
            if (res.breakFlag?.boolUniteRes is { } flag && (flag is { useVar: true, var: { } variable } ? variable.Value : flag.value))
                return;
        }
    }
}
