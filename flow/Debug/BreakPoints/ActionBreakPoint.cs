/*
 * Matches an action by its record's id; without a record it does not match.
 */
namespace Weftwright.Logic.Debug;

public sealed class ActionBreakPoint : BreakPoint
{
    public int actionId;

    public override bool HitTest(EPFlowAction action) => action.actionRes?.id == actionId;
}
