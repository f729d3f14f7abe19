/*
 * Tests the arena allocator, the shared arenas that are counted by user, and the handle arena for
 * managed values. The byte totals fix how memory is taken from the system, so a change of segment
 * or table size shows up here. Raw pointers stay valid only until the arena is cleaned up or
 * disposed, so the tests read them before that. The scene arena is static state, and its test
 * removes as many users as it adds.
 */
using DAraz;
using DAraz.Pool;

namespace Core.Tests;

public unsafe class ArenaTests
{
    [Fact]
    public void Arena_accounts_for_segments_blocks_and_tables()
    {
        var arena = new ArenaAllocator();
        arena.Cleanup();
        Assert.Equal(0, arena.GetAllocatedSize());
        arena.Alloc(10, 4);
        Assert.Equal(8192, arena.GetAllocatedSize());
        arena.Alloc(1024, 4);
        arena.Alloc(2000, 4);
        // The 1024 bytes still fit into the first segment. The 2000 get a block of their own
        // although there is room, along with a table of 512: 8192 + 512 + 2000.
        Assert.Equal(10_704, arena.GetAllocatedSize());
        for (var i = 1; i < 32; i++)
            arena.Alloc(2000, 4);
        Assert.Equal(8192 + 2 * 512 + 32 * 2000, arena.GetAllocatedSize());
        arena.Cleanup();
        for (var i = 0; i < 256 * 4; i++)
            arena.Alloc(1024, 1);
        // Four allocations of 1024 fill a segment of 4096 exactly, so 1024 of them need 256
        // segments, with two more units of that size on top.
        Assert.Equal((256 + 2) * 4096, arena.GetAllocatedSize());
        arena.Dispose();
        Assert.Equal(0, arena.GetAllocatedSize());
    }

    [Fact]
    public void Allocations_are_aligned_and_never_overlap()
    {
        using var arena = new ArenaAllocator();
        var random = new Random(1);
        var taken = new List<(nint Address, int Size, byte Mark)>();
        for (var i = 0; i < 3000; i++)
        {
            var size = random.Next(i % 50 == 0 ? 5000 : 200);
            // Alignments run from 1 to 128. The size may be 0, and even then the pointer must not
            // be null.
            var alignment = 1 << random.Next(8);
            var memory = arena.Alloc(size, alignment);
            Assert.True(memory != null && (nint)memory % alignment == 0);
            new Span<byte>(memory, size).Fill((byte)i);
            taken.Add(((nint)memory, size, (byte)i));
        }
        // Checked after the last allocation, so a later block that wrote over an earlier one is
        // noticed by its differing mark.
        Assert.All(taken, t => Assert.False(new Span<byte>((void*)t.Address, t.Size).ContainsAnyExcept(t.Mark)));
    }

    [Fact]
    public void Scene_arena_is_cleaned_up_when_its_last_user_leaves()
    {
        ArenaMemoryManager.AddUser(this, ArenaType.Scene);
        // The same user counts twice, so the first RemoveUser below leaves the memory in place and
        // the second frees it.
        ArenaMemoryManager.AddUser(this, ArenaType.Scene);
        Assert.True(ArenaMemoryManager.Alloc(8, 8, ArenaType.Scene) != null);
        Assert.True(ArenaMemoryManager.Alloc(8, 8, (ArenaType)1) == null);
        ArenaMemoryManager.CreateNativeArray<int>(5, ArenaType.Scene).Fill(3);
        // A new array must read as zeros, also right after another one was filled with 3.
        Assert.Equal(new int[5], ArenaMemoryManager.CreateNativeArray<int>(5, ArenaType.Scene).ToArray());
        Assert.Equal(0, ArenaMemoryManager.CreateNativeArray<int>(5, (ArenaType)1).Length);
        Assert.Throws<ArgumentException>(() => ArenaMemoryManager.GetAllocator((ArenaType)1).Cleanup());
        ArenaMemoryManager.RemoveUser(this, ArenaType.Scene);
        Assert.Equal(8192, ArenaMemoryManager.GetAllocator(ArenaType.Scene).GetAllocatedSize());
        ArenaMemoryManager.RemoveUser(this, ArenaType.Scene);
        Assert.Equal(0, ArenaMemoryManager.GetAllocator(ArenaType.Scene).GetAllocatedSize());
    }

    [Fact]
    public void Handles_end_with_their_value()
    {
        var arena = new GenArenaManaged<string>();
        var handles = Enumerable.Range(0, 300).Select(i => arena.Alloc($"{i}")).ToArray();
        Assert.Equal(new(299, 1), handles[299]);
        Assert.Equal("7", arena.Get(ArenaHandle.FromUInt64(handles[7].ToUInt64())));

        arena.Free(handles[3]);
        arena.Free(handles[7]);
        // Freeing a dead handle does nothing. Otherwise slot 7 could be handed out twice below.
        arena.Free(handles[7]);
        Assert.False(arena.IsValid(handles[7]));
        Assert.Equal("handle is not valid.", Assert.Throws<InvalidOperationException>(() => arena.Get(handles[7])).Message);
        // The slot freed last is reused first, with its generation raised to 2, which keeps the
        // old handle 7@1 invalid.
        Assert.Equal("7@2", arena.Alloc("new").ToString());
        Assert.Equal("3@2", arena.Alloc("new").ToString());
        Assert.Equal(300, arena.Alloc("new").Index);
        Assert.False(arena.IsValid(handles[7]));
        // Slot 0 is in use, but generations start at 1, so a default handle matches nothing.
        Assert.False(arena.IsValid(default));
        Assert.False(arena.IsValid(new(301, 1)));
        // A negative index must survive the packing without its sign bits spilling into the
        // generation.
        Assert.Equal(new(-5, 9), ArenaHandle.FromUInt64(new ArenaHandle(-5, 9).ToUInt64()));
    }
}
