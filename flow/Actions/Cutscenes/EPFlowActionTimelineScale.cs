namespace Weftwright.Logic;

/// <summary>Changes the pace of a cutscene; there is none around any other node.</summary>
public partial class EPFlowActionTimelineScale
{
    public override void OnEnter()
    {
        base.OnEnter();
        SetToFinish();
    }
}
