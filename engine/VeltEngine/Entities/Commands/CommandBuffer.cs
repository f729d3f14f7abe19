/*
 * Queues entity changes as small commands and applies them to an EntityStore in Playback.
 * Recording, with key 0 or through ParallelWriter with a given key, takes one guard, packs
 * component bytes into a shared array and notes a command that refers to them by offset. Entities
 * made here carry negative placeholder indices until Playback creates the real ones, which Real
 * and ValueOf then put in their place. Playback itself takes no guard, so recording must have
 * ended before it; afterwards the buffer is empty and can be used again.
 */
using System.Runtime.InteropServices;

namespace VeltEngine.Entities;

/// <summary>
/// Records changes and carries them out later, by their sort keys and, where these are equal, in the order in which they came. Later
/// commands may name entities that earlier ones make, also inside the values they set.
/// </summary>
public sealed unsafe class CommandBuffer
{
    /// <summary>
    /// What Value means depends on Kind: an offset into values for Add, Set and Append, an index
    /// into archetypes for Create, the store's number for SetShared, and -1 where there is nothing
    /// to refer to. Component is null for Create and Destroy.
    /// </summary>
    readonly record struct Command(int Key, int Order, CommandKind Kind, Entity Entity, ComponentInfo? Component, int Value) : IComparable<Command>
    {
        /// <summary>
        /// List.Sort does not keep equal items in order, so Order has to decide between equal keys.
        /// </summary>
        public int CompareTo(Command other) => Key != other.Key ? Key.CompareTo(other.Key) : Order.CompareTo(other.Order);
    }

    readonly EntityStore store;
    readonly List<Command> commands = [];
    readonly List<Archetype> archetypes = [];
    /// <summary>
    /// Real entities by placeholder: index -1 - n finds slot n.
    /// </summary>
    readonly List<Entity> made = [];
    byte[] values = new byte[256];
    int valueBytes, createdCount, guard;
    /// <summary>
    /// True while no key has been smaller than the one before it, which lets Playback skip the
    /// sort.
    /// </summary>
    bool isInOrder = true;

    public CommandBuffer(EntityStore store) => this.store = store;

    public bool IsEmpty => commands.Count == 0;

    /// <summary>For jobs, whose threads record at the same time.</summary>
    public ParallelWriter AsParallel() => new(this);

    /// <summary>The entity can be named in this buffer only.</summary>
    public Entity Create(Archetype a) => Create(0, a);
    public void Destroy(Entity e) => Record(0, CommandKind.Destroy, e, null, -1);
    public void Add<T>(Entity e, in T v = default) where T : unmanaged => Record(0, CommandKind.Add, e, v);
    public void Remove<T>(Entity e) where T : unmanaged => Record(0, CommandKind.Remove, e, ComponentInfo<T>.Value, -1);

    /// <summary>Adds a tag or removes it.</summary>
    public void SetHas<T>(Entity e, bool has) where T : unmanaged
    {
        if (has)
            Add<T>(e);
        else
            Remove<T>(e);
    }

    public void Set<T>(Entity e, in T v) where T : unmanaged, IComponent => Record(0, CommandKind.Set, e, v);
    public void SetEnabled<T>(Entity e, bool on) where T : unmanaged, IEnableable => Record(0, on ? CommandKind.Enable : CommandKind.Disable, e, ComponentInfo<T>.Value, -1);
    public void SetShared<T>(Entity e, in T v) where T : unmanaged, ISharedComponent => Record(0, e, v);

    /// <summary>Gives the entity an empty buffer, whatever it had.</summary>
    public void AddBuffer<T>(Entity e) where T : unmanaged, IBufferElement => Record(0, CommandKind.ClearBuffer, e, ComponentInfo<T>.Value, -1);
    public void AppendToBuffer<T>(Entity e, in T v) where T : unmanaged, IBufferElement => Record(0, CommandKind.Append, e, v);

    Entity Create(int key, Archetype a)
    {
        NativeHeap.Enter(ref guard);
        // The first entity gets index -1 and the next -2, which lead back to slots 0 and 1 of
        // made.
        var entity = new Entity(-1 - createdCount++, 0);
        archetypes.Add(a);
        Note(new(key, commands.Count, CommandKind.Create, entity, null, archetypes.Count - 1));
        NativeHeap.Leave(ref guard);
        return entity;
    }

    void Record(int key, CommandKind kind, Entity e, ComponentInfo? component, int value)
    {
        // commands.Count is read inside the guard, so that two threads cannot note the same Order.
        NativeHeap.Enter(ref guard);
        Note(new(key, commands.Count, kind, e, component, value));
        NativeHeap.Leave(ref guard);
    }

    void Record<T>(int key, CommandKind kind, Entity e, in T v) where T : unmanaged
    {
        NativeHeap.Enter(ref guard);
        // Kept as an offset and not as a pointer, because the array may be replaced when it grows.
        var at = valueBytes;
        valueBytes += sizeof(T);
        // Doubles unless one value needs more: with 250 bytes used, a value of 16 needs 266 and
        // the array grows from 256 to 512.
        if (valueBytes > values.Length)
            Array.Resize(ref values, Math.Max(valueBytes, values.Length * 2));
        // Values are packed without padding, which MemoryMarshal copes with. Even a tag takes a
        // byte here, as an empty struct has size 1.
        MemoryMarshal.Write(values.AsSpan(at), v);
        Note(new(key, commands.Count, kind, e, ComponentInfo<T>.Value, at));
        NativeHeap.Leave(ref guard);
    }

    void Record<T>(int key, Entity e, in T shared) where T : unmanaged, ISharedComponent
    {
        NativeHeap.Enter(ref guard);
        // The shared value is turned into its store number now, inside the guard, so Playback
        // needs only the number.
        Note(new(key, commands.Count, CommandKind.SetShared, e, ComponentInfo<T>.Value, store.NumberOf(shared)));
        NativeHeap.Leave(ref guard);
    }

    void Note(in Command command)
    {
        // Once false it stays false until Playback: keys 0, 0, 3 keep it true, and a 1 after the 3
        // clears it.
        isInOrder &= commands.Count == 0 || commands[^1].Key <= command.Key;
        commands.Add(command);
    }

    /// <summary>Carries everything out and forgets it. What concerns entities that are gone by then is left out.</summary>
    public void Playback()
    {
        if (!isInOrder)
            commands.Sort();
        // Gives made a slot for each placeholder handed out, so that Run can fill them by index in
        // whatever order the sort leaves.
        CollectionsMarshal.SetCount(made, createdCount);
        // A command that runs before the one that makes its entity finds none.
        CollectionsMarshal.AsSpan(made).Clear();
        // The span lies over the list's own memory, so nothing may record into this buffer while
        // the loop runs.
        foreach (ref readonly var command in CollectionsMarshal.AsSpan(commands))
            Run(command);
        // Clearing keeps the capacity of the lists, so a reused buffer seldom has to allocate.
        commands.Clear();
        archetypes.Clear();
        made.Clear();
        (valueBytes, createdCount, isInOrder) = (0, 0, true);
    }

    void Run(in Command command)
    {
        // Handled before the existence test, since a placeholder has no real entity yet.
        if (command.Kind == CommandKind.Create)
        {
            made[-1 - command.Entity.Index] = store.Create(archetypes[command.Value]);
            return;
        }
        var entity = Real(command.Entity);
        // Asked anew for each command, because an earlier one may have destroyed the entity.
        if (!store.Exists(entity))
            return;
        switch (command.Kind)
        {
            case CommandKind.Destroy: store.Destroy(entity); break;
            case CommandKind.Remove: store.Change(entity, command.Component!, false); break;
            case CommandKind.SetShared: store.SetShared(entity, command.Component!, command.Value); break;
            case CommandKind.Enable or CommandKind.Disable:
                store.Find(entity, command.Component!, out var slot, out var place).Switch(place, slot, command.Kind == CommandKind.Enable);
                break;
            case CommandKind.ClearBuffer:
                store.Change(entity, command.Component!, true);
                // Only the length is reset; Items and Capacity stay, so later appends can use the
                // memory again.
                store.BufferOf(entity, command.Component!)->Length = 0;
                break;
            // Unlike ClearBuffer this does not add the component first, so the entity must already
            // have the buffer.
            case CommandKind.Append: Append(store.BufferOf(entity, command.Component!), command.Component!, ValueOf(command)); break;
            case CommandKind.Add or CommandKind.Set:
                // Add makes sure of the component and then shares the copy below with Set, which
                // expects it to be there.
                if (command.Kind == CommandKind.Add)
                    store.Change(entity, command.Component!, true);
                // Tags and shared components have no bytes in the row, and a buffer's row holds
                // its head rather than an element, so there is nothing to copy for them.
                if (command.Component is { IsBuffer: false, Size: > 0 })
                    ValueOf(command).CopyTo(store.BytesOf(entity, command.Component));
                break;
        }
    }

    /// <summary>
    /// Real entities pass through unchanged; index -2 gives made[1], which is still default if its
    /// Create has not run.
    /// </summary>
    Entity Real(Entity e) => e.Index < 0 ? made[-1 - e.Index] : e;

    /// <summary>The bytes to set, with real entities in place of those that the buffer made.</summary>
    Span<byte> ValueOf(in Command command)
    {
        var value = values.AsSpan(command.Value, command.Component!.ElementSize);
        // Replaces the placeholders in the recorded bytes themselves, which is fine as each
        // command runs once.
        foreach (var at in command.Component.EntityFields)
            MemoryMarshal.Write(value[at..], Real(MemoryMarshal.Read<Entity>(value[at..])));
        return value;
    }

    static void Append(BufferHead* head, ComponentInfo component, ReadOnlySpan<byte> value)
    {
        // Capacity goes from 0 to 4, then 8, 16 and so on. Growing replaces Items, so a pointer to
        // the elements must not be kept across an append.
        if (head->Length == head->Capacity)
        {
            var capacity = Math.Max(head->Capacity * 2, 4);
            head->Items = NativeHeap.Move((byte*)head->Items, head->Length * component.ElementSize, capacity * component.ElementSize, Allocator.Persistent);
            head->Capacity = capacity;
        }
        // The postfix increment writes at the old length and then counts the new element.
        value.CopyTo(new Span<byte>((byte*)head->Items + head->Length++ * component.ElementSize, component.ElementSize));
    }

    /// <summary>The same calls with the sort key first.</summary>
    public readonly struct ParallelWriter(CommandBuffer buffer)
    {
        /// <summary>
        /// Threads arrive in a different order from run to run, so only the key makes playback
        /// repeatable; give each piece of work its own. Placeholder numbers still follow arrival.
        /// </summary>
        public Entity Create(int key, Archetype a) => buffer.Create(key, a);
        public void Destroy(int key, Entity e) => buffer.Record(key, CommandKind.Destroy, e, null, -1);
        public void Add<T>(int key, Entity e, in T v = default) where T : unmanaged => buffer.Record(key, CommandKind.Add, e, v);
        public void Remove<T>(int key, Entity e) where T : unmanaged => buffer.Record(key, CommandKind.Remove, e, ComponentInfo<T>.Value, -1);
        public void Set<T>(int key, Entity e, in T v) where T : unmanaged, IComponent => buffer.Record(key, CommandKind.Set, e, v);
        public void SetEnabled<T>(int key, Entity e, bool on) where T : unmanaged, IEnableable => buffer.Record(key, on ? CommandKind.Enable : CommandKind.Disable, e, ComponentInfo<T>.Value, -1);
    }
}
