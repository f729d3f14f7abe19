namespace ZPhysx.Velt;

/// <summary>Numbered places: the last one that was freed is used first.</summary>
public struct ReusableCache<T>(int capacity)
{
    readonly Stack<int> free_ = [];
    T?[] values_ = new T?[capacity];

    /// <summary>One more than the highest number that was ever in use.</summary>
    public int Size { get; private set; }

    public readonly ref T? this[int index] => ref values_[index];

    public ref T? AllocSlot(out int index)
    {
        if (!free_.TryPop(out index))
            index = Size++;
        if (index == values_.Length)
            Array.Resize(ref values_, values_.Length * 2);
        return ref values_[index];
    }

    public readonly void Free(int index)
    {
        if ((uint)index >= (uint)Size)
            return;
        values_[index] = default;
        free_.Push(index);
    }

    public void Cleanup()
    {
        values_.AsSpan(0, Size).Clear();
        free_.Clear();
        Size = 0;
    }
}
