/*
 * Drives the client's way into the world against a server in the same process: signing in,
 * resuming, changing scenes, failing, being kicked and signing out. Most tests build an
 * EntryBench, hand it a notice with Enter and step frames until its recorded Changes, its Panel or
 * the connection show the expected state. The client side is reached through process-wide objects
 * such as ZRpcCtrl.Instance, so the tests belong to the RunningGame collection, whose tests xunit
 * runs one after another. Where something must not happen, a test steps a fixed number of frames
 * further before it asserts.
 */
extern alias server;

using DAraz;
using Orvex.Core;
using Orvex.ZGame;
using Quilmet.ZRpc;
using server::VexorServer.Net;
using Tiderun;
using VeltEngine;
using Zproto;
using Zservice;
using Zservice.WorldNtfEvents;

namespace Client.Tests;

[Collection(nameof(RunningGame))]
public sealed class WorldEntryTests(RunningGame game)
{
    [Fact]
    public void Signing_in_leads_into_the_world()
    {
        Assert.Equal(VeltTaskStatus.Succeeded, game.Start);
        using var world = new LocalWorld();
        string? name = null;
        // Subscribed before the sign-in, so that a message arriving in the very first frames is
        // not missed. Until then name stays null, which is what the wait below looks at.
        using var subscription = GlobalBroker.GetSubscriber<SyncContainerDataMessageEvent>().Subscribe(e => name = e.VData!.CharBase!.Name);
        var player = world.SignIn("ada");
        world.StepUntil(() => name != null);
        Assert.Equal("ada", name);
        Assert.Equal(player.ConnectGuid, ZRpcCtrl.Instance.ConnectGuid);
    }

    [Fact]
    public void Who_begins_together_with_a_friend_stands_beside_him()
    {
        using var world = new LocalWorld();
        var player = world.SignIn("ada");
        world.StepUntil(() => player.Session != null);
        using var guest = new Guest(world.Server, "bob");
        var friend = world.Server.PlayerOf("bob");
        world.StepUntil(() => friend.Session != null && player.IsInScene);
        // The first player has to be on the scene's starting point, the friend close by but not on
        // the same spot: the lower bound of 0.7 fails if both are put in one place.
        Assert.InRange(player.Place.DistanceTo(player.Scene.Born), 0, 0.2f);
        Assert.InRange(friend.Place.DistanceTo(player.Place), 0.7f, 2.5f);
    }

    [Fact]
    public void The_session_goes_on_in_the_same_scene_and_ends_with_it()
    {
        using var bench = new EntryBench();
        bench.Enter("ada");
        // An entry that succeeds leaves two changes, "enter" and then "True", so a count of two
        // means that it is complete.
        bench.StepUntil(() => bench.Changes.Count == 2);
        var player = bench.Player("ada");
        var session = player.Session;
        // Waits for an acknowledged sequence number above zero, so that the session is resumed
        // with traffic behind it and not from its blank start.
        bench.StepUntil(() => ZRpcCtrl.Instance.GetRpc(ChannelType.World).GetLastAckServerSequnce() > 0);

        bench.StepUntilLost(() => bench.Enter("ada"));
        // The link is looked for on the old session object: a new session would leave it without
        // one, and the wait would not end.
        bench.StepUntil(() => bench.IsConnected && session!.Link != null);
        Assert.Same(session, player.Session);

        // The server forgets: the reconnect becomes a new entry, which the scene has to hear of.
        player.Forget();
        bench.Cut();
        bench.StepUntil(() => bench.Changes.Count == 3);
        // Three changes in all: two from the first entry, none from the second notice for the same
        // scene, and one from the new entry after the server forgot.
        Assert.Equal(["enter", "True", "True"], bench.Changes);
        Assert.Equal(player.ConnectGuid, ZRpcCtrl.Instance.ConnectGuid);

        bench.Enter("ada", sceneId: 102);
        // Another scene is a full entry again, with its own "enter" and result, which takes the
        // count from three to five.
        bench.StepUntil(() => bench.Changes.Count == 5);
        Assert.NotSame(session, player.Session);
        Assert.Equal(0, bench.Panel.Opened);
    }

    /// <summary>The second notice overtakes the first wherever that one has got to, over a connection that is breaking.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(6)]
    [InlineData(10)]
    public void The_last_notice_wins(int frames)
    {
        using var bench = new EntryBench();
        bench.Enter("old");
        bench.StepUntil(() => bench.IsConnected);
        bench.Enter("ada", 102);
        // The number of frames decides how far the second entry has got when the line is cut; with
        // 0 the cut and the third notice follow it within the same frame.
        bench.Step(frames);
        bench.Cut();
        bench.Enter("bob", 1003);
        bench.StepUntil(() => bench.Player("bob").Session != null && ZRpcCtrl.Instance.ConnectGuid == bench.Player("bob").ConnectGuid);
        // Gives an overtaken entry time to finish late. If it took the connection over, the
        // identifier compared below would no longer be bob's.
        bench.Step(50);
        Assert.True(bench.IsConnected);
        Assert.Equal((0, bench.Player("bob").ConnectGuid), (bench.Panel.Opened, ZRpcCtrl.Instance.ConnectGuid));
    }

    [Fact]
    public void A_scene_is_entered_with_its_dictionary()
    {
        // Bytes that are the same in each run: the square divided by eight, cut to its low eight
        // bits. For 50 that is 2500 >> 3 = 312, which leaves 56.
        var dictionary = Enumerable.Range(0, 4000).Select(i => (byte)(i * i >> 3)).ToArray();
        using var bench = new EntryBench(new() { Dictionary = dictionary });
        var loaded = new VeltTaskSource<LoadedText?>();
        // The task stays open until the test sets its result, so the entry is held at the loading
        // of its dictionary; twenty frames without a connection show that connecting waits for it.
        bench.Dictionary = () => loaded.Task;
        using var copy = new CharacterCopy();
        bench.Enter("ada");
        bench.Step(20);
        Assert.False(bench.IsConnected);

        loaded.TrySetResult(TextOf(dictionary));
        bench.StepUntil(() => copy.Equals(bench.Player("ada").Data));
        // The dictionary's id is that of the scene entered, 101 here and 102 after the next entry.
        Assert.Equal(101, ZRpcCtrl.Instance.GetRpc(ChannelType.World)!.GetTransfer().GetCompressionDictId());

        // A session that has led through a gate goes on with what it began with.
        bench.Scene.ServerSceneId = 102;
        bench.StepUntilLost(bench.Cut);
        bench.StepUntil(() => bench.IsConnected && bench.Player("ada").Session!.Link != null);
        Assert.Equal(101, ZRpcCtrl.Instance.GetRpc(ChannelType.World)!.GetTransfer().GetCompressionDictId());
        bench.Scene.ServerSceneId = 101;

        // While the next scene's is being loaded the old connection breaks: nobody connects without it.
        bench.Dictionary = () => (loaded = new()).Task;
        // The loader now stores a new source in loaded at each call, so the result set further
        // down completes the load asked for last.
        bench.Enter("ada", 102);
        bench.Cut();
        bench.StepUntil(() => !bench.IsConnected);
        bench.Step(50);
        Assert.False(bench.IsConnected);
        loaded.TrySetResult(TextOf(dictionary));
        // Four changes are two for each of the two entries; resuming the session in between adds
        // none.
        bench.StepUntil(() => bench.Changes.Count == 4);
        Assert.Equal(102, ZRpcCtrl.Instance.GetRpc(ChannelType.World)!.GetTransfer().GetCompressionDictId());
    }

    [Theory]
    [InlineData("unreachable", true, "enter")]
    [InlineData("hangs up", true, "enter")]
    [InlineData("damaged", true, "enter")]
    [InlineData("refused", false, "enter False")]
    public void The_player_hears_of_an_entry_that_fails(string reason, bool offersRetry, string changes)
    {
        using var bench = new EntryBench();
        // Each reason breaks another step: the address, the connection, the dictionary or, through
        // the token passed to Enter, the sign-in itself.
        if (reason == "unreachable")
            bench.Server.AnnouncedWorldPort = 1;
        if (reason == "hangs up")
            bench.HangUp();
        if (reason == "damaged")
            bench.Dictionary = () => throw new InvalidDataException("no dictionary");
        var connecting = new List<bool>();
        // Records each rise and fall of the connecting flag. The callback is static and would
        // outlive the test, which is why it is set to null again below.
        ZRpcCtrl.SetSetConnectionFlagFunc((channel, flag) => connecting.Add(flag));
        bench.Enter("ada", token: reason == "refused" ? "guessed" : "");
        bench.StepUntil(() => bench.Panel.Opened == 1);
        bench.Step(2);
        // A lone "enter" is an entry still open, which Retry can finish. "enter False" has been
        // given up, and then no retry is offered.
        Assert.Equal(changes, string.Join(' ', bench.Changes));
        Assert.Equal(offersRetry, bench.Panel.Retry != null);
        Assert.False(connecting[^1]);
        // Where no connection comes about, the flag has to go up three times, once per attempt,
        // before the panel opens.
        if (reason is "unreachable" or "hangs up")
            Assert.Equal(3, connecting.Count(flag => flag));
        ZRpcCtrl.SetSetConnectionFlagFunc(null);
        if (reason != "damaged")
            return;
        // A default task is already complete and carries null, so the retry goes on without a
        // dictionary and adds the second change.
        bench.Dictionary = () => default;
        bench.Panel.Retry!.Invoke();
        bench.StepUntil(() => bench.IsConnected && bench.Changes.Count == 2);
    }

    /// <summary>A client that is not wanted stays away, and its player is told.</summary>
    [Theory]
    [InlineData("terminated", true)]
    [InlineData("kicked off", true)]
    [InlineData("done", false)]
    public void Who_is_kicked_does_not_come_back(string how, bool isRefused)
    {
        using var bench = new EntryBench();
        bench.Enter("ada");
        bench.StepUntil(() => bench.Changes.Count == 2);
        // Two ways to be sent off: an event raised in the client, or a Terminate frame from the
        // server, whose number decides. With 5 the client has to stay away, with 0 it may come
        // back.
        if (how == "kicked off")
            bench.Events.FireWorldEvent(EEventLocalType.KickOff, 1);
        else
            bench.Player("ada").Session!.Link!.Send(Frame.Numbered(FrameType.Terminate, how == "done" ? 0u : 5));
        bench.StepUntilLost(bench.Cut);
        // The end of a pause changes nothing.
        bench.Events.FireWorldEvent(EEventLocalType.PauseWorldEcho, true);
        bench.Events.FireWorldEvent(EEventLocalType.PauseWorldEcho, false);
        bench.StepUntil(() => isRefused ? bench.Panel.Opened == 1 : bench.IsConnected);
        // Thirty frames more, so that a late reconnect or a second opening of the panel would
        // still show in the counts.
        bench.Step(30);
        Assert.Equal((isRefused ? 1 : 0, !isRefused), (bench.Panel.Opened, bench.IsConnected));
        Assert.Null(bench.Panel.Retry);
    }

    [Fact]
    public void During_a_pause_nobody_reconnects()
    {
        using var bench = new EntryBench();
        bench.Enter("ada");
        bench.StepUntil(() => bench.Changes.Count == 2);
        bench.Events.FireWorldEvent(EEventLocalType.PauseWorldEcho, true);
        bench.Cut();
        bench.StepUntil(() => !bench.IsConnected);
        // Without the pause the client would be back within these frames, as the other tests show;
        // once the pause ends it returns without a new notice.
        bench.Step(50);
        Assert.False(bench.IsConnected);
        bench.Events.FireWorldEvent(EEventLocalType.PauseWorldEcho, false);
        bench.StepUntil(() => bench.IsConnected);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(4)]
    [InlineData(40)]
    public void Signing_out_ends_everything(int frames)
    {
        using var bench = new EntryBench();
        bench.Enter("ada");
        // Signs out early in the entry, midway or well after it, as there is something else to end
        // at each point.
        bench.Step(frames);
        // Packed calls wait for a connection for ever.
        var command = ServiceRegister.GetWorldProxy(ZRpcCtrl.Instance, true)!.GMCommand(GmCmd.Rent(), ZCancelSource.NeverCancelToken).AsTask();
        bench.Events.FireWorldEvent(EEventLocalType.Logout);
        // The logout itself has to end the waiting call, as no connection will come to answer it.
        bench.StepUntil(() => command.IsCompleted);
        Assert.True(command.IsCanceled || command.IsFaulted);
        // Until the next sign-in nobody is taken anywhere.
        GameContext.IsGameEntered = false;
        bench.Enter("ada");
        bench.Step(50);
        bench.StepUntil(() => bench.Server.WorldLinks.Count == 0);
        Assert.Equal((0, "", 0), (bench.Scene.ServerSceneId, bench.Scene.ServerSceneGuid, bench.Panel.Opened));
    }

    /// <summary>
    /// The constructor is not public, so it is found by reflection from its one byte array
    /// argument. The brackets wrap the array as a single argument; a changed signature shows only
    /// at run time.
    /// </summary>
    static LoadedText TextOf(byte[] bytes) => (LoadedText)Activator.CreateInstance(typeof(LoadedText), System.Reflection.BindingFlags.NonPublic | System.Reflection.BindingFlags.Instance, null, [bytes], null)!;
}
