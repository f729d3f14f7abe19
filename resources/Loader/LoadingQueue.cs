/*
 * Drives loadables from Add until they are done or unwanted. Add takes a reference and marks the
 * list for sorting. Advance sorts if needed, then gives entries one OnUpdate step each until
 * ResourceManager.Busy. Entries that leave lose the queue's reference.
 */
namespace ZResource;

/// <summary>What is being loaded. Each frame the most urgent get their next steps, until the frame has done enough.</summary>
sealed class LoadingQueue
{
    readonly List<Loadable> loadables_ = new(2048);
    static readonly Comparison<Loadable> Urgency = static (a, b) => a.Priority.CompareTo(b.Priority);

    bool dirty_;

    public int Count => loadables_.Count;

    public void Add(Loadable loadable)
    {
        loadable.RetainRef();
        loadables_.Add(loadable);
        dirty_ = true;
    }

    public void Clear() => loadables_.Clear();

    public void Advance()
    {
        if (dirty_)
            loadables_.Sort(Urgency);
        dirty_ = false;
        // The sort is ascending, so the most urgent stand at the end. Removal fills the gap from
        // that end, which the loop has passed, but breaks the order, hence dirty_.
        for (var i = loadables_.Count - 1; i >= 0; i--)
        {
            var loadable = loadables_[i];
            if (!IsWantedAndLoading(loadable))
            {
                loadables_.RemoveAtSwapBack(i);
                dirty_ = true;
                Leave(loadable);
            }
            if (ResourceManager.Busy())
                return;
        }
    }

    static bool IsWantedAndLoading(Loadable loadable)
    {
        // The queue itself holds one.
        if (loadable.RefCount <= 1)
            return false;
        try
        {
            if (loadable.IgnoreFrameCtrl || loadable.CanUpdateUnderFrameCtrl)
                loadable.OnUpdate();
        }
        catch (Exception e)
        {
            // Turns the exception into a failed status, so this entry leaves and the others go on.
            loadable.Finish(e.Message);
        }
        return !loadable.IsDone;
    }

    static void Leave(Loadable loadable)
    {
        loadable.ReleaseRef();
        if (loadable.IsDone)
            loadable.Complete();
        if (loadable.Unused)
            loadable.Interrupt();
    }
}
