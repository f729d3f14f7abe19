using Orvex;

namespace Weftwright.Logic;

public partial class EPFlowActionClientLevelEvent
{
    /// <summary>Scripts tell level events apart by where they come from.</summary>
    const int RaisedByFlow = 8;

    public override void OnEnter()
    {
        base.OnEnter();
        if (clientLevelEventRes != null)
            CallLuaBridge.DispatchEvent("level_event", RaisedByFlow, clientLevelEventRes.eventKey);
        SetToFinish();
    }
}
