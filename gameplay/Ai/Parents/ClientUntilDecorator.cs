using VeltEngine.Behaviors;

namespace Orvex.ZAi;

/// <summary>Has its child run until it ends as wanted. After more than so many other answers in its whole life it fails itself; -1 allows any number.</summary>
public abstract class ClientUntilDecorator : ClientBaseDecorator
{
    const int Endless = -1;

    public SharedVariable<int> ExecMax = new();

    int ExecCnt;
    TreeStatus executionStatus_;

    protected abstract TreeStatus Wanted { get; }

    public override bool CanExecute() => executionStatus_ is TreeStatus.Inactive or TreeStatus.Running;

    public override void OnChildExecuted(TreeStatus childStatus)
    {
        if (childStatus is TreeStatus.Success or TreeStatus.Failure && childStatus != Wanted)
            ExecCnt++;
        executionStatus_ = childStatus;
    }

    public override TreeStatus Decorate(TreeStatus status) => ExecMax.Value != Endless && ExecCnt > ExecMax.Value ? TreeStatus.Failure
        : executionStatus_ = executionStatus_ == Wanted ? TreeStatus.Success : TreeStatus.Running;

    public override void OnEnd() => executionStatus_ = TreeStatus.Inactive;
}
