/*
 * Keeps entities in chunks of columns, grouped by archetype, and finds each through records, which
 * holds chunk, slot and version under its index. Add and TakeOut keep the chunks packed: slots 0
 * to Count - 1 are filled, and the last entity closes a gap. Move joins the two to carry an entity
 * to another archetype or other shared values. When an entity changes its slot, its record must
 * follow, since Find relies on it. Making, moving and destroying raise Version; writing values and
 * switching components don't. Dispose comes last, as chunks and buffers use native memory.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace VeltEngine.Entities;

/// <summary>
/// Tens of thousands of things made of plain values. Making, destroying and changing what an entity has moves it in memory and is
/// for the main thread; jobs record such changes in a <see cref="CommandBuffer"/>.
/// </summary>
public sealed unsafe partial class EntityStore : IDisposable
{
    /// <summary>
    /// Chunk is null while the index is free. Version outlives the entity, so that old names of a
    /// reused index are told apart.
    /// </summary>
    struct Record
    {
        public EntityChunk? Chunk;
        public int Slot, Version;
    }

    readonly Dictionary<string, Archetype> archetypesByKey = [];
    readonly List<SharedValues> shared = [];
    // Number 0 stays free: callers use the sign of an index.
    Record[] records = new Record[1024];
    readonly Stack<int> free = new();
    int used = 1;

    internal List<Archetype> Archetypes { get; } = [];

    /// <summary>Entities that exist.</summary>
    public int Count { get; private set; }

    /// <summary>Another one after an entity came, went, or got other types.</summary>
    public int Version { get; private set; }

    public Archetype CreateArchetype(params ReadOnlySpan<ComponentType> types)
    {
        var infos = new List<ComponentInfo>();
        foreach (var type in types)
            infos.Add(ComponentInfo.Of(type.Type));
        return Need(infos);
    }

    Archetype Need(IEnumerable<ComponentInfo> types)
    {
        // Sorting and dropping duplicates give one key for one set: types with the indices 5, 2, 5
        // become "2,5" in whatever order they come.
        var sorted = types.Distinct().OrderBy(type => type.Index).ToArray();
        var key = string.Join(',', sorted.Select(type => type.Index));
        if (archetypesByKey.TryGetValue(key, out var known))
            return known;
        var archetype = new Archetype(sorted);
        archetypesByKey.Add(key, archetype);
        Archetypes.Add(archetype);
        return archetype;
    }

    public Entity Create(Archetype a)
    {
        Span<int> plain = stackalloc int[a.SharedCount];
        // Number 0 is the default value of each shared type, and stack memory isn't sure to be
        // zeroed.
        plain.Clear();
        var index = free.TryPop(out var old) ? old : used++;
        if (index == records.Length)
            Array.Resize(ref records, index * 2);
        ref var record = ref records[index];
        // Together with the step in Destroy this gives each reuse a new version: 1 at first, 2
        // once destroyed, 3 when made again.
        record.Version++;
        var entity = new Entity(index, record.Version);
        (record.Chunk, record.Slot) = Add(a, plain, entity);
        // Chunk memory comes uninitialised and a slot may hold leftovers, so each column is
        // cleared.
        for (var place = 0; place < a.Components.Length; place++)
            Clear(record.Chunk, place, record.Slot);
        Count++;
        Version++;
        return entity;
    }

    /// <summary>What its <see cref="LinkedGroup"/> names goes with it.</summary>
    public void Destroy(Entity e)
    {
        if (!Exists(e))
            return;
        var (chunk, slot) = (records[e.Index].Chunk!, records[e.Index].Slot);
        // The group is copied to an array now, because FreeBuffers gives its memory back before
        // the members are destroyed.
        var group = chunk.Archetype.PlaceOf(ComponentInfo<LinkedGroup>.Index) is var place and >= 0
            ? new DynamicBuffer<LinkedGroup>((BufferHead*)chunk.Column(place) + slot).AsSpan().ToArray() : [];
        // TakeOut may write another entity over the slot, so the buffers have to be freed before.
        FreeBuffers(chunk, slot);
        TakeOut(chunk, slot);
        records[e.Index].Chunk = null;
        records[e.Index].Version++;
        free.Push(e.Index);
        Count--;
        Version++;
        // The entity no longer exists by now, so a group that names its own owner, or two that
        // name each other, comes to an end.
        foreach (var member in group)
            Destroy(member.Value);
    }

    public void Destroy(EntityQuery q)
    {
        foreach (var entity in q.ToArray())
            Destroy(entity);
    }

    /// <summary>
    /// The cast to uint puts negative indices out of range. Index 0 passes that test, but its chunk
    /// stays null, so Entity.Null doesn't exist.
    /// </summary>
    public bool Exists(Entity e) => (uint)e.Index < (uint)used && records[e.Index] is { Chunk: not null } record && record.Version == e.Version;

    public bool Has<T>(Entity e) where T : unmanaged => Exists(e) && records[e.Index].Chunk!.Archetype.PlaceOf(ComponentInfo<T>.Index) >= 0;

    public T Get<T>(Entity e) where T : unmanaged, IComponent => Ref<T>(e);

    public void Set<T>(Entity e, in T v) where T : unmanaged, IComponent
    {
        if (ComponentInfo<T>.Value.Size > 0)
            Ref<T>(e) = v;
    }

    internal ref T Ref<T>(Entity e) where T : unmanaged
    {
        var chunk = Find(e, ComponentInfo<T>.Value, out var slot, out var place);
        return ref ((T*)chunk.Column(place))[slot];
    }

    public void Add<T>(Entity e, in T v = default) where T : unmanaged
    {
        // Adding a type that is already there moves nothing but still overwrites its value. A
        // buffer keeps its elements, and v is ignored.
        Change(e, ComponentInfo<T>.Value, true);
        if (ComponentInfo<T>.Value is { Size: > 0, IsBuffer: false })
            Ref<T>(e) = v;
    }

    public void Remove<T>(Entity e) where T : unmanaged => Change(e, ComponentInfo<T>.Value, false);

    public bool IsEnabled<T>(Entity e) where T : unmanaged, IEnableable =>
        Find(e, ComponentInfo<T>.Value, out var slot, out var place).IsOn(place, slot);

    public void SetEnabled<T>(Entity e, bool on) where T : unmanaged, IEnableable =>
        Find(e, ComponentInfo<T>.Value, out var slot, out var place).Switch(place, slot, on);

    public void SetEnabled<T>(EntityQuery q, bool on) where T : unmanaged, IEnableable
    {
        foreach (var chunk in q)
            foreach (var i in chunk)
                chunk.SetEnabled<T>(i, on);
    }

    public DynamicBuffer<T> Buffer<T>(Entity e) where T : unmanaged, IBufferElement
    {
        var chunk = Find(e, ComponentInfo<T>.Value, out var slot, out var place);
        return new((BufferHead*)chunk.Column(place) + slot);
    }

    public Lookup<T> Lookup<T>() where T : unmanaged => new(this);

    public QueryBuilder Query() => new(this);

    internal EntityChunk Find(Entity e, ComponentInfo component, out int slot, out int place)
    {
        if (!Exists(e))
            throw new ArgumentException($"{e} does not exist.");
        ref var record = ref records[e.Index];
        slot = record.Slot;
        place = record.Chunk!.Archetype.PlaceOf(component.Index);
        return place >= 0 ? record.Chunk : throw new ArgumentException($"{e} has no {component.Type.Name}.");
    }

    internal BufferHead* BufferOf(Entity e, ComponentInfo component)
    {
        var chunk = Find(e, component, out var slot, out var place);
        return (BufferHead*)chunk.Column(place) + slot;
    }

    internal Span<byte> BytesOf(Entity e, ComponentInfo component)
    {
        var chunk = Find(e, component, out var slot, out var place);
        return new(chunk.Column(place) + slot * component.Size, component.Size);
    }

    /// <summary>Moves an entity to where those stand that have one type more or less.</summary>
    internal void Change(Entity e, ComponentInfo component, bool isAdded)
    {
        if (!Exists(e))
            throw new ArgumentException($"{e} does not exist.");
        ref var record = ref records[e.Index];
        var (chunk, slot, from) = (record.Chunk!, record.Slot, record.Chunk!.Archetype);
        if (from.PlaceOf(component.Index) >= 0 == isAdded)
            return;
        // The way to the other archetype is worked out once and remembered in both directions,
        // since adding and removing the same type undo each other.
        if (from.Neighbour(component.Index) is not { } to)
        {
            to = Need(isAdded ? from.Components.Append(component) : from.Components.Where(c => c != component));
            from.Connect(component.Index, to);
        }
        // Move copies only the columns that the new archetype has, so a buffer that is dropped
        // must be freed first or its memory would leak.
        if (!isAdded && component.IsBuffer)
            ((BufferHead*)chunk.Column(from.PlaceOf(component.Index)))[slot].Free();
        Span<int> values = stackalloc int[to.SharedCount];
        for (int place = 0, next = 0; place < to.Components.Length; place++)
            if (to.Components[place].IsShared)
                values[next++] = from.PlaceOf(to.Components[place].Index) >= 0 ? chunk.Shared[SharedPlace(from, to.Components[place])] : 0;
        Move(e, to, values);
    }

    void Move(Entity e, Archetype to, ReadOnlySpan<int> values)
    {
        ref var record = ref records[e.Index];
        var (old, oldSlot) = (record.Chunk!, record.Slot);
        var (chunk, slot) = Add(to, values, e);
        // A buffer's head is copied like any other value, so its items stay where they are and
        // just change hands.
        for (var place = 0; place < to.Components.Length; place++)
            if (old.Archetype.PlaceOf(to.Components[place].Index) is var source and >= 0)
                Copy(old, source, oldSlot, chunk, place, slot);
            else
                Clear(chunk, place, slot);
        // Comes after the copying, because it may overwrite the old slot and frees the chunk when
        // that gets empty.
        TakeOut(old, oldSlot);
        (record.Chunk, record.Slot) = (chunk, slot);
        Version++;
    }

    /// <summary>
    /// Takes room in an open chunk with the same shared numbers or makes a new chunk. The columns
    /// are left unfilled, and the caller must fill them and set the record.
    /// </summary>
    static (EntityChunk Chunk, int Slot) Add(Archetype a, ReadOnlySpan<int> values, Entity e)
    {
        EntityChunk? chunk = null;
        for (var i = a.Open.Count - 1; i >= 0 && chunk == null; i--)
            if (a.Open[i].Shared.AsSpan().SequenceEqual(values))
                chunk = a.Open[i];
        if (chunk == null)
        {
            chunk = new(a, values);
            a.Chunks.Add(chunk);
            a.Open.Add(chunk);
        }
        chunk.Entities[chunk.Count++] = e;
        if (chunk.Count == EntityChunk.Capacity)
            a.Open.Remove(chunk);
        return (chunk, chunk.Count - 1);
    }

    /// <summary>The last entity of the chunk takes the place.</summary>
    void TakeOut(EntityChunk chunk, int slot)
    {
        var archetype = chunk.Archetype;
        if (chunk.Count == EntityChunk.Capacity)
            archetype.Open.Add(chunk);
        var last = --chunk.Count;
        // With slots 0 to 4 filled and slot 1 taken out, the entity of slot 4 moves to 1 and its
        // record is told. Taking out the last one moves nothing.
        if (slot != last)
        {
            var moved = chunk.Entities[slot] = chunk.Entities[last];
            for (var place = 0; place < archetype.Components.Length; place++)
                Copy(chunk, place, last, chunk, place, slot);
            records[moved.Index].Slot = slot;
        }
        if (last > 0)
            return;
        archetype.Open.Remove(chunk);
        archetype.Chunks.Remove(chunk);
        chunk.Free();
    }

    /// <summary>
    /// The on/off bit lies outside the column and is copied on its own. Both places must belong to
    /// the same component type.
    /// </summary>
    static void Copy(EntityChunk from, int place, int slot, EntityChunk to, int toPlace, int toSlot)
    {
        var component = to.Archetype.Components[toPlace];
        Unsafe.CopyBlockUnaligned(to.Column(toPlace) + toSlot * component.Size, from.Column(place) + slot * component.Size, (uint)component.Size);
        if (component.IsEnableable)
            to.Switch(toPlace, toSlot, from.IsOn(place, slot));
    }

    /// <summary>
    /// Zero bytes also make an empty buffer head, and a type that can be switched off starts
    /// switched on.
    /// </summary>
    static void Clear(EntityChunk chunk, int place, int slot)
    {
        var component = chunk.Archetype.Components[place];
        NativeMemory.Clear(chunk.Column(place) + slot * component.Size, (nuint)component.Size);
        if (component.IsEnableable)
            chunk.Switch(place, slot, true);
    }

    static void FreeBuffers(EntityChunk chunk, int slot)
    {
        for (var place = 0; place < chunk.Archetype.Components.Length; place++)
            if (chunk.Archetype.Components[place].IsBuffer)
                ((BufferHead*)chunk.Column(place))[slot].Free();
    }

    public void Dispose()
    {
        foreach (var archetype in Archetypes)
        {
            foreach (var chunk in archetype.Chunks)
            {
                // The heads lie in the chunk, so the buffers go before its memory does.
                for (var slot = 0; slot < chunk.Count; slot++)
                    FreeBuffers(chunk, slot);
                chunk.Free();
            }
            archetype.Chunks.Clear();
            archetype.Open.Clear();
        }
        // Without chunks in the records, Exists answers false for each entity from before.
        Array.Clear(records);
        Count = 0;
    }
}
