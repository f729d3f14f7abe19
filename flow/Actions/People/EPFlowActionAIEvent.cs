namespace Weftwright.Logic;

public partial class EPFlowActionAIEvent
{
    public override void OnEnter()
    {
        base.OnEnter();
        Miss("people that think by themselves");
        SetToFinish();
    }
}
