namespace Weftwright.Logic;

/// <summary>Ends the flow, which remembers by which port.</summary>
public partial class EPFlowNodeEnd
{
    public override void OnEnter()
    {
        base.OnEnter();
        SetToFinish();
    }

    public override void OnLeave()
    {
        base.OnLeave();
        HandOver(null);
    }
}
