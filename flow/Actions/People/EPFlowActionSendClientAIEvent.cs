namespace Weftwright.Logic;

public partial class EPFlowActionSendClientAIEvent
{
    public override void OnEnter()
    {
        base.OnEnter();
        Miss("people that think by themselves");
        SetToFinish();
    }
}
