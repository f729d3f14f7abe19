/*
 * Publishes a dungeon's state to the client as the server would send it, first whole and then as
 * deltas, and checks the revive rules and counts that the client draws from it. The test keeps the
 * state in served and changes it in place; Begin sends all of it, and Change sends the difference
 * that one action makes.
 */
extern alias server;

using Google.Protobuf;
using Orvex.ZGame;
using Orvex.ZGame.DI;
using Tiderun;
using Zproto;
using Zservice.WorldNtfEvents;
using Peer = server::Zproto;

namespace Play.Tests.Interactions;

/// <summary>The state of a dungeon comes as a whole and then in changes; it says who may be helped up.</summary>
[Collection(nameof(RunningGame))]
public sealed class ReviveTests : IDisposable
{
    const int Village = 1, Unknown = 9;

    readonly Stage stage = new Stage().Player();
    readonly Peer.DungeonSyncData served = new();

    static ZInteractionMgr Interactions => ZInteractionMgr.Instance;

    public void Dispose() => stage.Dispose();

    [Fact]
    public void A_dungeon_has_rules_and_counts_of_its_own()
    {
        var (asked, heard) = (0, 0);
        using var conditions = GlobalBroker.GetSubscriber<ConditionEvent>().Subscribe(change => asked += change.ConditionType == EGlobalConditionType.GlobalConditionTypeBeReviveScene ? 1 : 0);
        var scripts = DIScopeManager.Instance.LuaBridgeService!.DungeonSyncService!;
        scripts.OnSync = (_, size) => heard += size;

        served.ReviveInfo = new() { ReviveIds = { Unknown, Village }, ReviveMap = { { Village, 1 } } };
        Begin();
        // The whole state raises no condition event and leaves the count at 0, although served
        // already says 1; only the change below brings the count.
        Assert.Equal((0, 0), (asked, Interactions.GetReviveCntBytId(Village)));
        var sent = Change(() => served.ReviveInfo.ReviveMap[Village] = 2);
        // The scripts must be told the exact length of the patch, in bytes.
        Assert.Equal((1, 2, sent), (asked, Interactions.GetReviveCntBytId(Village), heard));
        Assert.True(Interactions.TryGetReviveConfig(stage.Me, out var seconds, out var rule) && Interactions.IsDungeonCanRevive());
        // The list names 9 before 1, yet the rule found is that of 1: an id without a rule is
        // passed over.
        Assert.Equal((Village, 5f), (rule.Id, seconds));

        Change(() => served.ReviveInfo.ReviveIds.Remove(Village));
        Assert.False(Interactions.TryGetReviveConfig(stage.Me, out _, out _) || Interactions.IsDungeonCanRevive());
        // No revive info at all allows revival, unlike a list in which no known id is left.
        served.ReviveInfo = null;
        Begin();
        Assert.True(Interactions.IsDungeonCanRevive());
        scripts.OnSync = null;
    }

    /// <summary>
    /// Goes through bytes because server and client each have their own class for this message.
    /// </summary>
    void Begin() => GlobalBroker.GetPublisher<SyncDungeonDataMessageEvent>().Publish(new() { VData = DungeonSyncData.Parser.ParseFrom(served.ToByteArray()) });

    int Change(Action change)
    {
        // The copy must be taken before the action runs, since served is changed in place and the
        // delta needs both states.
        var before = served.Clone();
        change();
        var patch = BufferStream.Rent();
        patch.Buffer = Zproto.ByteString.CopyFrom(server::VexorServer.Sync.ContainerDelta.Between(before, served));
        GlobalBroker.GetPublisher<SyncDungeonDirtyDataMessageEvent>().Publish(new() { VData = patch });
        return patch.Buffer.Length;
    }
}
