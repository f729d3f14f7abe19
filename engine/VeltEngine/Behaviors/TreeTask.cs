namespace VeltEngine.Behaviors;

/// <summary>
/// A node of a behaviour tree. While it is active it is updated in each tick, until it answers anything but Running. The object lives as
/// long as its source, which may serve one owner after the other.
/// </summary>
public abstract class TreeTask
{
    long startedAt = -1;

    /// <summary>The tree that it works for now.</summary>
    public BehaviorTree Owner => Source.Owner!;

    internal TreeSource Source { get; set; } = null!;

    internal bool IsActive { get; private set; }

    /// <summary>How it ended in this round of its parent; Inactive if it has not.</summary>
    internal TreeStatus Result { get; set; }

    /// <summary>The tree has been built.</summary>
    public virtual void OnAwake() { }

    public virtual void OnStart() { }

    public virtual TreeStatus OnUpdate() => TreeStatus.Inactive;

    /// <summary>It has come to an end, or is broken off.</summary>
    public virtual void OnEnd() { }

    /// <summary>A run of the whole tree is over.</summary>
    public virtual void OnBehaviorComplete() { }

    /// <summary>Starts it if it rests, and goes on with it. Once a tick it can start: whoever wants it again waits.</summary>
    internal TreeStatus Step()
    {
        if (!IsActive)
        {
            if (startedAt == Source.Ticks)
                return TreeStatus.Running;
            (startedAt, IsActive, Result) = (Source.Ticks, true, TreeStatus.Inactive);
            OnBegin();
            OnStart();
        }
        // What it does may disable the whole tree.
        var status = IsActive ? Work() : TreeStatus.Running;
        if (status == TreeStatus.Running || !IsActive)
            return TreeStatus.Running;
        Result = Settled(status);
        Stop();
        return Result;
    }

    /// <summary>Ends it, and all below it first.</summary>
    internal virtual void Stop()
    {
        if (!IsActive)
            return;
        IsActive = false;
        OnEnd();
    }

    /// <summary>Breaks off what a changed condition speaks against.</summary>
    internal virtual void Recheck() { }

    /// <summary>Whether a condition that has been tested says something else by now.</summary>
    /// <param name="isWatched">the composite above watches its conditions</param>
    internal virtual bool HasChanged(bool isWatched) => false;

    private protected virtual void OnBegin() { }

    private protected virtual TreeStatus Work() => OnUpdate();

    private protected static TreeStatus Settled(TreeStatus status) => status == TreeStatus.Inactive ? TreeStatus.Failure : status;
}
