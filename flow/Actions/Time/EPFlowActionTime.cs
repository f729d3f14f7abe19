namespace Weftwright.Logic;

/// <summary>Marks a span of time on a track.</summary>
public partial class EPFlowActionTime
{
    public override void OnEnter()
    {
        base.OnEnter();
        WriteLine("EPFlowActionTime Log");
        SetToFinish();
    }
}
