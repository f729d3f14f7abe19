/*
 * Tests the unmanaged side of the engine: frame memory, native containers, parallel jobs and
 * fixed-size strings. The containers get the same random operations as their managed counterparts
 * and must agree with them throughout. The job tests write through those containers from many
 * indexes at once and then look for lost, repeated or failed work. Persistent containers have to
 * be disposed by hand, and their copies share one storage, so disposing is done once the last copy
 * has been read.
 */
using MemoryPack;

namespace VeltEngine.Tests;

public unsafe class NativeTests
{
    [Fact]
    public void Frame_memory_stays_until_the_end_of_the_next_frame_and_comes_back()
    {
        // Forty blocks of 10,000 bytes, each filled with its own number, so that an overwritten
        // block can be told. Pointers cannot be type arguments, hence nint.
        var blocks = Enumerable.Range(0, 40).Select(i => (nint)Fill(10_000, (byte)i)).ToArray();
        FrameMemory.EndFrame();
        // As much again is taken in the next frame, with another value; if the old blocks had been
        // handed out already, this would overwrite them.
        Fill(400_000, 255);
        for (var i = 0; i < blocks.Length; i++)
            Assert.False(new ReadOnlySpan<byte>((void*)blocks[i], 10_000).ContainsAnyExcept((byte)i));

        var seen = new HashSet<nint>();
        for (var frame = 0; frame < 10; frame++)
        {
            FrameMemory.EndFrame();
            seen.Add((nint)Fill(100, 1));
        }
        // Memory comes round again, so ten frames may show at most three different addresses.
        Assert.True(seen.Count <= 3, "frames take new memory instead of their old");
        // The second argument is an alignment, so the address must be a multiple of 256 even for a
        // single byte.
        Assert.Equal(0, (nint)FrameMemory.Alloc(1, 256) % 256);
        Assert.Throws<ArgumentOutOfRangeException>(() => FrameMemory.Alloc(-1));

        static byte* Fill(int size, byte value)
        {
            var block = (byte*)FrameMemory.Alloc(size);
            new Span<byte>(block, size).Fill(value);
            return block;
        }
    }

    [Theory]
    [InlineData(Allocator.Frame)]
    [InlineData(Allocator.Persistent)]
    public void Containers_do_as_the_managed_ones_and_copies_share_them(Allocator allocator)
    {
        var random = new Random(1);
        // A capacity of 0 makes the containers grow during the test.
        var list = new NativeList<int>(0, allocator);
        var map = new NativeHashMap<int, int>(0, allocator);
        var set = new NativeHashSet<int>(0, allocator);
        var many = new NativeMultiHashMap<int, int>(0, allocator);
        var queue = new NativeQueue<int>(allocator);
        // These copies are taken before anything is added. The checks at the end read through
        // them, so they fail if a copy misses elements or storage that came later.
        var (sameList, sameMap, sameSet, sameMany, sameQueue) = (list, map, set, many, queue);
        var (managedList, managedMap, managedSet, managedQueue) = (new List<int>(), new Dictionary<int, int>(), new HashSet<int>(), new Queue<int>());
        var managedMany = new List<(int Key, int Value)>();

        for (var i = 0; i < 20_000; i++)
        {
            // There are 500 different keys, all multiples of 64. Keys whose low six bits are equal
            // crowd together if a hash looks only at those bits.
            var key = random.Next(500) * 64;
            switch (random.Next(7))
            {
                // Three of seven draws add something, which lets the containers fill up over the
                // run.
                case < 3:
                    list.Add(i);
                    managedList.Add(i);
                    map[key] = i;
                    managedMap[key] = i;
                    Assert.Equal(managedSet.Add(key), set.Add(key));
                    queue.Enqueue(i);
                    managedQueue.Enqueue(i);
                    many.Add(key, i);
                    managedMany.Add((key, i));
                    break;
                // With an empty list this case does not match, and the draw falls to the lookup in
                // default.
                case 3 when managedList.Count > 0:
                    var at = random.Next(managedList.Count);
                    list.RemoveAt(at);
                    managedList.RemoveAt(at);
                    break;
                case 4:
                    Assert.Equal(managedMap.Remove(key), map.Remove(key));
                    Assert.Equal(managedSet.Remove(key), set.Remove(key));
                    // Remove on the multi map drops all values of the key, which RemoveAll does on
                    // the managed side.
                    many.Remove(key);
                    managedMany.RemoveAll(entry => entry.Key == key);
                    break;
                case 5:
                    // On an empty queue both sides must return false and leave the default value.
                    Assert.Equal(managedQueue.TryDequeue(out var expected), queue.TryDequeue(out var first));
                    Assert.Equal(expected, first);
                    break;
                default:
                    Assert.Equal(managedMap.TryGetValue(key, out expected), map.TryGetValue(key, out var value));
                    Assert.Equal(expected, value);
                    // The multi map promises no order, so its values are sorted. The managed side
                    // needs no sorting, as i only grows and entries are added in that order.
                    Assert.Equal(managedMany.Where(entry => entry.Key == key).Select(entry => entry.Value), many.ValuesOf(key).Order());
                    break;
            }
        }

        Assert.Equal(managedList, sameList.AsSpan().ToArray());
        // Zip pairs the two results by position, so GetKeys and GetValues must run through the map
        // in the same order. Sorting then removes the difference between the two maps' own orders.
        Assert.Equal(managedMap.OrderBy(pair => pair.Key), sameMap.GetKeys(allocator).Zip(sameMap.GetValues(allocator), KeyValuePair.Create).OrderBy(pair => pair.Key));
        Assert.Equal(managedSet.Order(), sameSet.ToArray(allocator).Order());
        Assert.Equal((managedQueue.Count, managedMany.Count), (sameQueue.Count, sameMany.Count));
        // The indexer overwrites or adds, while Add refuses a key that is there. Neither 1 nor 2
        // is a multiple of 64, so the loop cannot have added them.
        Assert.Throws<ArgumentException>(() => { map[1] = 1; map.Add(1, 2); });
        Assert.Throws<KeyNotFoundException>(() => map[2]);
        list.Dispose(); map.Dispose(); set.Dispose(); many.Dispose(); queue.Dispose();
        Assert.False(list.IsCreated || map.IsCreated || set.IsCreated || many.IsCreated || queue.IsCreated);
        // Disposing a second time must do nothing and not throw.
        list.Dispose();
    }

    [Fact]
    public void Bits_stand_alone()
    {
        using var bits = new NativeBitArray(130, Allocator.Persistent);
        // Bits 63 and 64 lie on either side of a multiple of 64, and 129 is the last one. Clearing
        // 64 must leave its neighbour set.
        bits.Set(63, true);
        bits.Set(64, true);
        bits.Set(129, true);
        bits.Set(64, false);
        Assert.Equal([63, 129], Enumerable.Range(0, 130).Where(bits.IsSet));
    }

    /// <summary>
    /// Each index writes a slot of its own in Into, so that array needs no protection; the list and
    /// the map are shared by all indexes and are written through parallel writers.
    /// </summary>
    struct Square : IForJob
    {
        public NativeArray<long> Into;
        public NativeList<int>.ParallelWriter Seen;
        public NativeHashMap<int, int>.ParallelWriter Map;

        public void Execute(int index)
        {
            Into[index] = (long)index * index;
            Seen.Add(index);
            Map.TryAdd(index, -index);
        }
    }

    /// <summary>
    /// Fails at just one index, so the error arises in the middle of otherwise good work.
    /// </summary>
    struct Failing : IForJob
    {
        public readonly void Execute(int index) => _ = index == 5_000 ? throw new InvalidOperationException("5000") : 0;
    }

    /// <summary>
    /// Schedules a job from within a job, which would hang if the outer work held on to all workers
    /// while it waited for the inner.
    /// </summary>
    struct Nested : IForJob
    {
        public NativeArray<long> Into;
        public NativeList<int>.ParallelWriter Seen;
        public NativeHashMap<int, int>.ParallelWriter Map;

        public readonly void Execute(int index) => Jobs.ScheduleFor(new Square { Into = Into, Seen = Seen, Map = Map }, 10, 1);
    }

    [Fact]
    public void Job_does_each_index_once_on_all_cores()
    {
        const int count = 20_000;
        var into = new NativeArray<long>(count, Allocator.Persistent);
        var seen = new NativeList<int>(0, Allocator.Persistent);
        var map = new NativeHashMap<int, int>(0, Allocator.Persistent);
        // Many rounds give a race between threads more chances to show.
        for (var round = 0; round < 50; round++)
        {
            // Without clearing, the entries of the last round would add to this one's, and TryAdd
            // would refuse each key.
            seen.Clear();
            map.Clear();
            Jobs.ScheduleFor(new Square { Into = into, Seen = seen.AsParallel(), Map = map.AsParallel() }, count, 64).Complete();
            // Threads add in no fixed order. Sorted, the list equals 0 to count - 1 only if no
            // index was left out or done twice.
            seen.AsSpan().Sort();
            Assert.True(seen.AsSpan().SequenceEqual(Enumerable.Range(0, count).ToArray()));
            Assert.Equal((count, -77), (map.Count, map[77]));
        }
        Assert.Equal((long)(count - 1) * (count - 1), into[count - 1]);

        // The exception must reach the caller with its own type and message, and already from
        // ScheduleFor, as Complete is not called.
        Assert.Equal("5000", Assert.Throws<InvalidOperationException>(() => Jobs.ScheduleFor(new Failing(), count, 10)).Message);
        seen.Clear();
        Jobs.ScheduleFor(new Nested { Into = into, Seen = seen.AsParallel(), Map = map.AsParallel() }, 100, 1);
        // 100 outer indexes times 10 inner ones. The map gets the keys 0 to 9 again and again, and
        // TryAdd just turns the repeats down.
        Assert.Equal(1000, seen.Length);
        into.Dispose(); seen.Dispose(); map.Dispose();
    }

    [Fact]
    public void Scheduling_allocates_nothing()
    {
        var into = new NativeArray<long>(4096, Allocator.Persistent);
        var seen = new NativeList<int>(4096, Allocator.Persistent);
        var map = new NativeHashMap<int, int>(4096, Allocator.Persistent);
        var job = new Square { Into = into, Seen = seen.AsParallel(), Map = map.AsParallel() };
        // A first run outside the measurement takes care of whatever is allocated only once.
        Jobs.ScheduleFor(job, 4096, 64);
        Assert.Equal(0, Garbage.Of(() =>
        {
            // The list is not cleared and grows far beyond its 4096 places, but its memory is
            // native and must not show up as garbage.
            for (var i = 0; i < 100; i++)
                Jobs.ScheduleFor(job, 4096, 64);
        }));
        into.Dispose(); seen.Dispose(); map.Dispose();
    }

    /// <summary>
    /// Index 0 is moved in its parent's space and the others in world space, so that both ways of
    /// writing are tested in one job.
    /// </summary>
    struct Lift : ITransformJob
    {
        public readonly void Execute(int index, ref TransformAccess t)
        {
            if (index == 0)
                t.LocalPosition += Vector3.Right;
            else
                t.Position += Vector3.Up * index;
        }
    }

    [Fact]
    public void Transform_job_changes_local_and_world_poses()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        var parent = new Scenode("parent").Transform;
        var transforms = Enumerable.Range(0, 200).Select(i => new Scenode($"{i}").Transform).ToArray();
        parent.LocalPosition = new(0, 0, 5);
        // The local pose is kept, so the children start at local zero and in the world at z = 5.
        foreach (var t in transforms)
            t.SetParent(parent, worldStays: false);
        // A destroyed transform stays in the array. The job must get past it, and the later ones
        // must keep their index: number 150 still rises by 150.
        VeltObject.DestroyImmediate(transforms[7].Scenode);

        Jobs.ScheduleTransforms(new Lift(), transforms).Complete();
        Assert.Equal(new Vector3(1, 0, 0), transforms[0].LocalPosition);
        Assert.Equal(new Vector3(0, 150, 5), transforms[150].Position);
        Assert.Equal(new Vector3(0, 150, 0), transforms[150].LocalPosition);
    }

    [Fact]
    public void Fixed_strings_cut_whole_characters_and_are_stored_with_their_length()
    {
        // The string holds 61 bytes of text. After 60 letters one byte is left, but ü takes two in
        // UTF-8, so it is dropped whole instead of being cut in half.
        FixedString64 text = new string('a', 60) + "ü";
        Assert.Equal(new string('a', 60), text.ToString());
        Assert.Equal(61, ((FixedString64)new string('b', 80)).Length);
        Assert.Equal((FixedString32)"ü", (FixedString32)"ü");
        Assert.NotEqual((FixedString32)"ab", (FixedString32)"a");

        var bytes = MemoryPackSerializer.Serialize(new Dictionary<FixedString128, int> { ["key"] = 7 });
        // Four bytes count the entries, two hold the length of the key, and then comes its text,
        // padded with zeros to 128 bytes in all.
        Assert.Equal([1, 0, 0, 0, 3, 0, (byte)'k', (byte)'e', (byte)'y', 0], bytes[..10]);
        Assert.Equal(4 + 128 + 4, bytes.Length);
        // This is the high byte of the length, which now reads 3 + 255 * 256 = 65,283. Reading
        // must cut it to the 125 bytes that fit.
        bytes[5] = 255;   // a length beyond the text
        Assert.Equal(125, MemoryPackSerializer.Deserialize<Dictionary<FixedString128, int>>(bytes)!.Keys.Single().ToString().Length);
    }
}
