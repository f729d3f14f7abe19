namespace Weftwright.Event;

/// <summary>Those who wait for one kind of event, all with the same arguments, which the first of them sets.</summary>
sealed class FlowListeners
{
    readonly List<Delegate?> callbacks = [];
    Type? signature;
    int dispatches;

    public int Count { get; private set; }

    /// <summary>False when the others have other arguments.</summary>
    public bool Add(Delegate callback)
    {
        if (Count > 0 && signature != callback.GetType())
            return false;
        signature = callback.GetType();
        callbacks.Add(callback);
        Count++;
        return true;
    }

    /// <inheritdoc cref="Add"/>
    public bool Remove(Delegate callback)
    {
        if (Count == 0)
            return true;
        if (signature != callback.GetType())
            return false;
        if (callbacks.LastIndexOf(callback) is >= 0 and var index)
        {
            // A dispatch that is under way passes over it.
            callbacks[index] = null;
            Count--;
            Tidy();
        }
        return true;
    }

    public void Clear()
    {
        for (var i = 0; i < callbacks.Count; i++)
            callbacks[i] = null;
        Count = 0;
        Tidy();
    }

    /// <summary>Calls those who wait now, and none that begins to wait meanwhile.</summary>
    /// <returns>false when they have other arguments</returns>
    public bool Call<T, TArguments>(in TArguments values, Action<T, TArguments> call) where T : Delegate
    {
        if (Count == 0)
            return true;
        if (signature != typeof(T))
            return false;
        dispatches++;
        try
        {
            for (int i = 0, end = callbacks.Count; i < end; i++)
                if (callbacks[i] is T callback)
                    call(callback, values);
        }
        finally
        {
            dispatches--;
            Tidy();
        }
        return true;
    }

    void Tidy()
    {
        if (dispatches == 0 && callbacks.Count > Count)
            callbacks.RemoveAll(static c => c == null);
    }
}
