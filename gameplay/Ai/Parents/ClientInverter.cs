/*
 * Swaps the child's success and failure in Decorate and passes other states on. The child's last
 * status is kept so that CanExecute lets it go on only while inactive or running, until OnEnd
 * resets it.
 */
using VeltEngine.Behaviors;

namespace Orvex.ZAi;

/// <summary>Turns success into failure, and failure into success.</summary>
public sealed class ClientInverter : ClientBaseDecorator
{
    TreeStatus executionStatus_;

    public override bool CanExecute() => executionStatus_ is TreeStatus.Inactive or TreeStatus.Running;
    public override void OnChildExecuted(TreeStatus childStatus) => executionStatus_ = childStatus;

    public override TreeStatus Decorate(TreeStatus status) => status switch
    {
        TreeStatus.Failure => TreeStatus.Success,
        TreeStatus.Success => TreeStatus.Failure,
        _ => status,
    };

    public override void OnEnd() => executionStatus_ = TreeStatus.Inactive;
}
