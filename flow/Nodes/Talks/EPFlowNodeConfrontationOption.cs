/*
 * Opens a set of answers and waits for a click. The click handler only stores the index; the next
 * OnTick sees it and finishes the node, and OnLeave looks up the answer and hands over its
 * endTran. Without options the node finishes at once and hands over null.
 */
using Weftwright.Event;

namespace Weftwright.Logic;

/// <summary>Lets the player answer in an argument. What an answer is worth is for the scripts; the flow goes on where it leads.</summary>
public partial class EPFlowNodeConfrontationOption
{
    const int None = -1;

    Action<int>? onClicked;
    int selectIndex = None;

    public override void OnEnter()
    {
        base.OnEnter();
        selectIndex = None;
        if (confrontationOptionRes?.options is not { Count: > 0 })
        {
            SetToFinish();
            return;
        }
        // The delegate is kept so that OnLeave can unregister the very one registered here.
        EPFlowCommonEventMgr.Instance.Register(EPFlowCommonEventType.ConfrontationOptionClicked, onClicked ??= index => selectIndex = index);
        EPFlowCallLuaBridge.OpenConfrontationOptions(confrontationOptionRes, Id);
    }

    public override void OnTick(float deltaTime)
    {
        base.OnTick(deltaTime);
        if (selectIndex != None)
            SetToFinish();
    }

    public override void OnLeave()
    {
        base.OnLeave();
        if (onClicked != null)
            EPFlowCommonEventMgr.Instance.Unregister(EPFlowCommonEventType.ConfrontationOptionClicked, onClicked);
        // With None, ElementAtOrDefault gets -1 and returns null, as it does for an index past the
        // end.
        var chosen = confrontationOptionRes?.options?.ElementAtOrDefault(selectIndex);
        if (chosen != null && (flow.IsStopping || chosen.endTran?.nextNode is null or EPFlowNodeCutscene or EPFlowNodeEnd))
            EPFlowCallLuaBridge.EndAllTalk(false);
        HandOver(chosen?.endTran);
    }
}
