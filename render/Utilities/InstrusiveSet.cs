namespace Halvor.Rendering;

/// <summary>A set whose items know their places in it, so that nothing is searched for. An item belongs to one set at most.</summary>
public sealed class InstrusiveSet<T>
{
    const int UsualCount = 64;

    readonly List<InstrusiveSetItem<T>> items_ = new(UsualCount);

    public List<InstrusiveSetItem<T>> Items => items_;
    public int Count => items_.Count;
    public bool IsEmpty => items_.Count == 0;

    public void Add(InstrusiveSetItem<T> item, bool mayBeAlreadyInserted)
    {
        if (!item.IsInserted())
        {
            item.index_ = items_.Count;
            items_.Add(item);
        }
        else if (!mayBeAlreadyInserted)
            throw new InvalidOperationException("Trying to insert a pointer that was already inserted into the set!");
    }

    /// <summary>The last item takes the place of the one that goes.</summary>
    public void Remove(InstrusiveSetItem<T> item, bool mayBeNotInserted)
    {
        if (item.IsInserted())
        {
            var last = items_[^1];
            items_[item.index_] = last;
            last.index_ = item.index_;
            item.index_ = -1;
            items_.RemoveAt(items_.Count - 1);
        }
        else if (!mayBeNotInserted)
            throw new InvalidOperationException("Trying to remove a pointer that was not inserted into the set!");
    }
}
