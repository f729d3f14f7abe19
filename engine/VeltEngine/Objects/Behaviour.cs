namespace VeltEngine;

/// <summary>A component that can be switched off. It runs while it is enabled and its object is active.</summary>
public class Behaviour : Component
{
    [SerializeField] bool enabled_ = true;
    bool waking, awake, running;

    public bool Enabled
    {
        get => enabled_;
        set
        {
            enabled_ = value;
            if (!awake)
                return;
            if (value && Scenode.ActiveInHierarchy)
                Run();
            else
                Stop();
        }
    }

    public bool IsActiveAndEnabled => enabled_ && !IsGone && Scenode.ActiveInHierarchy;

    internal bool IsRunning => running;

    /// <summary>It was active before, though it may rest now.</summary>
    public bool IsAwake => awake;

    /// <summary>Once, when the object is active for the first time.</summary>
    private protected virtual void OnAwake() { }
    private protected virtual void OnRun() { }
    private protected virtual void OnStop() { }
    /// <summary>Before destruction, if it was ever awake.</summary>
    private protected virtual void OnEnd() { }

    internal sealed override void NodeActivated()
    {
        if (!waking)
        {
            waking = true;
            OnAwake();
            awake = true;
        }
        if (awake && IsActiveAndEnabled)
            Run();
    }

    internal override void NodeDeactivated() => Stop();

    internal sealed override void BeforeDestroyed()
    {
        if (awake)
            OnEnd();
    }

    void Run()
    {
        if (running)
            return;
        running = true;
        OnRun();
    }

    void Stop()
    {
        if (!running)
            return;
        running = false;
        OnStop();
    }
}
