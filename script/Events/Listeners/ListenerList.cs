namespace Orvex.ZGame;

/// <summary>Listeners that may come and go while they are called: each that is there is called once.</summary>
sealed class ListenerList<T> where T : class
{
    /// <summary>Null where one has gone during a call.</summary>
    readonly List<T?> items = [];
    int calls, clearings;

    public void Add(T listener) => items.Add(listener);

    /// <summary>Null if there is no such listener.</summary>
    public T? Remove(Predicate<T> match)
    {
        var index = items.FindIndex(item => item != null && match(item));
        if (index < 0)
            return null;
        var removed = items[index];
        items[index] = null;
        DropGone();
        return removed;
    }

    /// <summary>Who takes their places waits for the next call.</summary>
    public void Clear(Action<T>? end = null)
    {
        clearings++;
        for (var i = 0; i < items.Count; i++)
        {
            if (items[i] is { } item)
                end?.Invoke(item);
            items[i] = null;
        }
        DropGone();
    }

    public void Call<TArgument>(Action<T, TArgument> call, TArgument argument)
    {
        calls++;
        var before = clearings;
        try
        {
            for (var i = 0; i < items.Count && clearings == before; i++)
                if (items[i] is { } item)
                    call(item, argument);
        }
        finally
        {
            calls--;
            DropGone();
        }
    }

    void DropGone()
    {
        if (calls == 0)
            items.RemoveAll(static item => item == null);
    }
}
