/*
 * Lets finished task states be used again, through a linked free list that each thread has for
 * itself, so no lock is needed.
 */
namespace VeltEngine;

/// <summary>Free task states of one type on one thread.</summary>
static class TaskPool<S> where S : TaskState, new()
{
    const int Capacity = 256;

    [ThreadStatic] static S? free;
    [ThreadStatic] static int count;

    public static S Rent()
    {
        var state = free;
        if (state == null)
            return new S();
        free = (S?)state.NextFree;
        state.NextFree = null;
        count--;
        return state;
    }

    public static void Return(S state)
    {
        // A full list leaves the state to the garbage collector.
        if (count == Capacity)
            return;
        state.NextFree = free;
        free = state;
        count++;
    }
}
