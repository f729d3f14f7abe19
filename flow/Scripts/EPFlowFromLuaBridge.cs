/*
 * Passes reports from scripts on to flows: a method here dispatches an event of its own type
 * through EPFlowCommonEventMgr, with an index, id or name where there is one to tell. Nothing is
 * checked or remembered on the way, so listeners must decide themselves whether a report concerns
 * them.
 */
using Weftwright.Event;

namespace Weftwright.Logic;

/// <summary>What scripts tell flows: above all the player's answers, to whoever waits for them.</summary>
public static partial class EPFlowFromLuaBridge
{
    /// <summary>Left to scripts.</summary>
    public static Action<string, bool>? OpenFlow;

    static EPFlowCommonEventMgr Events => EPFlowCommonEventMgr.Instance;

    public static void OpenFlowWindow(string flowPath) { }

    /// <summary>
    /// The type is the same for whatever action ends, so a listener has to compare the name.
    /// </summary>
    public static void OnLuaFunctionCallback(string eventName) => Events.Dispatch(EPFlowCommonEventType.EndAction, eventName);

    /// <param name="index">counted from 0</param>
    public static void OnOptionSelected(int index) => Events.Dispatch(EPFlowCommonEventType.DialogueOptionClicked, index);

    /// <inheritdoc cref="OnOptionSelected"/>
    public static void OnConfrontationSelected(int id) => Events.Dispatch(EPFlowCommonEventType.ConfrontationOptionClicked, id);

    public static void OnTalkDialogClick() => Events.Dispatch(EPFlowCommonEventType.TalkDialogClick);

    /// <summary>The line stands there in full.</summary>
    public static void OnTalkDialogShowEnd() => Events.Dispatch(EPFlowCommonEventType.TalkDialogUIShowEnd);

    public static void OnModelTalkEnded() => Events.Dispatch(EPFlowCommonEventType.ModelDialogueEnded);

    /// <summary>
    /// This and the next three differ only in the event type. The id passes unchanged, so a
    /// listener must match both type and id.
    /// </summary>
    public static void OnQteClickOnce(int id) => Events.Dispatch(EPFlowCommonEventType.QteClickOnce, id);

    public static void OnQteClickMulti(int id) => Events.Dispatch(EPFlowCommonEventType.QteClickMulti, id);

    public static void OnQteSlide(int id) => Events.Dispatch(EPFlowCommonEventType.QteSlide, id);

    public static void OnQteLongPress(int id) => Events.Dispatch(EPFlowCommonEventType.QteLongPress, id);
}
