/*
 * Sets the flow's end index from the record and finishes.
 */
namespace Weftwright.Logic;

public partial class EPFlowActionSetEndIndex
{
    public override void OnEnter()
    {
        base.OnEnter();
        CurrentFlow!.SetEndIndex(setEndIndexRes!.endIndex);
        SetToFinish();
    }
}
