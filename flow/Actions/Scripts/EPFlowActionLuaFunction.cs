/*
 * Runs one of two fixed dialogue functions or sends a custom script event. A custom one with
 * waitForCallback registers for EndAction events and finishes when OnEndAction gets its own
 * function name; the others finish in OnEnter. OnLeave ends a wait that was cut short, and hasRun
 * outlives single entries for the sake of runOnce.
 */
using Orvex;
using Weftwright.Event;

namespace Weftwright.Logic;

/// <summary>Calls a script, and may wait until that reports that it is done.</summary>
public partial class EPFlowActionLuaFunction
{
    /// <summary>
    /// Made at the first wait and reused; null means that the action has never listened.
    /// </summary>
    Action<string>? onEndAction;

    /// <summary>An effect runs again with each occasion, which some functions must not.</summary>
    bool hasRun;

    public override void OnEnter()
    {
        base.OnEnter();
        if (luaFunctionRes!.runOnce && hasRun)
            return;
        hasRun = true;
        switch (luaFunctionRes.functionType)
        {
            case EFuncType.CloseCommonTalkDialogUI:
                EPFlowCallLuaBridge.CloseCommonTalkDialogUI();
                break;
            case EFuncType.EndAllTalk:
                EPFlowCallLuaBridge.EndAllTalk(false);
                break;
            case EFuncType.Custom when luaFunctionRes.waitForCallback:
                // Listening starts before sending, because a script may report its end while Send
                // is still running.
                EPFlowCommonEventMgr.Instance.Register(EPFlowCommonEventType.EndAction, onEndAction ??= OnEndAction);
                Send(luaFunctionRes.functionName!, luaFunctionRes.arguments);
                return;
            case EFuncType.Custom:
                Send(luaFunctionRes.functionName!, luaFunctionRes.arguments);
                break;
            default:
                return;
        }
        SetToFinish();
    }

    public override void OnLeave()
    {
        base.OnLeave();
        StopListening();
        // A stopping flow starts afresh next time; leaving for another reason keeps the run on
        // record.
        if (CurrentFlow is { IsStopping: true })
            hasRun = false;
    }

    internal override void Forget()
    {
        base.Forget();
        hasRun = false;
    }

    void OnEndAction(string functionName)
    {
        // The event carries the name of the function that ended, so another's end is passed over.
        if (functionName != luaFunctionRes!.functionName)
            return;
        StopListening();
        if (luaFunctionRes.finishTriggerMode == EPFlowFinishTriggerMode.FinishNode)
        {
            // Ends the whole node and not just this action; the port is set first, so that it is
            // in place when the node finishes.
            node?.SetEndPort(luaFunctionRes.finishNodeIndex);
            node?.SetToFinish();
            hasRun = false;
        }
        SetToFinish();
    }

    void StopListening()
    {
        // This may run twice for one wait, from OnEndAction and then from OnLeave.
        if (onEndAction != null)
            EPFlowCommonEventMgr.Instance.Unregister(EPFlowCommonEventType.EndAction, onEndAction);
    }

    // More than five arguments go nowhere.
    static void Send(string name, List<string>? arguments)
    {
        // Each pattern matches an exact count, so two arguments take only the second case. A null,
        // empty or longer list sends the bare name.
        switch (arguments)
        {
            case [var a]: CallLuaBridge.SendEvent(name, a); break;
            case [var a, var b]: CallLuaBridge.SendEvent(name, a, b); break;
            case [var a, var b, var c]: CallLuaBridge.SendEvent(name, a, b, c); break;
            case [var a, var b, var c, var d]: CallLuaBridge.SendEvent(name, a, b, c, d); break;
            case [var a, var b, var c, var d, var e]: CallLuaBridge.SendEvent(name, a, b, c, d, e); break;
            default: CallLuaBridge.SendEvent(name); break;
        }
    }
}
