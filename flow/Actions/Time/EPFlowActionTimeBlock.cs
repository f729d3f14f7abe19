namespace Weftwright.Logic;

/// <summary>Stands for a clip of a timeline.</summary>
public partial class EPFlowActionTimeBlock
{
    public override void OnEnter()
    {
        base.OnEnter();
        SetToFinish();
    }
}
