/*
 * Counts the child's runs in OnChildExecuted and answers Running from Decorate until the count is
 * above ExecMax, then success: with 2 the child runs three times. OnEnd clears the count.
 */
using VeltEngine.Behaviors;

namespace Orvex.ZAi;

/// <summary>Has its child run once more than so often, whatever that answers.</summary>
public sealed class ClientRepeater : ClientBaseDecorator
{
    public SharedVariable<int> ExecMax = new();

    int ExecCnt;
    TreeStatus executionStatus_;

    public override bool CanExecute() => executionStatus_ is TreeStatus.Inactive or TreeStatus.Running;
    public override void OnChildExecuted(TreeStatus childStatus) => ExecCnt++;
    public override TreeStatus Decorate(TreeStatus status) => executionStatus_ = ExecCnt <= ExecMax.Value ? TreeStatus.Running : TreeStatus.Success;
    public override void OnEnd() => (ExecCnt, executionStatus_) = (0, TreeStatus.Inactive);
}
