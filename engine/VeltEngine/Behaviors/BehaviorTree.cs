namespace VeltEngine.Behaviors;

/// <summary>Somebody's behaviour. It runs while it is enabled and the <see cref="BehaviorTicker"/> is told to tick it.</summary>
public sealed class BehaviorTree : Behaviour
{
    /// <summary>Whom it leads.</summary>
    public long HostUuid { get; set; }

    /// <summary>It begins by itself once its object is active.</summary>
    public bool StartWhenEnabled { get; set; } = true;

    /// <summary>False disables it after one run.</summary>
    public bool RestartWhenComplete { get; set; }

    /// <summary>What its tasks share besides the variables.</summary>
    public object? Blackboard { get; set; }

    public TreeSource? Source
    {
        get;
        set
        {
            if (field == value)
                return;
            var before = field;
            try
            {
                before?.Stop();
            }
            finally
            {
                if (before != null)
                    before.Owner = null;
                field = value;
                if (value != null)
                    value.Owner = this;
            }
        }
    }

    public int EndHandlerCount => Ended?.GetInvocationList().Length ?? 0;

    internal bool IsOn { get; private set; }

    /// <summary>A run has come to its end.</summary>
    public event Action<BehaviorTree>? Ended;

    public void EnableTree() => IsOn = true;

    /// <summary>Breaks off what runs; next time the tree begins anew.</summary>
    public void DisableTree()
    {
        IsOn = false;
        Source?.Stop();
    }

    public SharedVariable? GetVariable(string name) => Source?.GetVariable(name);

    internal void EndRun()
    {
        // Who hears of it may enable it again.
        IsOn = RestartWhenComplete;
        Ended?.Invoke(this);
    }

    private protected override void OnRun()
    {
        if (StartWhenEnabled)
            EnableTree();
    }

    private protected override void OnStop() => DisableTree();
}
