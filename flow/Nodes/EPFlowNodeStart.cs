/*
 * Finishes as soon as it is entered, so that the flow leaves by endTrans.
 */
namespace Weftwright.Logic;

public partial class EPFlowNodeStart
{
    public override void OnEnter()
    {
        base.OnEnter();
        SetToFinish();
    }

    public override void OnLeave()
    {
        base.OnLeave();
        HandOver(res!.endTrans);
    }
}
