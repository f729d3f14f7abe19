/*
 * Applies map deltas and queues the commands for watchers. A delta starts with a number that is
 * Unchanged, Reset or the count of adds; ReadCounts turns the latter two into counts, and then
 * adds, removes and updates are read in that order. MapChange handles plain values through
 * readers, MergeMap handles messages through a container. Commands about a keyed entry go to the
 * map's member node, and those for watchers of any entry go to its AnyItemChildren node. Data is
 * read in full even when nobody watches.
 */
using DAraz;
using DAraz.ZWatcher;
using Orvex.Utility;

namespace Zproto;

partial class ZContainerReader
{
    public static void MapInitValue<TKey, TValue>(WatcherTree.Node? node, WatcherCommandBuffer commands, string info, MapField<TKey, TValue> value)
        where TKey : struct where TValue : struct =>
        MapInit<TKey, TValue, ValueKind<TValue>>(node, commands, info, value);

    public static void MapInitObject<TKey, TValue>(WatcherTree.Node? node, WatcherCommandBuffer commands, string info, MapField<TKey, TValue> value)
        where TKey : struct where TValue : class =>
        MapInit<TKey, TValue, ObjectKind<TValue>>(node, commands, info, value);

    /// <summary>Maps of messages: the entries' members have watchers below the node of all entries.</summary>
    public static void InitMap<TKey, TValue>(
        WatcherTree.Node? node, WatcherCommandBuffer commands, string info, MapField<TKey, TValue> value, ZContainer<TValue> container)
        where TKey : struct
    {
        // Without a watched member, or without watchers below its entries, there is no need to
        // walk the map.
        if (InitObject(node, commands, info, value)?.AnyItemChildren is not { } items)
            return;
        foreach (var (_, entry) in value)
        {
            // Init works on the container's slot, so each entry is put there first.
            container.GetDataRef() = entry;
            container.Init(items, commands);
        }
    }

    public static void MapChangeValue<TKey, TValue>(
        ref ZBlobReader br, WatcherTree.Node? node, WatcherCommandBuffer commands, string info, MapField<TKey, TValue> value,
        Reader<TKey> keyReader, Reader<TValue> valueReader)
        where TKey : struct where TValue : struct
    {
        var adds = br.ReadInt32();
        // Nothing follows this mark, and the watchers aren't told.
        if (adds == Unchanged)
            return;
        // Called before the entries are read, so the map's own command is queued ahead of theirs.
        var member = ChangeObject(node, commands, info, value);
        MapChange<TKey, TValue, ValueKind<TValue>>(ref br, member, commands, value, adds, keyReader, valueReader);
    }

    /// <summary>Maps of texts; their watchers hear also of deltas without a change.</summary>
    public static void MapChangeObject<TKey, TValue>(
        ref ZBlobReader br, WatcherTree.Node? node, WatcherCommandBuffer commands, string info, MapField<TKey, TValue> value,
        Reader<TKey> keyReader, Reader<TValue> valueReader)
        where TKey : struct where TValue : class
    {
        var member = ChangeObject(node, commands, info, value);
        var adds = br.ReadInt32();
        if (adds != Unchanged)
            MapChange<TKey, TValue, ObjectKind<TValue>>(ref br, member, commands, value, adds, keyReader, valueReader);
    }

    public static void MergeMapData<TKey, TValue>(
        ref ZBlobReader br, WatcherTree.Node? node, WatcherCommandBuffer commands, string info, MapField<TKey, TValue> value,
        ZContainer<TValue> container, Reader<TKey> keyReader, Renter<TValue> renter)
        where TKey : struct where TValue : class =>
        MergeMap<TKey, TValue, ObjectKind<TValue>>(ref br, node, commands, info, value, container, keyReader, renter);

    public static void MergeMapData<TKey, TValue>(
        ref ZBlobReader br, WatcherTree.Node? node, WatcherCommandBuffer commands, string info, MapField<TKey, TValue> value,
        ZContainer<TValue> container, Reader<TKey> keyReader)
        where TKey : struct where TValue : struct =>
        MergeMap<TKey, TValue, ValueKind<TValue>>(ref br, node, commands, info, value, container, keyReader, static () => default);

    /// <summary>For maps that always travel whole.</summary>
    public static void MergeNewMapData<TKey, TValue>(
        ref ZBlobReader br, WatcherTree.Node? node, WatcherCommandBuffer commands, string info, MapField<TKey, TValue> value,
        ZContainer<TValue> container, Reader<TKey> keyReader, Renter<TValue> renter)
        where TKey : struct where TValue : class
    {
        // Reading from a copy of the reader leaves br in place, so MergeMapData reads the same
        // number again. A plain count such as 3 is refused.
        var ahead = br;
        var kind = ahead.ReadInt32();
        if (kind is not (Unchanged or Reset))
            throw new InvalidOperationException($"MergeNewData invalid tag: {kind}");
        MergeMapData(ref br, node, commands, info, value, container, keyReader, renter);
    }

    static void MapInit<TKey, TValue, TKind>(WatcherTree.Node? node, WatcherCommandBuffer commands, string info, MapField<TKey, TValue> map)
        where TKey : struct where TKind : IEntryKind<TValue>
    {
        // Here the entry is itself the watched value, so one command for each is enough and no
        // container is needed.
        if (InitObject(node, commands, info, map)?.AnyItemChildren is not { } items)
            return;
        foreach (var (_, entry) in map)
            commands.AddCommand(TKind.Init(items, entry));
    }

    static void MapChange<TKey, TValue, TKind>(
        ref ZBlobReader br, WatcherTree.Node? member, WatcherCommandBuffer commands, MapField<TKey, TValue> map, int adds,
        Reader<TKey> keyReader, Reader<TValue> valueReader)
        where TKey : struct where TKind : IEntryKind<TValue>
    {
        ReadCounts(ref br, map, ref adds, out var removes, out var updates);
        for (; adds > 0; adds--)
        {
            var key = keyReader(ref br);
            // The indexer accepts a key that is there already; its value is replaced and still
            // reported as an add.
            var entry = map[key] = valueReader(ref br);
            if (member != null)
                commands.AddCommand(TKind.Add(member, key, entry));
        }
        RemoveEntries(ref br, member, commands, map, removes, keyReader);
        for (; updates > 0; updates--)
        {
            var key = keyReader(ref br);
            var entry = map[key] = valueReader(ref br);
            // Checked only after key and value are read, since the next entry starts behind them.
            if (member == null)
                continue;
            // An update is told twice: with its key to the map's watchers, without it to those of
            // any entry.
            commands.AddCommand(TKind.Update(member, key, entry));
            if (member.AnyItemChildren is { } items)
                commands.AddCommand(TKind.Change(items, entry));
        }
    }

    static void MergeMap<TKey, TValue, TKind>(
        ref ZBlobReader br, WatcherTree.Node? node, WatcherCommandBuffer commands, string info, MapField<TKey, TValue> map,
        ZContainer<TValue> container, Reader<TKey> keyReader, Renter<TValue> renter)
        where TKey : struct where TKind : IEntryKind<TValue>
    {
        var adds = br.ReadInt32();
        if (adds == Unchanged)
            return;
        // Kept for the dumps below; it lies just behind the first number.
        var start = br.Offset;
        var member = ChangeObject(node, commands, info, map);
        var items = member?.AnyItemChildren;
        // One slot serves all entries: what is assigned to entry is what the container merges into
        // next.
        ref var entry = ref container.GetDataRef();
        ReadCounts(ref br, map, ref adds, out var removes, out var updates);

        for (var i = 0; i < adds; i++)
        {
            try
            {
                var key = keyReader(ref br);
                entry = renter();
                container.MergeData(ref br, items, commands);
                // An add for a key that is there is logged and handled as a remove and an add, so
                // the watchers hear both. The new entry has been read by then, and the reader
                // stays in step.
                if (map.ContainsKey(key))
                {
                    ZDebug.LogError("MergeMapData order error:{0}", map.GetType());
                    RemoveEntry(member, commands, map, key);
                }
                map.Add(key, entry);
                if (member != null)
                    commands.AddCommand(TKind.Add(member, key, entry));
            }
            catch (InvalidOperationException)
            {
                // A failed add ends the whole merge. Entries added before it stay in the map, and
                // their commands stay queued.
                ZDebug.LogError($"MergeMapData add error: {adds}, {updates}, {removes}, {i}");
                DumpOnce(ref br, start);
                throw;
            }
        }
        RemoveEntries(ref br, member, commands, map, removes, keyReader);

        // Taken before the updates are read, so that skipping a failed entry uses the bound that
        // held at the start.
        var end = br.End;
        for (var i = 0; i < updates; i++)
        {
            // Stays -1 until the key is read; without the start of the object there is nothing to
            // skip from.
            var offset = -1;
            try
            {
                var key = keyReader(ref br);
                offset = br.Offset;
                var held = map.TryGetValue(key, out var old);
                // An update for an unknown key starts from a new message and is told as an add,
                // with no Change for the watchers of any entry.
                entry = held ? old! : renter();
                container.MergeData(ref br, items, commands);
                // An inline message was merged as a copy in the slot, so it must be stored again.
                map[key] = entry;
                if (member != null)
                    commands.AddCommand(held ? TKind.Update(member, key, entry) : TKind.Add(member, key, entry));
                if (held && items != null)
                    commands.AddCommand(TKind.Change(items, entry));
            }
            catch (InvalidOperationException)
            {
                // Unlike a failed add, a failed update can be passed over: if the object can be
                // skipped, the loop goes on with the next key, and no command for the failed entry
                // itself is queued.
                ZDebug.LogError($"MergeMapData update error: {adds}, {updates}, {removes}, {i}");
                DumpOnce(ref br, start);
                // The entry keeps what it got; the next one begins where this one's size says.
                if (offset < 0 || !TrySkipObject(ref br, offset, end))
                    throw;
            }
        }
    }

    /// <summary>A delta begins with the counts of what follows, or with the order to forget everything first.</summary>
    static void ReadCounts<TKey, TValue>(ref ZBlobReader br, MapField<TKey, TValue> map, ref int adds, out int removes, out int updates)
        where TKey : struct
    {
        // After Reset this number is the count of adds; it is moved there below.
        removes = br.ReadInt32();
        updates = 0;
        // The numbers 2, 1, 3 mean two adds, one remove and three updates. Reset followed by 5
        // empties the map and gives five adds and nothing else.
        if (adds == Reset)
        {
            // No remove commands are queued for the entries dropped here; the watchers have only
            // the map's own command and the adds that follow.
            map.Clear();
            (adds, removes) = (removes, 0);
            return;
        }
        updates = br.ReadInt32();
    }

    static void RemoveEntries<TKey, TValue>(
        ref ZBlobReader br, WatcherTree.Node? member, WatcherCommandBuffer commands, MapField<TKey, TValue> map, int removes, Reader<TKey> keyReader)
        where TKey : struct
    {
        // A remove carries only the key, and it must be read for each one so that the updates
        // behind are found.
        for (; removes > 0; removes--)
            RemoveEntry(member, commands, map, keyReader(ref br));
    }

    static void RemoveEntry<TKey, TValue>(WatcherTree.Node? member, WatcherCommandBuffer commands, MapField<TKey, TValue> map, TKey key)
        where TKey : struct
    {
        // Whether the key was there doesn't matter: the command is queued in either case.
        map.Remove(key);
        if (member != null)
            commands.AddCommand(WatcherCommand.CreateRemoveCommand(member, key));
    }
}
