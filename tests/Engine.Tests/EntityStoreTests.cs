/*
 * Checks the entity store against simpler bookkeeping. The first test puts the store and a
 * dictionary of Models through the same random changes, made directly or recorded in a
 * CommandBuffer, and Compare then reads both sides and runs queries over them. The other tests
 * record commands from many threads under sort keys, and run a chunk job over a query whose
 * matches it switches off. xUnit builds a new instance for each test case, so each one starts with
 * a store of its own.
 */
using VeltEngine;
using VeltEngine.Entities;

namespace Engine.Tests;

public sealed class EntityStoreTests
{
    /// <summary>
    /// Self keeps an entity inside component data. In a recorded command that is the entity the
    /// buffer handed out, and playback has to turn it into the real one.
    /// </summary>
    struct Place : IComponent { public Entity Self; public int Value; }
    struct Awake : IComponent, IEnableable { public byte Value; }
    struct Marked : IComponent;
    struct Colour : ISharedComponent { public int Value; }
    struct Item : IBufferElement { public Entity Owner; public int Value; }

    /// <summary>What an entity should have. Null stands for a component that it lacks.</summary>
    sealed class Model
    {
        public int? Place;
        public (byte Value, bool IsOn)? Awake;
        public bool IsMarked;
        public int Colour;
        public List<int> Items = [];

        /// <summary>
        /// Compare matches these texts, since a List has no equality by content; a failure then
        /// shows the whole state of the entity.
        /// </summary>
        public override string ToString() => $"{Place} {Awake} {IsMarked} {Colour} {string.Join(',', Items)}";
    }

    readonly EntityStore store = new();

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Any_run_of_changes_leaves_what_a_plain_list_says(bool isRecorded)
    {
        var (random, buffer, models) = (new Random(5), new CommandBuffer(store), new Dictionary<Entity, Model>());
        Archetype[] kinds = [store.CreateArchetype(typeof(Place), typeof(Colour), typeof(Item)), store.CreateArchetype(typeof(Place), typeof(Awake), typeof(Marked), typeof(Colour), typeof(Item))];
        for (var round = 0; round < 60; round++)
        {
            for (var made = 0; made < 20; made++)
                Create(kinds[random.Next(2)], random.Next(1000));
            // The loop walks a snapshot, because case 0 of Change removes entries from models.
            // Each entity alive at this point gets one draw per round.
            foreach (var (entity, model) in models.ToArray())
                Change(entity, model, random.Next(14), random.Next(1000));
            buffer.Playback();
            Compare(models);
        }
        // Each round adds 20 entities and then destroys about one in 14, so the count settles near
        // 260, where 280 * 13 / 14 is 260 again. The range catches a run that hardly destroys or
        // hardly creates.
        Assert.InRange(models.Count, 100, 1000);
        // Both kinds have Item and no change takes it away, so this query must reach each entity
        // that is left.
        store.Destroy(store.Query().All<Item>().Build());
        Assert.Equal(0, store.Count);

        void Create(Archetype kind, int value)
        {
            var model = new Model { Place = value, Colour = value % 3 };
            // The second kind starts with Awake at value 0 and switched on, which is what a new
            // entity must show before anything is set.
            if (kind == kinds[1])
                (model.Awake, model.IsMarked) = ((0, true), true);
            var entity = isRecorded ? buffer.Create(kind) : store.Create(kind);
            if (isRecorded)
            {
                // The entity from the buffer is not yet the real one, neither as the target nor
                // inside Place. Compare later checks that Self became the real entity.
                buffer.Set(entity, new Place { Self = entity, Value = value });
                buffer.SetShared(entity, new Colour { Value = value % 3 });
                buffer.Playback();
                // Playback does not tell which entity it made, so it is found as the one that
                // models lacks. Single throws if there is none or more than one.
                entity = store.Query().All<Place>().Build().ToArray().Single(e => !models.ContainsKey(e));
            }
            else
            {
                store.Set(entity, new Place { Self = entity, Value = value });
                store.SetShared(entity, new Colour { Value = value % 3 });
            }
            models.Add(entity, model);
        }

        void Change(Entity e, Model model, int kind, int value)
        {
            var awake = new Awake { Value = (byte)value };
            // Kinds 11 to 13 match no case and leave the entity alone, as do 3 and 4 when it has
            // no Awake.
            switch (kind)
            {
                case 0:
                    models.Remove(e);
                    if (isRecorded) buffer.Destroy(e); else store.Destroy(e);
                    break;
                case 1:
                    // Adding a component that is already there must replace its value but keep its
                    // switch; a newly added one is on.
                    model.Awake = ((byte)value, model.Awake?.IsOn ?? true);
                    if (isRecorded) buffer.Add(e, awake); else store.Add(e, awake);
                    break;
                case 2:
                    model.Awake = null;
                    if (isRecorded) buffer.Remove<Awake>(e); else store.Remove<Awake>(e);
                    break;
                case 3 or 4 when model.Awake is { } old:
                    model.Awake = (old.Value, kind == 3);
                    if (isRecorded) buffer.SetEnabled<Awake>(e, kind == 3); else store.SetEnabled<Awake>(e, kind == 3);
                    break;
                case 5:
                    // An even value may mark an entity that is already marked, and an odd one may
                    // unmark one that is not. Neither may change anything or throw.
                    model.IsMarked = value % 2 == 0;
                    if (isRecorded) buffer.SetHas<Marked>(e, model.IsMarked); else if (model.IsMarked) store.Add<Marked>(e); else store.Remove<Marked>(e);
                    break;
                case 6:
                    model.Colour = value % 5;
                    if (isRecorded) buffer.SetShared(e, new Colour { Value = value % 5 }); else store.SetShared(e, new Colour { Value = value % 5 });
                    break;
                case 7 or 8 or 9:
                    model.Items.Add(value);
                    if (isRecorded) buffer.AppendToBuffer(e, new Item { Owner = e, Value = value }); else store.Buffer<Item>(e).Add(new() { Owner = e, Value = value });
                    break;
                case 10:
                    model.Items.Clear();
                    // The entity already has this buffer, so the recorded AddBuffer is expected to
                    // leave it empty, just as Clear does.
                    if (isRecorded) buffer.AddBuffer<Item>(e); else store.Buffer<Item>(e).Clear();
                    break;
            }
        }
    }

    void Compare(Dictionary<Entity, Model> models)
    {
        Assert.Equal(models.Count, store.Count);
        foreach (var (e, model) in models)
        {
            var items = store.Buffer<Item>(e).AsSpan().ToArray();
            Assert.All(items, item => Assert.Equal(e, item.Owner));
            Assert.Equal(e, store.Get<Place>(e).Self);
            Assert.Equal(model.ToString(), new Model
            {
                Place = store.Get<Place>(e).Value,
                Awake = store.Has<Awake>(e) ? (store.Get<Awake>(e).Value, store.IsEnabled<Awake>(e)) : null,
                IsMarked = store.Has<Marked>(e),
                Colour = store.GetShared<Colour>(e).Value,
                Items = [.. items.Select(item => item.Value)],
            }.ToString());
        }
        // These queries fix how the switch counts: All and Any need the component switched on,
        // Disabled needs it present but off, Present ignores the switch, and None accepts an
        // entity that lacks the component or has it off.
        Finds(store.Query().All<Place, Awake>(), m => m.Awake is { IsOn: true });
        Finds(store.Query().Disabled<Awake>(), m => m.Awake is { IsOn: false });
        Finds(store.Query().Present<Awake>().None<Marked>(), m => m is { Awake: not null, IsMarked: false });
        Finds(store.Query().All<Place>().None<Awake>(), m => m.Awake is not { IsOn: true });
        Finds(store.Query().Any<Awake, Marked>(), m => m.IsMarked || m.Awake is { IsOn: true });

        // Sorting both sides leaves the order of a query open, while a missing, extra or repeated
        // entity still fails.
        void Finds(QueryBuilder query, Func<Model, bool> isMeant) =>
            Assert.Equal(models.Where(m => isMeant(m.Value)).Select(m => m.Key.Index).Order(), query.Build().ToArray().Select(e => e.Index).Order());
    }

    [Fact]
    public void Commands_of_many_threads_run_by_their_keys_and_may_name_what_earlier_ones_make()
    {
        var (buffer, kind) = (new CommandBuffer(store), store.CreateArchetype(typeof(Place)));
        var writer = buffer.AsParallel();
        Parallel.For(0, 500, i =>
        {
            var (first, second) = (writer.Create(i, kind), writer.Create(i, kind));
            writer.Set(i, first, new Place { Self = second, Value = i });
            writer.Set(i, second, new Place { Self = first, Value = -i });
            // Recorded after the set above but under a key from -1000 to -501, this command comes
            // before the creates. In the order of recording the 7 would replace -i.
            writer.Set(i - 1000, second, new Place { Value = 7 });
            if (i % 5 == 0)
                writer.Destroy(i + 1000, first);
        });
        buffer.Playback();
        Assert.True(buffer.IsEmpty);

        var found = store.Query().All<Place>().Build().ToArray().Select(e => (Entity: e, Place: store.Get<Place>(e))).ToArray();
        // 500 pairs make 1000 entities, and the 100 values of i that 5 divides each lose their
        // first.
        Assert.Equal(900, found.Length);
        // Partners must point at each other and hold opposite values. Where 5 divides the value
        // only the second is left, and its Self must name an entity that no longer exists.
        Assert.All(found, f => Assert.Equal(f.Place.Value % 5 != 0, store.Exists(f.Place.Self) && store.Get<Place>(f.Place.Self) is var other && (other.Self, other.Value) == (f.Entity, -f.Place.Value)));
        // Made by their keys, not as the threads came along.
        Assert.Equal(found.Select(f => Math.Abs(f.Place.Value)).Order(), found.OrderBy(f => f.Entity.Index).Select(f => Math.Abs(f.Place.Value)));
    }

    struct Count : IChunkJob
    {
        public void Execute(in Chunk chunk, int chunkIndex)
        {
            // Walking the chunk must pass over rows that the query does not match, or the
            // switched-off entity 77 would be counted too.
            foreach (var i in chunk)
            {
                chunk.Column<Place>()[i].Value++;
                chunk.SetEnabled<Awake>(i, false);
            }
        }
    }

    [Fact]
    public void Jobs_visit_each_entity_once_and_groups_end_with_their_owner()
    {
        var kind = store.CreateArchetype(typeof(Place), typeof(Awake));
        var entities = Enumerable.Range(0, 50_000).Select(_ => store.Create(kind)).ToArray();
        var awake = store.Query().All<Awake, Place>().Build();
        store.SetEnabled<Awake>(entities[77], false);
        Jobs.ScheduleParallel(new Count(), awake).Complete();
        // The first run switched off each entity it visited, so the second must find none and the
        // sum stays at 49,999.
        Jobs.ScheduleParallel(new Count(), awake).Complete();
        Assert.Equal((49_999, true), (entities.Sum(e => store.Get<Place>(e).Value), awake.IsEmpty));

        var owner = store.Create(store.CreateArchetype(typeof(LinkedGroup)));
        foreach (var e in entities.AsSpan(0, 300))
            store.Buffer<LinkedGroup>(owner).Add(new() { Value = e });
        store.Destroy(owner);
        // Of 50,001 entities the owner and its 300 linked ones are gone.
        Assert.Equal(49_700, store.Count);
        // Even if a freed index is used again, the new entity must differ from the destroyed one,
        // or old references would reach it.
        Assert.NotEqual(entities[0], store.Create(kind));
    }
}
