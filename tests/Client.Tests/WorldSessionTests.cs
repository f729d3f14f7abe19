/*
 * Puts one session under load while its connection is broken again and again, over TCP or over UDP
 * through a lossy relay, and checks that nothing is missing, doubled or out of order. A single
 * StepUntil callback makes the load in each frame: it starts calls, sends notifications, changes
 * items and now and then cuts the line. What comes back gathers in results, logged and copy, which
 * are compared with the server once the load has ended. The random seed is fixed.
 */
extern alias server;

using DAraz;
using Orvex.ZGame;
using Quilmet.ZRpc;
using Tiderun;
using VeltEngine;
using Zproto;
using Zservice;
using Zservice.WorldNtfEvents;
using Peer = server::Zproto;

namespace Client.Tests;

[Collection(nameof(RunningGame))]
public sealed class WorldSessionTests(RunningGame game)
{
    /// <summary>
    /// Bounds both the calls without an answer and the notifications not yet seen, so that a break
    /// leaves a limited backlog.
    /// </summary>
    const int MostUnderWay = 64;

    /// <summary>
    /// Whenever the connection breaks: each call is made once and ends once, each notification comes once and in order, and
    /// the character's data follows the server's.
    /// </summary>
    [Theory]
    [InlineData("tcp", 10_000, 40)]
    [InlineData("udp", 10_000, 10)]    // a fifth of the datagrams is lost, others come twice or late
    public void Nothing_is_lost_or_doubled_when_the_connection_breaks(string transport, int total, int cuts)
    {
        Assert.Equal(VeltTaskStatus.Succeeded, game.Start);
        using var world = new LocalWorld(new() { WorldTransport = transport, Gives = true });
        using var relay = new LossyRelay(world.Server.WorldPort);
        if (transport == "udp")
        {
            // The client is sent to the relay's port instead of the server's, and the relay moves
            // its datagrams on once per frame.
            world.Server.AnnouncedWorldPort = relay.Port;
            world.OnFrame = relay.Step;
        }
        // A player who never gives up.
        using var panel = new ReconnectPanel(insists: true);

        using var copy = new CharacterCopy();
        var logged = new List<string>();
        using var logs = GlobalBroker.GetSubscriber<SyncLogMessageEvent>().Subscribe(e => logged.Add(e.Log));

        var player = world.SignIn("session-" + transport);
        world.StepUntil(() => copy.Equals(player.Data) && ZRpcCtrl.Instance.WorldConnectionType == (transport == "udp" ? ConnectionType.ZUdp : ConnectionType.Tcp));
        Assert.Equal(EErrorCode.ErrSuccess, world.Await(World.LoadMapSuccess(LoadMapSuccessParam.Rent(), ZCancelSource.NeverCancelToken)));
        var session = player.Session;

        var random = new Random(7);
        var results = new List<int>();
        int called = 0, told = 0, cut = 0;
        world.StepUntil(() =>
        {
            for (var i = random.Next(16); i > 0 && called < total && called - results.Count < MostUnderWay; i--)
                Call();
            if (told - logged.Count < MostUnderWay)
            {
                player.Notify(new Peer.WorldNtf.Types.SyncLog { Log = (++told).ToString() });
                Change(player.Data.ItemPackage.Packages[1].Items, random);
            }
            // Spreads the cuts over the run. With 10,000 calls and 40 cuts, cut 0 needs more than
            // 0 results, cut 1 more than 250 and cut 39 more than 9,750; a 41st would need more
            // than 10,000 and cannot come.
            if (results.Count > cut * total / cuts && random.Next(8) == 0)
                Cut(cut++);
            return results.Count == total;
        });
        world.StepUntil(() => logged.Count == told && copy.Equals(player.Data));

        // Each call gives one item and gets a number back, so the sorted numbers have to run from
        // 1 to total. A call carried out twice would leave a gap and end above total.
        Assert.Equal(Enumerable.Range(1, total), results.Order());
        Assert.Equal(Enumerable.Range(1, told).Select(n => n.ToString()), logged);
        Assert.Same(session, player.Session);
        // Whoever is near is there and moves.
        Assert.NotEmpty(player.Seen);
        world.StepUntil(() => player.Seen.All(uuid => PlaceOf(uuid) != null));
        var walker = player.Seen.First();
        var place = PlaceOf(walker);
        world.StepUntil(() => PlaceOf(walker) != place);

        static Vector3? PlaceOf(long uuid) => ZEntityMgr.Instance.GetEntity(uuid)?.PureComponents.Get<AttrPosComponent>().Value;

        void Cut(int number)
        {
            // Client and server take turns in breaking the line. The links are copied first, since
            // closing one may change the collection being walked.
            if (number % 2 == 0)
                ZRpcCtrl.Instance.Disconnect(ChannelType.World, false);
            else
                foreach (var link in world.Server.WorldLinks.ToList())
                    link.Close();
        }

        async void Call()
        {
            // Counted before the first await, so that the loop that starts calls sees the new
            // number at once and keeps to its bound.
            called++;
            var command = GmCmd.Rent();
            (command.Command, command.Parameter) = ("give", "50");   // nobody begins with it
            var result = await World.GMCommand(command, ZCancelSource.NeverCancelToken);
            results.Add(int.Parse(result!.RetParams[0]));
            result.Recycle();
        }
    }

    /// <summary>
    /// Works on only twenty uuids, 100 to 119, so that the same entry is added, overwritten and
    /// removed many times. Removing one that is absent does nothing.
    /// </summary>
    static void Change(IDictionary<long, Peer.Item> items, Random random)
    {
        // Items of another kind than the calls count.
        var uuid = random.Next(100, 120);
        if (random.Next(4) == 0)
            items.Remove(uuid);
        else
            items[uuid] = new() { Uuid = uuid, ConfigId = random.Next(5), Count = random.Next(9), Quality = random.Next(3) };
    }

    static Zproxy.IWorldProxy World => ServiceRegister.GetWorldProxy(ZRpcCtrl.Instance, true)!;
}
