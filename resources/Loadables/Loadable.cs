namespace ZResource;

/// <summary>
/// What is loaded step by step and shared by those who hold references on it. The loading queue holds one while it works on it,
/// and so does the thing itself while the engine reads.
/// </summary>
public abstract class Loadable : IObjPooled, IComparable<Loadable>
{
    /// <summary>Lifts what the engine works on above all that still waits.</summary>
    protected const int StartedPriority = 100_000;

    int refCount_;
    int basePriority_, additionPriority_;

    public int RefCount => refCount_;
    public bool Unused => refCount_ < 1;

    /// <summary>The key in its registry.</summary>
    public uint Hash { get; protected set; }

    /// <summary>The bundle that holds it.</summary>
    public uint DepHash { get; protected set; }

    /// <summary>Why loading failed.</summary>
    public string? ErrorMsg { get; private set; }

    public LoadableStatus Status { get; protected set; }

    public bool IsDone => Status is LoadableStatus.SuccessToLoad or LoadableStatus.FailedToLoad or LoadableStatus.Unloaded;

    /// <summary>What has more of it is loaded first.</summary>
    public int Priority => basePriority_ + additionPriority_;

    internal int BasePriority { get => basePriority_; set => basePriority_ = value; }
    protected int AdditionPriority { set => additionPriority_ = value; }

    /// <summary>Goes on even in frames that start nothing new.</summary>
    public virtual bool IgnoreFrameCtrl => true;

    public virtual bool CanUpdateUnderFrameCtrl => true;

    public int CompareTo(Loadable? other) => Priority.CompareTo(other?.Priority);

    public void Acquire()
    {
        if (refCount_++ == 0)
            OnUsed();
        if (Status is LoadableStatus.None or LoadableStatus.Unloading)
            OnLoad();
    }

    public void Release()
    {
        if (refCount_ < 1)
            ZDebug.LogError("[Loadable] RefCount less than 0 when Release {0} {1}. Please check", GetType().Name, Hash);
        else if (--refCount_ == 0)
            OnUnused();
    }

    /// <summary>One step of loading.</summary>
    public abstract void OnUpdate();

    /// <summary>Ends loading; without an error it was a success.</summary>
    internal void Finish(string? error = null)
    {
        ErrorMsg = error;
        Status = string.IsNullOrEmpty(error) ? LoadableStatus.SuccessToLoad : LoadableStatus.FailedToLoad;
    }

    /// <summary>The queue is through with it.</summary>
    internal void Complete()
    {
        if (Status == LoadableStatus.FailedToLoad)
            ZDebug.LogError("Unable to load hash:{0} with error: {1}", Hash, ErrorMsg);
    }

    internal void Unload()
    {
        if (Status == LoadableStatus.Unloaded)
            return;
        Status = LoadableStatus.Unloaded;
        OnUnload();
    }

    /// <summary>Nobody waits for it any more.</summary>
    internal abstract void Interrupt();

    // References that start and end nothing.
    internal void RetainRef() => refCount_++;

    internal void ReleaseRef() => refCount_--;

    protected abstract void OnLoad();

    protected abstract void OnUsed();

    protected abstract void OnUnused();

    protected virtual void OnUnload() => Recycle();

    public void OnRent() { }

    public void OnRecycle() => Clear();

    public abstract void Recycle();

    protected virtual void Clear()
    {
        (refCount_, basePriority_, additionPriority_) = (0, 0, 0);
        (Hash, DepHash) = (0, 0);
        ErrorMsg = null;
        Status = LoadableStatus.None;
    }
}
