namespace Weftwright.Logic;

/// <summary>Marks a span of a timeline.</summary>
public partial class EPFlowActionTimeline
{
    public override void OnEnter()
    {
        base.OnEnter();
        WriteLine("TimelineAction Log");
        SetToFinish();
    }
}
