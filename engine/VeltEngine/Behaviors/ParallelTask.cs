/*
 * Steps each child that has no Result yet in every tick, so those that have ended are not run
 * again in the same round.
 */
namespace VeltEngine.Behaviors;

/// <summary>All at once, until one fails or all have succeeded.</summary>
public sealed class ParallelTask : ParentTask
{
    internal override void Recheck()
    {
        foreach (var child in Children)
            child.Recheck();
    }

    private protected override TreeStatus Work()
    {
        var status = TreeStatus.Success;
        foreach (var child in Children)
            if (IsActive && child.Result == TreeStatus.Inactive)
                switch (child.Step())
                {
                    case TreeStatus.Failure:
                        // Step then calls Stop, which also breaks off the children that still run.
                        return TreeStatus.Failure;
                    case TreeStatus.Running:
                        status = TreeStatus.Running;
                        break;
                }
        return status;
    }
}
