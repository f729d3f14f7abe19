namespace Weftwright.Logic;

/// <summary>Takes the exit of the case that a variable equals. While there is none it waits for one.</summary>
public partial class EPFlowNodeSwitch
{
    public override void OnEnter()
    {
        base.OnEnter();
        SetToFinish();
    }

    public override void OnLeave()
    {
        base.OnLeave();
        if (GetBranchIndex() is >= 0 and var index && index < (res!.trans?.Count ?? 0))
            HandOver(res.trans, index);
    }

    public int GetBranchIndex()
    {
        if (res?.intUnites is not { } cases || flow.GetVar<VariableInt>(res.switchVar) is not { } variable)
            return -1;
        for (var i = 0; i < cases.Count; i++)
            if (flow.GetVarIntUnite(cases[i]) == variable.Value)
                return i;
        return -1;
    }
}
