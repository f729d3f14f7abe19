using System.Collections.Concurrent;
using static VeltEngine.Lua.LuaApi;

namespace VeltEngine.Lua;

/// <summary>
/// The C# objects that scripts hold. A script has a small object with a mark and the number of a slot; the slot keeps the
/// C# object alive until the script side has collected its object.
/// </summary>
sealed unsafe class ObjectTable
{
    // Odd: no pointer, which other libraries keep in their script objects, begins like it.
    const int Mark = 0x7E17_0B1D;
    const int CheckedEachFrame = 16;

    struct Held
    {
        public int Mark, Slot;
    }

    readonly Dictionary<object, int> slots = new(ReferenceEqualityComparer.Instance);
    readonly Stack<int> free = new();
    readonly ConcurrentQueue<int> released = new();
    readonly int weakTable;
    object?[] objects = new object?[256];
    int used, checkedSlot, added;

    public ObjectTable(LuaStack stack)
    {
        stack.NewTable();
        stack.NewTable();
        stack.PushString("v");
        stack.SetField(-2, "__mode");
        lua_setmetatable(stack.L, -2);
        weakTable = luaL_ref(stack.L, Registry);
    }

    public int Count => used - free.Count;

    /// <summary>How many were handed to scripts since the last call.</summary>
    public int TakeAdded()
    {
        var count = added;
        added = 0;
        return count;
    }

    public object? Find(LuaStack stack, int index)
    {
        var held = (Held*)lua_touserdata(stack.L, index);
        return held->Mark == Mark ? objects[held->Slot] : null;
    }

    public void Push(LuaStack stack, object value)
    {
        stack.PushReference(weakTable);
        var isShared = value is not ValueType;
        if (isShared && slots.TryGetValue(value, out var slot))
        {
            if (stack.GetItem(-1, slot) != LuaKind.Nil)
            {
                stack.Remove(-2);
                return;
            }
            stack.Pop();
        }
        // An object whose script side was collected gets a new slot: the finalizer of the old one is still to come.
        slot = Take(value);
        if (isShared)
            slots[value] = slot;
        var metatable = stack.State.MetatableOf(value.GetType());
        *(Held*)lua_newuserdatauv(stack.L, (nuint)sizeof(Held), 0) = new() { Mark = Mark, Slot = slot };
        stack.PushReference(metatable);
        lua_setmetatable(stack.L, -2);
        stack.CopyToTop(-1);
        stack.SetItem(-3, slot);
        stack.Remove(-2);
    }

    /// <summary>Called by the collector of the script side, at any allocation.</summary>
    public void Release(LuaStack stack, int index)
    {
        var held = (Held*)lua_touserdata(stack.L, index);
        if (held->Mark != Mark)
            return;
        held->Mark = 0;
        released.Enqueue(held->Slot);
    }

    public void FreeReleased()
    {
        while (released.TryDequeue(out var slot))
        {
            Forget(slot);
            free.Push(slot);
        }
    }

    /// <summary>Lets go of some objects that the engine destroyed; scripts that still hold them find nothing there.</summary>
    public void DropDestroyed()
    {
        for (var i = Math.Min(CheckedEachFrame, used); i > 0; i--)
        {
            checkedSlot = (checkedSlot + 1) % used;
            if (objects[checkedSlot] is VeltObject engine && !engine)
                Forget(checkedSlot);
        }
    }

    public void Clear()
    {
        slots.Clear();
        free.Clear();
        released.Clear();
        objects = [];
        used = 0;
    }

    int Take(object value)
    {
        if (!free.TryPop(out var slot))
        {
            slot = used++;
            if (slot == objects.Length)
                Array.Resize(ref objects, slot * 2);
        }
        objects[slot] = value;
        added++;
        return slot;
    }

    void Forget(int slot)
    {
        if (objects[slot] is { } value && slots.TryGetValue(value, out var current) && current == slot)
            slots.Remove(value);
        objects[slot] = null;
    }
}
