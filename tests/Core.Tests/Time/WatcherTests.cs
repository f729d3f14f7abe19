/*
 * Checks how a watcher is described, placed in a tree and told of events. An expression given to
 * For or ForDictionary becomes a path, and AddTo puts the watcher on the node at its end. Events
 * go to a node or watcher directly, or are stored as commands in a buffer whose Execute delivers
 * them in order. The test runner makes a new instance of the class for each test, so tree,
 * commands and seen start empty.
 */
using DAraz.ZWatcher;
using static DAraz.ZWatcher.PathPart;

namespace Core.Tests;

public class WatcherTests
{
    /// <summary>
    /// No test creates a Root: its properties are only named in expressions, where their types
    /// decide what a watcher accepts.
    /// </summary>
    sealed class Root
    {
        public Base Base { get; } = new();
        public Dictionary<int, Item> Items { get; } = [];
        public Dictionary<long, bool> Flags { get; } = [];
        public int[] Numbers { get; } = [];
    }

    class Base
    {
        public ulong State { get; }
        public long Key { get; }
    }

    class Item
    {
        public int Count { get; }
    }

    sealed class SpecialItem : Item;

    /// <summary>
    /// With the two structs below this gives three ints, four longs and a struct that holds a
    /// reference, so that commands carry values of different sizes and kinds.
    /// </summary>
    record struct Place(int X, int Y, int Z);

    record struct Record(long A, long B, long C, long D);

    record struct Named(string Name, long Id);

    readonly WatcherTree tree = new();
    readonly WatcherCommandBuffer commands = new();
    readonly List<object?> seen = [];

    /// <summary>
    /// Read this only after a watcher below Flags has been added, as nodes exist only along watched
    /// paths.
    /// </summary>
    WatcherTree.Node Flags => tree.Root.GetMemberNode("Flags")!;

    static PathPart Member(string name) => new() { Type = PathPartType.Member, Member = name };

    [Fact]
    public void A_description_becomes_a_path()
    {
        var watch = Watcher.Watch<Root>();
        Assert.Equal([Member("Base"), Member("State")], watch.For(r => r.Base.State).Build().Path);
        Assert.Equal(
            [Member("Items"), new() { Type = PathPartType.AnyItem }, Member("Count")],
            watch.For(r => r.Items.AnyItem().Count).Build().Path);
        // The literal 5 arrives as a long, the key type of Flags.
        Assert.Equal([Member("Flags"), new() { Type = PathPartType.Index, Index = 5L }], watch.For(r => r.Flags[5]).Build().Path);
        Assert.Equal([Member("Items")], watch.ForDictionary(r => r.Items).Build().Path);
        Assert.Empty(watch.For(r => r).Build().Path);

        (string, Func<object>)[] refused =
        [
            ("Invalid expression: Convert", () => watch.For(r => (long)r.Base.State)),
            ("Invalid expression: ArrayIndex", () => watch.For(r => r.Numbers[0])),
            ("Indexer must be constant: MemberAccess", () => watch.For(r => r.Flags[r.Base.Key])),
            ("Invalid method: ToString", () => watch.For(r => r.Base.ToString())),
        ];
        // The error comes from For itself, before Build, and names what was refused: a conversion,
        // an array access, an index read from the watched object or a foreign method.
        foreach (var (message, describe) in refused)
            Assert.Equal(message, Assert.Throws<InvalidOperationException>(describe).Message);
    }

    [Fact]
    public void Events_reach_the_watchers_of_their_node_only()
    {
        var watch = Watcher.Watch<Root>();
        watch.ForDictionary(r => r.Items).OnChange(m => seen.Add(m)).AddTo(tree);
        watch.For(r => r.Items.AnyItem()).OnChange(i => seen.Add(i)).AddTo(tree);
        watch.For(r => r.Flags[7]).OnInit(f => seen.Add(f)).AddTo(tree);

        var items = tree.Root.GetMemberNode("Items")!;
        var (map, item) = (new Dictionary<int, Item>(), new Item());
        items.OnChange<IReadOnlyDictionary<int, Item>>(map);
        items.AnyItemChildren!.OnChange(item);
        Flags.GetIndexedNode(7)!.OnInit(true);
        Assert.Equal([map, item, true], seen);
        // Key 7 is watched and has a node; key 8 and Base are not, and asking for them creates
        // none.
        Assert.Null(Flags.GetIndexedNode(8));
        Assert.Null(tree.Root.GetMemberNode("Base"));
        Assert.Throws<InvalidCastException>(
            () => tree.AddWatcher(new() { Path = [Member("Items"), new() { Type = PathPartType.Index, Index = 7 }] }));
    }

    [Fact]
    public void Commands_carry_keys_and_values_of_every_width()
    {
        var node = tree.Root;
        void Carry<T>(T value) where T : struct
        {
            // The recorder sits on the root, and the four commands go through one Execute. Add and
            // update arrive as key, then value, init and change as the bare value, in the order
            // they were added.
            tree.AddWatcher(new Recorder(seen));
            commands.AddCommand(WatcherCommand.CreateAddValueCommand(node, -1, value));
            commands.AddCommand(WatcherCommand.CreateUpdateValueCommand(node, ulong.MaxValue, value));
            commands.AddCommand(WatcherCommand.CreateInitValueCommand(node, value));
            commands.AddCommand(WatcherCommand.CreateChangeValueCommand(node, value));
            commands.Execute();
            Assert.Equal([-1, value, ulong.MaxValue, value, value, value], seen);
            seen.Clear();
            // Without this the next call would have two recorders and see its events twice.
            node.Watchers.Clear();
        }
        Carry(true);
        Carry(1.5f);
        Carry(DayOfWeek.Friday);
        Carry(long.MinValue);
        Carry(new Place(1, 2, 3));
        Carry(new Record(1, 2, 3, 4));
        Carry(new Named("boxed", 5));

        tree.AddWatcher(new Recorder(seen));
        commands.AddCommand(WatcherCommand.CreateRemoveCommand(node, uint.MaxValue));
        commands.AddCommand(WatcherCommand.CreateInitObjectCommand<string>(node, null));
        commands.AddCommand(WatcherCommand.CreateAddObjectCommand(node, 3L, "text"));
        commands.Execute();
        Assert.Equal([uint.MaxValue, null, 3L, "text"], seen);
        // A struct such as Place is no valid key; it is refused when the command is made, not when
        // it runs.
        Assert.Throws<InvalidOperationException>(() => WatcherCommand.CreateRemoveCommand(node, new Place()));
    }

    /// <summary>
    /// Overrides the generic handlers directly, so it records events of whatever type without a
    /// type check.
    /// </summary>
    sealed class Recorder(List<object?> seen) : Watcher
    {
        public override void OnInit<T>(T value) => seen.Add(value);

        public override void OnChange<T>(T value) => seen.Add(value);

        public override void OnAdd<TKey, TValue>(TKey key, TValue value) => seen.AddRange([key, value]);

        public override void OnUpdate<TKey, TValue>(TKey key, TValue value) => seen.AddRange([key, value]);

        public override void OnRemove<TKey>(TKey key) => seen.Add(key);
    }

    [Fact]
    public void A_failed_run_leaves_nothing_for_the_next_one()
    {
        // The path is empty, so the watcher sits on the root, which gets the commands. Value 2
        // fails in the handler itself, value 5 by adding a command during Execute.
        Watcher.Watch<int>().For(i => i).OnChange(value =>
        {
            seen.Add(value);
            if (value == 2)
                throw new FormatException();
            if (value == 5)
                commands.AddCommand(WatcherCommand.CreateChangeValueCommand(tree.Root, 6));
        }).AddTo(tree);
        void Run<TError>(params int[] values) where TError : Exception
        {
            foreach (var value in values)
                commands.AddCommand(WatcherCommand.CreateChangeValueCommand(tree.Root, value));
            Assert.Throws<TError>(commands.Execute);
        }
        // 3 is dropped with the failed run, and so are 6 and 7 with the second; the last Execute
        // finds nothing to deliver.
        Run<FormatException>(1, 2, 3);
        Run<InvalidOperationException>(4, 5, 7);   // a handler must not add commands
        commands.Execute();
        Assert.Equal([1, 2, 4, 5], seen);
    }

    [Fact]
    public void Types_have_to_match()
    {
        var number = Watcher.Watch<Root>().For(r => r.Base.State).OnChange(v => seen.Add(v)).Build();
        var item = Watcher.Watch<Root>().For(r => r.Items.AnyItem()).OnChange(v => seen.Add(v)).Build();
        var flags = Watcher.Watch<Root>().ForDictionary(r => r.Flags)
            .OnInit(m => seen.Add(m)).OnAdd((k, v) => seen.AddRange([k, v])).OnRemove(k => seen.Add(k)).Build();
        var map = new Dictionary<long, bool>();
        var special = new SpecialItem();

        number.OnChange(5ul);
        // Sent as object, a value is judged by what it is, so a SpecialItem passes as an Item.
        // Sent under its own class it is refused below, because SpecialItem is not the expected
        // type itself.
        item.OnChange((object)special);
        flags.OnInit(map);
        flags.OnAdd(1L, true);
        flags.OnAdd((object)2L, (object)false);
        // No update handler was given, so nothing is recorded; the types are still compared, as
        // the refused OnUpdate below shows.
        flags.OnUpdate(1L, true);
        flags.OnRemove(3L);
        Assert.Equal([5ul, special, map, 1L, true, 2L, false, 3L], seen);

        (string, Action)[] refused =
        [
            ("Invalid type: System.Int64, expected: System.UInt64", () => number.OnInit(5L)),
            ($"Invalid type: {typeof(SpecialItem)}, expected: {typeof(Item)}", () => item.OnChange(special)),
            ("Invalid type: System.Int32 - System.Boolean, expected: System.Int64 - System.Boolean", () => flags.OnUpdate(1, true)),
            ("Invalid type: System.Int32, expected: System.Int64", () => flags.OnRemove(1)),
            ($"Invalid type: System.Boolean, expected: {typeof(IReadOnlyDictionary<long, bool>)}", () => flags.OnChange(true)),
        ];
        foreach (var (message, deliver) in refused)
            Assert.Equal(message, Assert.Throws<InvalidCastException>(deliver).Message);
    }
}
