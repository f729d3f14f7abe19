/*
 * Work steps one child at a time, asking the subclass which comes next and handing it each answer
 * until CanExecute refuses. Recheck runs before that in a tick and may drop the running child, so
 * Work chooses again at once. Both rely on current being None whenever a choice is due.
 */
namespace VeltEngine.Behaviors;

/// <summary>Runs its children one at a time. <see cref="TreeTask.OnUpdate"/> tells how it ends.</summary>
public abstract class CompositeTask : ParentTask
{
    const int None = -1;

    public AbortKind Abort;

    /// <summary>The child that runs, or waits for the next tick.</summary>
    int current = None;

    internal override void Recheck()
    {
        if (!IsActive || current == None)
            return;
        for (var i = 0; i < current; i++)
            if (Children[i].HasChanged((Abort & AbortKind.Self) != 0))
            {
                Children[current].Stop();
                current = None;
                OnConditionalAbort(i);
                return;
            }
        Children[current].Recheck();
    }

    /// <summary>
    /// Counts only once this composite has ended in its parent's round; LowerPriority alone
    /// decides, whatever isWatched says.
    /// </summary>
    internal override bool HasChanged(bool isWatched)
    {
        if ((Abort & AbortKind.LowerPriority) != 0 && Result != TreeStatus.Inactive)
            foreach (var child in Children)
                if (child.HasChanged(true))
                    return true;
        return false;
    }

    internal override void Stop()
    {
        current = None;
        base.Stop();
    }

    private protected override TreeStatus Work()
    {
        if (Children.Count == 0)
            return TreeStatus.Failure;
        while (true)
        {
            if (current == None)
            {
                if (!CanExecute())
                    return OnUpdate();
                current = CurrentChildIndex();
            }
            var status = Children[current].Step();
            // A running child keeps current for the next tick. If the step stopped this composite,
            // the child's answer is dropped.
            if (status == TreeStatus.Running || !IsActive)
                return TreeStatus.Running;
            current = None;
            OnChildExecuted(status);
        }
    }
}
