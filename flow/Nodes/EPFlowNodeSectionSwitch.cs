namespace Weftwright.Logic;

/// <summary>Takes the exit of the section that a number lies in. While it lies in none the node waits.</summary>
public partial class EPFlowNodeSectionSwitch
{
    public override void OnEnter()
    {
        base.OnEnter();
        SetToFinish();
    }

    public override void OnLeave()
    {
        base.OnLeave();
        if (Section() is >= 0 and var index && index < (res!.trans?.Count ?? 0))
            HandOver(res.trans, index);
    }

    // A bound belongs to the section above it; the last one to the section below.
    int Section()
    {
        if (res is not { switchVar: { } number, sections: { Length: > 1 } bounds })
            return -1;
        float value = flow.GetVarIntUnite(number);
        if (value >= bounds[^2] && value <= bounds[^1])
            return bounds.Length - 2;
        for (var i = bounds.Length - 3; i >= 0; i--)
            if (value >= bounds[i] && value < bounds[i + 1])
                return i;
        return -1;
    }
}
