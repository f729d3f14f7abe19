/*
 * Gives condition tasks the blackboard, the host entity and helpers to compare numbers and turn
 * the result into a status.
 */
using Orvex.ZGame;
using VeltEngine.Behaviors;

namespace Orvex.ZAi;

/// <summary>Tests something about the host or the player.</summary>
public abstract class ClientBaseConditional : ConditionTask
{
    protected ZEntity? host_;

    protected Blackboard blackboard_ => (Blackboard)Owner.Blackboard!;

    /// <summary>
    /// Kept until the behaviour completes, so a later run looks the host up afresh.
    /// </summary>
    protected ZEntity? Entity => host_ ??= ZEntityMgr.Instance.GetEntity(Owner.HostUuid);

    public override void OnBehaviorComplete() => host_ = null;

    protected static TreeStatus Answer(bool isTrue) => isTrue ? TreeStatus.Success : TreeStatus.Failure;

    /// <summary>
    /// Equal and NotEqual compare exactly, without tolerance. With NaN on either side only NotEqual
    /// holds, and an unknown operator gives false.
    /// </summary>
    protected static bool ExecuteOperator(ECompareSignal op, float a, float b) => op switch
    {
        ECompareSignal.Equal => a == b,
        ECompareSignal.Lessthan => a < b,
        ECompareSignal.Greaterthan => a > b,
        ECompareSignal.LessthanAndEqual => a <= b,
        ECompareSignal.GreaterthanAndEqual => a >= b,
        ECompareSignal.NotEqual => a != b,
        _ => false,
    };
}
