namespace VeltEngine.Entities;

/// <summary>Where the elements of an entity's buffer are.</summary>
unsafe struct BufferHead
{
    public void* Items;
    public int Length, Capacity;

    public void Free()
    {
        NativeHeap.Free(Items, Allocator.Persistent);
        this = default;
    }
}
