using System.Runtime.CompilerServices;

namespace VeltEngine.Physics;

/// <summary>Handles for all items of a scene: a slot, numbered without gaps from 0, and above it a version that changes with each use.</summary>
sealed class SlotTable
{
    struct Slot
    {
        public SceneItem? Item;
        public uint Version;
    }

    readonly Stack<int> free = [];
    Slot[] slots = new Slot[64];
    int used;

    public void Add(SceneItem item)
    {
        if (!free.TryPop(out var index))
            index = used++;
        if (index == slots.Length)
            Array.Resize(ref slots, slots.Length * 2);
        ref var slot = ref slots[index];
        slot.Item = item;
        item.Handle = (ulong)++slot.Version << 32 | (uint)index;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public SceneItem? Find(ulong handle) =>
        (uint)handle is var index && index < (uint)slots.Length && slots[index] is { Item: { } item } slot && slot.Version == handle >> 32 ? item : null;

    public void Remove(SceneItem item)
    {
        slots[(uint)item.Handle].Item = null;
        free.Push((int)(uint)item.Handle);
    }

    public List<T> All<T>() where T : SceneItem => [.. slots.Take(used).Select(s => s.Item).OfType<T>()];
}
