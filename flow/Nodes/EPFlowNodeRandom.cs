namespace Weftwright.Logic;

/// <summary>Takes any of its exits. Without one it waits until the flow is stopped.</summary>
public partial class EPFlowNodeRandom
{
    public override void OnEnter()
    {
        base.OnEnter();
        SetToFinish();
    }

    public override void OnLeave()
    {
        base.OnLeave();
        if (GetBranchIndex() is >= 0 and var index)
            HandOver(res!.trans, index);
    }

    public int GetBranchIndex() => res?.trans is { Count: > 0 } exits ? Random.Shared.Next(exits.Count) : -1;
}
