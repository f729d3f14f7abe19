namespace VeltEngine.Behaviors;

/// <summary>Changes what its one child answers, or has it run again.</summary>
public abstract class DecoratorTask : ParentTask
{
    /// <param name="status">of the child that has just ended</param>
    /// <returns>its own; while that is Running, the child runs again as long as <see cref="ParentTask.CanExecute"/> allows it</returns>
    public virtual TreeStatus Decorate(TreeStatus status) => status;

    internal override void Recheck()
    {
        if (IsActive)
            foreach (var child in Children)
                child.Recheck();
    }

    internal override bool HasChanged(bool isWatched) => Children.Count > 0 && Children[0].HasChanged(isWatched);

    private protected override TreeStatus Work()
    {
        if (Children.Count == 0)
            return TreeStatus.Failure;
        while (Children[0].IsActive || CanExecute())
        {
            var status = Children[0].Step();
            if (status == TreeStatus.Running || !IsActive)
                return TreeStatus.Running;
            OnChildExecuted(status);
            if (Decorate(status) is not TreeStatus.Running and var own)
                return own;
        }
        return TreeStatus.Running;
    }
}
