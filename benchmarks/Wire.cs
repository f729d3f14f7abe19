extern alias server;

using Google.Protobuf;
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
        var random = new Random(1);
        var message = new Peer.WorldNtf.Types.SyncNearDeltaInfo();
        for (var i = 0; i < 50; i++)
        {
            var delta = new Peer.AoiSyncDelta { Uuid = 1000 + (i << 16), Attrs = new() };
            foreach (var (id, size) in new[] { (50, 5), (52, 15), (53, 15), (11, 1), (11310, 3) })
            {
                var data = new byte[size];
                random.NextBytes(data);
                delta.Attrs.Attrs.Add(new Peer.Attr { Id = id, RawData = ByteString.CopyFrom(data) });
            }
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
}
