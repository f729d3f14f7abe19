/*
 * Keeps recorded commands in sequence and plays them back. Record puts a command into the
 * CommandStore of its type and notes store and index in order; Run and Dump walk order, so
 * commands of different types keep their sequence though they lie in separate arrays. Numbers of
 * varying length go into one growing float array and property blocks into a reused list. Clear
 * empties everything but keeps the memory, so a pooled list records into space it already has.
 */
using System.Runtime.InteropServices;
using System.Text;

namespace VeltEngine;

/// <summary>
/// Calls that are recorded now and carried out by <see cref="Graphics.Execute"/>, as often as wanted. Spans and property
/// blocks are copied on the way in; meshes, materials and textures are held.
/// </summary>
public sealed partial class CommandList : IDisposable
{
    static readonly Stack<CommandList> pool = [];

    readonly Dictionary<Type, CommandStore> stores = [];
    readonly List<(CommandStore Store, int Index)> order = [];
    readonly List<MaterialPropertyBlock> blocks = [];
    /// <summary>
    /// Blocks before this index belong to recorded commands; those from it on are spare and already
    /// cleared.
    /// </summary>
    int blocksInUse;
    float[] floats = new float[64];
    int floatsInUse;

    public string Name { get; set; } = "";

    public static CommandList Get(string name = "")
    {
        var list = pool.TryPop(out var pooled) ? pooled : new CommandList();
        list.Name = name;
        return list;
    }

    /// <summary>
    /// Clears before pooling, so that Get hands out an empty list. The caller gives the list up
    /// here, as a later Get may pass it to someone else.
    /// </summary>
    public static void Return(CommandList c)
    {
        c.Clear();
        pool.Push(c);
    }

    public void Dispose() => Clear();

    public void Clear()
    {
        order.Clear();
        foreach (var store in stores.Values)
            store.Clear();
        for (var i = 0; i < blocksInUse; i++)
            blocks[i].Clear();
        blocksInUse = floatsInUse = 0;
    }

    /// <summary>One line for each command, for tests and for looking at a frame.</summary>
    public string Dump()
    {
        var text = new StringBuilder();
        foreach (var (store, index) in order)
            text.Append(store.Describe(index)).Append('\n');
        return text.ToString();
    }

    internal void Run()
    {
        // Walks the list's own memory, so no command may record into this same list or clear it
        // while it runs.
        foreach (var (store, index) in CollectionsMarshal.AsSpan(order))
            store.Run(index, this);
    }

    /// <summary>
    /// A view, not a copy: if a later Copy enlarges the array, the view still shows the old one.
    /// </summary>
    internal ReadOnlySpan<float> Floats(Range range) => floats.AsSpan(range);

    void Record<T>(in T command) where T : struct, ICommand
    {
        if (!stores.TryGetValue(typeof(T), out var store))
            stores[typeof(T)] = store = new CommandStore<T>();
        // The cast holds because a store is entered under the very type it was made for.
        order.Add((store, ((CommandStore<T>)store).Add(command)));
    }

    Range Copy(ReadOnlySpan<float> source) => CopyBytes(MemoryMarshal.AsBytes(source));

    Range CopyBytes(ReadOnlySpan<byte> source)
    {
        var start = floatsInUse;
        // Rounds up to whole floats: 5 bytes take (5 + 3) / 4 = 2.
        floatsInUse += (source.Length + sizeof(float) - 1) / sizeof(float);
        // Doubles the array, or takes what is needed if that is more: with 60 of 64 in use, 100
        // more floats give 160, not 128.
        if (floatsInUse > floats.Length)
            Array.Resize(ref floats, Math.Max(floatsInUse, floats.Length * 2));
        source.CopyTo(MemoryMarshal.AsBytes(floats.AsSpan(start)));
        return start..floatsInUse;
    }

    MaterialPropertyBlock? Copy(MaterialPropertyBlock? source)
    {
        // Null and empty blocks both become null and use up no spare block.
        if (source is not { IsEmpty: false })
            return null;
        if (blocksInUse == blocks.Count)
            blocks.Add(new MaterialPropertyBlock());
        var copy = blocks[blocksInUse++];
        copy.CopyFrom(source);
        return copy;
    }
}
