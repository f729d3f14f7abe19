/*
 * Hands out consecutive pieces of larger blocks and frees none of them singly. The lowest bit of
 * the frame number picks the room, so a room is started over two frames later at the earliest,
 * when its old pieces are no longer valid. FrameMemory keeps one arena for each thread, which is
 * why nothing here locks.
 */
using System.Runtime.InteropServices;

namespace VeltEngine;

/// <summary>One thread's frame memory: two rooms that take turns.</summary>
sealed unsafe class FrameArena
{
    const nuint FirstSize = 64 * 1024;

    readonly Room[] rooms = [new(), new()];

    public void* Alloc(nuint size, nuint align, int frame)
    {
        var room = rooms[frame & 1];
        if (room.Frame != frame)
            room.Begin(frame);
        return room.Alloc(size, align);
    }

    sealed class Room
    {
        readonly List<nint> blocks = [];
        /// <summary>
        /// The bytes of all blocks together, and the bounds of what is still free in the newest
        /// one.
        /// </summary>
        nuint total, next, end;

        public int Frame { get; private set; } = -1;

        ~Room()
        {
            // The thread has ended, but others may still read what it handed them.
            if (FrameMemory.IsInUse(Frame))
                GC.ReRegisterForFinalize(this);
            else
                Free();
        }

        /// <summary>What took several blocks last time gets one of their whole size.</summary>
        public void Begin(int frame)
        {
            Frame = frame;
            if (blocks.Count > 1)
            {
                // Free sets total to zero, so the size is saved first. Two blocks of 64 KiB become
                // one of 128 KiB.
                var size = total;
                Free();
                Add(size);
            }
            else if (blocks.Count == 1)
                next = (nuint)blocks[0];
        }

        public void* Alloc(nuint size, nuint align)
        {
            // Rounds up to a multiple of align, which must be a power of two: 100 with align 16
            // gives 115 & ~15 = 112.
            var start = next + align - 1 & ~(align - 1);
            // The test for 0 gives a room its first block even when size is 0, which would
            // otherwise yield a null pointer.
            if (start + size > end || next == 0)
            {
                // The extra align bytes leave space for rounding up the start. Taking at least
                // total doubles the room each time, which keeps the number of blocks small.
                Add(nuint.Max(size + align, nuint.Max(total, FirstSize)));
                start = next + align - 1 & ~(align - 1);
            }
            next = start + size;
            return (void*)start;
        }

        void Add(nuint size)
        {
            next = (nuint)NativeMemory.Alloc(size);
            end = next + size;
            total += size;
            blocks.Add((nint)next);
        }

        void Free()
        {
            foreach (var block in blocks)
                NativeMemory.Free((void*)block);
            blocks.Clear();
            total = next = end = 0;
        }
    }
}
