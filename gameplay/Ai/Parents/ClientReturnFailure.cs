/*
 * Turns whatever its child ends with into failure, while a running child stays Running.
 * OnChildExecuted stores the child's status, Decorate replaces it, and CanExecute then stops
 * further runs until OnEnd.
 */
using VeltEngine.Behaviors;

namespace Orvex.ZAi;

/// <summary>Always ends with failure.</summary>
public sealed class ClientReturnFailure : ClientBaseDecorator
{
    TreeStatus executionStatus_;

    public override bool CanExecute() => executionStatus_ is TreeStatus.Inactive or TreeStatus.Running;
    public override void OnChildExecuted(TreeStatus childStatus) => executionStatus_ = childStatus;
    public override TreeStatus Decorate(TreeStatus status) => executionStatus_ = executionStatus_ == TreeStatus.Running ? TreeStatus.Running : TreeStatus.Failure;
    public override void OnEnd() => executionStatus_ = TreeStatus.Inactive;
}
