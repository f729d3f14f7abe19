/*
 * Checks that container archives apply binary deltas to live data and tell watchers of the
 * changes. Deltas come either from ContainerDelta.Between, which compares two messages of the
 * peer's types, or from Object and Words, which build them by hand. A test points an archive at
 * its data through GetDataRef, then merges a blob with it. Events gather in the one shared command
 * buffer and reach the watchers when that is executed, so a test that watches has to see it
 * emptied.
 */
extern alias server;

using DAraz;
using DAraz.ZWatcher;
using Data.Tests;
using Google.Protobuf.Reflection;
using Orvex.Utility;
using server::VexorServer.Sync;
using Zproto;
using IMessage = Google.Protobuf.IMessage;
using Peer = server::Zproto;

namespace Wire.Tests;

public class ContainerTests
{
    static readonly WatcherCommandBuffer commands = new();

    [Fact]
    public void Every_archive_follows_its_message_from_state_to_state()
    {
        var random = new Random(3);
        var synced = PeerMessages.All.Where(d => d.GetOptions()?.GetExtension(server::Zschema.OptionsExtensions.Archive) == true).ToList();
        // A fixed count, so that a filter which finds too few messages cannot let the test pass
        // unnoticed.
        Assert.Equal(272, synced.Count);
        // Follow accepts classes only; making it generic over a value type would throw.
        foreach (var descriptor in synced.Where(d => !PeerMessages.OurType(d).IsValueType))
        {
            // The type is known only at run time, so the private generic method is closed over it
            // by reflection.
            typeof(ContainerTests).GetMethod(nameof(Follow), BindingFlags)!.MakeGenericMethod(PeerMessages.OurType(descriptor))
                .Invoke(null, [descriptor, random]);
        }
    }

    const System.Reflection.BindingFlags BindingFlags = System.Reflection.BindingFlags.NonPublic | System.Reflection.BindingFlags.Static;

    /// <summary>
    /// Data is decoded once from the first state, and after that only deltas change it. Each round
    /// starts from the state the round before ended in, so an error left by one delta would show in
    /// the next.
    /// </summary>
    static void Follow<T>(MessageDescriptor descriptor, Random random) where T : class, IMessage<T>
    {
        var archive = (ZContainer<T>)Activator.CreateInstance(typeof(Item).Assembly.GetType($"Zproto.{descriptor.Name}ContainerArchive", true)!)!;
        var state = PeerMessages.Random(descriptor, random, synced: true);
        var data = T.Parser.ParseFrom(PeerMessages.Encode(state));
        for (var round = 0; round < 3; round++)
        {
            var next = PeerMessages.Random(descriptor, random, synced: true);
            // Must come before the delta is made: next is also what the result is compared with,
            // so both have to see the adjusted state.
            KeepWhatDeltasCannotTake(state, next);
            var reader = new ZBlobReader(ContainerDelta.Between(state, next));
            archive.GetDataRef() = data;
            archive.MergeData(ref reader, null, commands);
            // Nothing may be left over, or the archive and the writer disagree on the layout.
            Assert.Equal(0, reader.Count);
            // The two sides have different classes for the same message, so data is encoded by one
            // and parsed by the other before they are compared.
            Assert.True(next.Equals(descriptor.Parser.ParseFrom(data.ToByteArray())), descriptor.FullName);
            state = next;
        }
        data.Recycle();
    }

    /// <summary>
    /// A delta cannot say that a message member is gone. Where after lacks one that before has, it
    /// is given the one from before; where both have it, the same is done inside. Value types are
    /// passed over, since as members they are replaced whole.
    /// </summary>
    static void KeepWhatDeltasCannotTake(IMessage before, IMessage after)
    {
        foreach (var field in before.Descriptor.Fields.InFieldNumberOrder())
        {
            object? held = field.Accessor.GetValue(before), next = field.Accessor.GetValue(after);
            // Field 2 of a map's entry type is its value. Only keys present on both sides are
            // followed, because a delta can remove an entry.
            if (field.IsMap && field.MessageType.Fields[2].FieldType == FieldType.Message)
            {
                foreach (System.Collections.DictionaryEntry entry in (System.Collections.IDictionary)held!)
                    if (((System.Collections.IDictionary)next!)[entry.Key] is IMessage same && !PeerMessages.OurType(same.Descriptor).IsValueType)
                        KeepWhatDeltasCannotTake((IMessage)entry.Value!, same);
            }
            else if (!field.IsRepeated && held is IMessage nested && !PeerMessages.OurType(nested.Descriptor).IsValueType)
            {
                if (next == null)
                    field.Accessor.SetValue(after, held);
                else
                    KeepWhatDeltasCannotTake(nested, (IMessage)next);
            }
        }
    }

    [Fact]
    public void Watchers_hear_of_changes_when_all_are_applied()
    {
        var tree = new WatcherTree();
        var heard = new List<string>();
        foreach (var path in new[] { "QuestMap", "QuestMap.*.StepId", "TrackingId" })
            tree.AddWatcher(new Recorder(path, heard));

        // From before to after, quest 1 goes from step 1 to 4, quest 2 vanishes, quest 3 appears
        // and TrackingId goes from 1 to 9. Version changes too, but no watcher has its path.
        var before = new Peer.QuestDataList { QuestMap = { [1] = new() { Id = 1, StepId = 1 }, [2] = new() { Id = 2 } }, TrackingId = 1 };
        var after = new Peer.QuestDataList { QuestMap = { [1] = new() { Id = 1, StepId = 4 }, [3] = new() { Id = 3, StepId = 5 } }, TrackingId = 9, Version = 6 };
        var archive = new QuestDataListContainerArchive();
        archive.GetDataRef() = QuestDataList.Parser.ParseFrom(PeerMessages.Encode(before));
        archive.Init(tree.Root, commands);
        commands.Execute();
        Assert.Equal(["QuestMap init", "QuestMap.*.StepId init 1", "QuestMap.*.StepId init 0", "TrackingId init 1"], heard);

        heard.Clear();
        var reader = new ZBlobReader(ContainerDelta.Between(before, after));
        archive.MergeData(ref reader, tree.Root, commands);
        // The merge only queues events, so a watcher that looks at the data finds all of the delta
        // applied.
        Assert.Empty(heard);
        commands.Execute();
        // Added entries come first, then removed ones, then updated ones, and a member's change is
        // told before the event of its entry. The step of the new quest counts as a change, not as
        // an init.
        Assert.Equal(
            ["QuestMap change", "QuestMap.*.StepId change 5", "QuestMap add 3", "QuestMap remove 2", "QuestMap.*.StepId change 4", "QuestMap update 1", "TrackingId change 9"],
            heard);
    }

    [Fact]
    public void A_failed_delta_leaves_no_events_for_the_next()
    {
        var tree = new WatcherTree();
        var heard = new List<string>();
        tree.AddWatcher(new Recorder("Quality", heard));
        var item = Item.Rent();
        var archive = new ItemContainerArchive();
        // Size 16 covers two words of 8 bytes, field 9 and its value 3; then -7 stands where the
        // end word -3 belongs. The change was read before the failure and is heard just once,
        // ahead of the 4. Execute is not called here, as ApplyDelta sees to the buffer itself.
        Assert.Throws<InvalidOperationException>(() =>
            ZContainerReader.ApplyDelta(archive, item, Words([-2, 16, 9, 3, -7]), tree.Root, commands));
        ZContainerReader.ApplyDelta(archive, item, Object(9, 4), tree.Root, commands);
        Assert.Equal(["Quality change 3", "Quality change 4"], heard);
        item.Recycle();
    }

    [Fact]
    public void A_value_member_is_replaced_and_a_value_of_a_map_is_changed()
    {
        var item = Item.Rent();
        item.ExtendAttr[5] = new() { Id = 1, Value = 2 };
        var archive = new ItemContainerArchive();
        archive.GetDataRef() = item;
        // Both deltas mention one field only.
        Merge(archive, Object(15, 0, 0, 1, 5, Object(2, 7)));
        // Of the changed map value only field 2 was sent, so Id keeps its 1.
        Assert.Equal((1, 7), (item.ExtendAttr[5].Id, item.ExtendAttr[5].Value));

        var scene = LastSceneData.Rent();
        scene.Pos = new() { X = 1, Y = 2 };
        var scenes = new LastSceneDataContainerArchive();
        scenes.GetDataRef() = scene;
        // Words takes ints only, so the float is passed as its bits. Y was not sent and falls from
        // 2 to 0, because Pos is built anew instead of being changed.
        Merge(scenes, Object(LastSceneDataPos, Object(1, BitConverter.SingleToInt32Bits(1.5f))));
        Assert.Equal((1.5f, 0f), (scene.Pos.X, scene.Pos.Y));
    }

    static int LastSceneDataPos => Peer.LastSceneData.Descriptor.FindFieldByName("Pos").FieldNumber;

    /// <summary>
    /// A sound object is -2, the size of its members in bytes, the members, then -3; an empty one
    /// may be just -2 and -3. The size has to be neither negative nor larger than what is left.
    /// Member 99 is unknown, so the word after it is taken for the end.
    /// </summary>
    [Theory]
    [InlineData("5", "Invalid sync begin tag:5")]
    [InlineData("-2 0 0", "Invalid sync end tag:0")]
    [InlineData("-2 2000000000 1", "Invalid sync size:2000000000")]
    [InlineData("-2 -8 99", "Invalid sync size:-8")]
    [InlineData("-2 8 99 7", "Invalid sync end tag:7")]      // an unknown member ends the object
    [InlineData("-2 16 2 5 -3", null)]
    [InlineData("-2 -3", null)]
    public void A_damaged_object_fails_with_its_word(string words, string? message)
    {
        var archive = new ItemContainerArchive();
        archive.GetDataRef() = Item.Rent();
        var blob = Words(words.Split(' ').Select(int.Parse).Cast<object>());
        if (message == null)
            Merge(archive, blob);
        else
            Assert.Equal(message, Assert.Throws<InvalidOperationException>(() => Merge(archive, blob)).Message);
    }

    [Fact]
    public void After_a_failed_update_the_next_entry_is_read_from_its_beginning()
    {
        // In each of two seasons the first achievement ends with a wrong word inside of its size.
        var season = Object(1, 0, 0, 2, 1, Words([-2, 24, 1, 7, -9, -3]), 2, Object(1, 8));
        var list = SeasonAchievementList.Rent();
        var archive = new SeasonAchievementListContainerArchive();
        archive.GetDataRef() = list;
        var errors = LoggedErrors.During(() => Merge(archive, Object(1, 0, 0, 2, 1, season, 2, season)));
        // Entry 2 can hold 8 only if the reader jumped to the end of the broken entry 1 by its
        // size. Otherwise it would go on in the middle of the words.
        foreach (var (_, held) in list.SeasonAchievementList_)
            Assert.Equal(8u, held.SeasonAchievement_[2].FinishNum);
        // One error for each season. The number looked for below is the tag EF BE AD DE read as a
        // signed int, which shows up where the delta's words are printed.
        Assert.Equal(2, errors.Count(text => text.Contains("MergeMapData update error: 0, 2, 0, 0")));
        // The delta itself is logged once, however much of it is damaged.
        Assert.Single(errors, text => text.Contains("-559038737"));
        list.Recycle();
    }

    [Fact]
    public void Some_maps_travel_whole_and_some_lists_only_grow()
    {
        var (map, list) = (MapField<uint, QuestData>.Rent(), RepeatedField<QuestData>.Rent());
        map.Add(5, QuestData.Rent());
        // A map sent whole begins with a negative word: -4 leaves the map as it is, while -1
        // empties it and brings a count and the new entries. Any count from 0 up, as in an
        // ordinary delta, is refused.
        Assert.Equal("MergeNewData invalid tag: 1", Assert.Throws<InvalidOperationException>(() => MergeMap(1, 0, 0)).Message);
        MergeMap(-4);
        Assert.Equal([5u], map.Select(entry => entry.Key));
        MergeMap(-1, 1, 7, Object(1, 7));
        Assert.Equal((7u, 7u), map.Select(entry => (entry.Key, entry.Value.Id)).Single());

        list.Add(QuestData.Rent());
        var reader = new ZBlobReader(Words([2, Object(1, 8), Object(1, 9)]));
        ZContainerReader.MergeNewRepeatData(ref reader, null, commands, "", list, new QuestDataContainerArchive(), QuestData.Rent);
        // The list had one quest with Id 0, which stays in front; the two sent are appended.
        Assert.Equal([0u, 8, 9], list.Select(quest => quest.Id));

        void MergeMap(params object[] words)
        {
            var reader = new ZBlobReader(Words(words));
            ZContainerReader.MergeNewMapData(ref reader, null, commands, "", map, new QuestDataContainerArchive(), ZContainerReader.ReadUInt32, QuestData.Rent);
        }
    }

    [Fact]
    public void Random_damage_ends_in_an_error_without_growing()
    {
        var random = new Random(4);
        var state = PeerMessages.Random(Peer.QuestDataList.Descriptor, random, 3);
        var archive = new QuestDataListContainerArchive();
        var delta = ContainerDelta.Between(null, state);
        var failed = 0;
        ZDebug.AvoidPrint = true;
        // One round in four cuts the blob short, and each then changes 0, 1 or 2 bytes. About a
        // quarter of all rounds (3/4 times 1/3) thus stay whole and should merge, which is why
        // failures have an upper bound as well as a lower one.
        for (var round = 0; round < 100_000; round++)
        {
            // Both the slice and the spread make a copy, so damage never reaches delta itself.
            var damaged = random.Next(4) == 0 ? delta[..random.Next(delta.Length)] : [.. delta];
            for (var damage = random.Next(3); damage > 0 && damaged.Length > 0; damage--)
                damaged[random.Next(damaged.Length)] = (byte)random.Next(256);
            var data = QuestDataList.Rent();
            archive.GetDataRef() = data;
            try
            {
                // Only the three kinds of exception caught below count as a proper refusal; any
                // other ends the test.
                Merge(archive, damaged);
            }
            catch (Exception e) when (e is InvalidOperationException or IndexOutOfRangeException or ArgumentOutOfRangeException)
            {
                failed++;
            }
            data.Recycle();
        }
        ZDebug.AvoidPrint = false;
        Assert.InRange(failed, 30_000, 99_000);
    }

    static void Merge(ZContainerBase archive, byte[] blob)
    {
        var reader = new ZBlobReader(blob);
        archive.MergeData(ref reader, null, commands);
    }

    /// <summary>An object with its frame around the words and objects in it.</summary>
    static byte[] Object(params object[] content)
    {
        // The size counts the tags as well: Object(9, 4) becomes -2, 16, 9, 4, -3.
        var members = Words(content);
        return Words([-2, members.Length, members, -3]);
    }

    /// <summary>
    /// A byte array is a finished object and goes in as it is, since its words have their tags.
    /// Everything else must be a boxed int, which becomes 4 bytes and the tag; a uint or float
    /// would fail the cast.
    /// </summary>
    static byte[] Words(IEnumerable<object> content) =>
        [.. content.SelectMany(part => part as byte[] ?? [.. BitConverter.GetBytes((int)part), 0xEF, 0xBE, 0xAD, 0xDE])];

    sealed class Recorder : Watcher
    {
        readonly string name;
        readonly List<string> heard;

        public Recorder(string name, List<string> heard)
        {
            (this.name, this.heard) = (name, heard);
            // The path QuestMap.*.StepId becomes a member, any item, and a member again.
            Path.AddRange(name.Split('.').Select(part => part == "*"
                ? new PathPart { Type = PathPart.PathPartType.AnyItem }
                : new PathPart { Type = PathPart.PathPartType.Member, Member = part }));
        }

        public override void OnInit<T>(T value) => Hear("init", value);
        public override void OnChange<T>(T value) => Hear("change", value);
        public override void OnAdd<TKey, TValue>(TKey key, TValue value) => Hear("add", key);
        public override void OnUpdate<TKey, TValue>(TKey key, TValue value) => Hear("update", key);
        public override void OnRemove<TKey>(TKey key) => Hear("remove", key);

        /// <summary>
        /// Numbers and other value types are written out, while maps and messages are left at the
        /// name and event, which keeps the expected texts short.
        /// </summary>
        void Hear(string what, object? value) => heard.Add(value is ValueType ? $"{name} {what} {value}" : $"{name} {what}");
    }
}
