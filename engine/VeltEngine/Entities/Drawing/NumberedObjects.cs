/*
 * Hands out small numbers for objects and takes them back; the number freed last is the next one
 * given out.
 */
namespace VeltEngine.Entities;

/// <summary>Numbers that stand for objects in the plain values of components. 0 stands for none.</summary>
sealed class NumberedObjects<T> where T : VeltObject
{
    readonly List<T?> objects = [null];
    readonly Stack<uint> free = new();

    public int Count => objects.Count - 1 - free.Count;

    /// <summary>
    /// The object's own truth value is asked too, so one that turns false reads as null while its
    /// number stays taken.
    /// </summary>
    public T? this[uint id] => id < objects.Count && objects[(int)id] is { } found && found ? found : null;

    public uint Add(T o)
    {
        if (free.TryPop(out var id))
            objects[(int)id] = o;
        else
        {
            id = (uint)objects.Count;
            objects.Add(o);
        }
        return id;
    }

    public void Remove(uint id)
    {
        if (id == 0 || id >= objects.Count || objects[(int)id] is null)
            return;
        objects[(int)id] = null;
        free.Push(id);
    }
}
