/*
 * Gives each object a handle made of a running number above a slot index in the lowest 16 bits.
 * The constructor enters the object into its slot under the lock, Find looks it up without
 * locking, and Release empties the slot for the next object.
 */
namespace VeltEngine;

/// <summary>Something that callers of a flat library know by its handle only. The handle of an object that was released stays unknown.</summary>
abstract class LibraryObject
{
    const int SlotBits = 16;

    static readonly Lock Guard = new();
    static LibraryObject?[] slots = new LibraryObject?[64];
    static long made;

    public readonly nint Handle;

    protected LibraryObject()
    {
        lock (Guard)
        {
            var slot = Array.IndexOf(slots, null);
            if (slot < 0)
            {
                slot = slots.Length;
                // Slot 65536 would no longer fit into 16 bits, so that is the limit of objects
                // open at once.
                if (slot >> SlotBits != 0)
                    throw new InvalidOperationException("Too many native objects are open.");
                Array.Resize(ref slots, slot * 2);
            }
            // The running number tells apart objects that used the same slot: the first in slot 0
            // gets 65536, and if it is released and the second takes slot 0, that one gets 131072.
            Handle = (nint)(++made << SlotBits | (long)slot);
            slots[slot] = this;
        }
    }

    public static T? Find<T>(nint handle) where T : LibraryObject
    {
        // Growing replaces the array, so the length check and the access below must use the same
        // one.
        var all = Volatile.Read(ref slots);
        var slot = (int)(handle & (1 << SlotBits) - 1);
        return slot < all.Length && all[slot] is T found && found.Handle == handle ? found : null;
    }

    public virtual void Release()
    {
        lock (Guard)
            slots[(int)(Handle & (1 << SlotBits) - 1)] = null;
    }
}
