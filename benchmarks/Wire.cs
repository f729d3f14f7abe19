/*
 * Measures how the client's reading of two kinds of server messages compares with parsing by the
 * server's own generated classes. Both sides have a Zproto namespace, so the alias keeps them
 * apart: Peer names the server's classes, which also build the test data here. The data is encoded
 * once before timing, so only decoding and merging count.
 */
extern alias server;

using DAraz.ZWatcher;
using Google.Protobuf;
using Orvex.Utility;
using Zproto;
using ByteString = Google.Protobuf.ByteString;
using Peer = server::Zproto;

namespace Benchmarks;

static class Wire
{
    const int Repeats = 200;

    /// <summary>Changes of 50 entities around the player: moves, states, a hit on every fifth.</summary>
    static byte[] NearDelta()
    {
        // A fixed seed gives the same bytes in each run, which keeps results comparable.
        var random = new Random(1);
        var message = new Peer.WorldNtf.Types.SyncNearDeltaInfo();
        for (var i = 0; i < 50; i++)
        {
            // Spreads the ids by the index shifted by 16 bits: entity 2 gets 1000 + 131,072 =
            // 132,072.
            var delta = new Peer.AoiSyncDelta { Uuid = 1000 + (i << 16), Attrs = new() };
            // Pairs of an attribute's id and the length of its raw data. The contents may be
            // random because parsing the message takes them as plain bytes.
            foreach (var (id, size) in new[] { (50, 5), (52, 15), (53, 15), (11, 1), (11310, 3) })
            {
                var data = new byte[size];
                random.NextBytes(data);
                delta.Attrs.Attrs.Add(new Peer.Attr { Id = id, RawData = ByteString.CopyFrom(data) });
            }
            // Holds for 0, 5 and so on up to 45, so ten entities carry a hit.
            if (i % 5 == 0)
                delta.SkillEffects = new() { Uuid = delta.Uuid, Damages = { new Peer.SyncDamageInfo { OwnerId = 1700, AttackerUuid = 77, Value = 12345, HpLessenValue = 12345 } } };
            message.DeltaInfos.Add(delta);
        }
        return message.ToByteArray();
    }

    [Measure("wire/delta-decode")]
    public static Result DeltaDecode()
    {
        var bytes = NearDelta();
        return Result.Compare(
            () =>
            {
                for (var i = 0; i < Repeats; i++)
                {
                    // Each message is recycled before the next is rented, whereas the peer makes a
                    // new one for each parse.
                    var message = Zproto.WorldNtf.Types.SyncNearDeltaInfo.Rent();
                    message.MergeFrom(bytes, ParseOptions.TakeBytesSliceIfPossible);
                    message.Recycle();
                }
            },
            () =>
            {
                for (var i = 0; i < Repeats; i++)
                    Peer.WorldNtf.Types.SyncNearDeltaInfo.Parser.ParseFrom(bytes);
            },
            Repeats);
    }

    /// <summary>A fight's worth of changes: counts and cool-downs of 100 items, 20 new ones, the character's own numbers.</summary>
    [Measure("wire/container-delta")]
    public static Result ContainerDelta()
    {
        // From 200 items to 220, with step 1 altering the even ones: 100 items change and 20 are
        // new.
        var before = Character(200, 0);
        var after = Character(220, 1);
        // There and back again, so that every round finds the same data.
        byte[][] deltas = [server::VexorServer.Sync.ContainerDelta.Between(before, after), server::VexorServer.Sync.ContainerDelta.Between(after, before)];
        byte[][] changes = [Changes(before, after).ToByteArray(), Changes(after, before).ToByteArray()];

        // The server's bytes parse into the client's class, which gives the archive a character
        // equal to the one the first delta starts from.
        var character = CharSerialize.Parser.ParseFrom(before.ToByteArray());
        var archive = new CharSerializeContainerArchive();
        archive.GetDataRef() = character;
        var commands = new WatcherCommandBuffer();
        return Result.Compare(
            () =>
            {
                // Even passes go forward and odd ones back. As Repeats is even, a round ends in
                // the state it began with, and the first delta fits again.
                for (var i = 0; i < Repeats; i++)
                {
                    // Made anew for each pass, since merging takes the reader by reference and
                    // moves it through the data.
                    var reader = new ZBlobReader(deltas[i % 2]);
                    archive.MergeData(ref reader, null, commands);
                }
            },
            () =>
            {
                for (var i = 0; i < Repeats; i++)
                    Peer.CharSerialize.Parser.ParseFrom(changes[i % 2]);
            },
            Repeats);
    }

    /// <summary>
    /// Step shifts only the counts and cool-downs of even items, the online time and the
    /// experience. An even item goes from count 5 to 6, an odd one stays equal in both states.
    /// </summary>
    static Peer.CharSerialize Character(int items, int step)
    {
        var package = new Peer.Package();
        for (var i = 1; i <= items; i++)
            package.Items.Add(i, new() { Uuid = i << 20, ConfigId = 1000 + i, Count = i % 2 == 0 ? 5 + step : 5, Quality = 3, CoolDownExpireTime = i % 2 == 0 ? 1_700_000_000_000 + step : 0 });
        return new()
        {
            CharId = 77,
            CharBase = new() { Name = "Vexor", TotalOnlineTime = 1000 + (uint)step },
            RoleLevel = new() { Level = 30, CurLevelExp = 5000 + step },
            ItemPackage = new() { Packages = { [1] = package } },
        };
    }

    /// <summary>The values that differ, in a message of their own.</summary>
    static Peer.CharSerialize Changes(Peer.CharSerialize before, Peer.CharSerialize after)
    {
        // Works on a copy, because the caller goes on using both states.
        var changes = after.Clone();
        // Fields at their default are not written, so clearing the unchanged ones takes them out
        // of the message.
        changes.CharId = 0;
        changes.CharBase.Name = "";
        changes.RoleLevel.Level = 0;
        var held = before.ItemPackage.Packages[1].Items;
        var items = changes.ItemPackage.Packages[1].Items;
        // Iterates over a copy, as the loop removes and replaces entries of the map itself.
        foreach (var (key, item) in items.ToArray())
        {
            // A new item stays whole: going forward, item 201 keeps all its fields, while item 3
            // is equal and dropped and item 4 keeps just its count and cool-down. Items that only
            // the earlier state has leave no trace.
            if (!held.TryGetValue(key, out var old))
                continue;
            if (old.Equals(item))
                items.Remove(key);
            else
                items[key] = new() { Count = item.Count, CoolDownExpireTime = item.CoolDownExpireTime };
        }
        return changes;
    }
}
