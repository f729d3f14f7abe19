namespace VeltEngine.Behaviors;

/// <summary>Decides which of the tasks below it run.</summary>
public abstract class ParentTask : TreeTask
{
    public List<TreeTask> Children { get; } = [];

    /// <summary>Asked before each run of a child; false ends the parent.</summary>
    public virtual bool CanExecute() => true;

    public virtual int CurrentChildIndex() => 0;

    public virtual void OnChildExecuted(TreeStatus childStatus) { }

    /// <summary>A condition has changed: the parent goes on with this child.</summary>
    public virtual void OnConditionalAbort(int childIndex) { }

    internal override void Stop()
    {
        if (!IsActive)
            return;
        try
        {
            foreach (var child in Children)
                child.Stop();
        }
        finally
        {
            base.Stop();
        }
    }

    private protected override void OnBegin()
    {
        foreach (var child in Children)
            child.Result = TreeStatus.Inactive;
    }
}
