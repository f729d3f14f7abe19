/*
 * Sets clients that flood, lie or break off against a server that runs inside the test. The
 * constructor brings the guest ann into the world, and a test then lets her or a second client
 * misbehave. Until steps the server while it waits for a condition, after which the test looks at
 * the server's own players and scene. Several tests send a harmless message last: it travels on
 * the same connection, so its effect shows that what went before has been handled.
 */
extern alias server;

using System.Net;
using System.Net.Sockets;
using Client.Tests;
using Google.Protobuf;
using server::VexorServer;
using server::VexorServer.Fights;
using server::VexorServer.Net;
using server::VexorServer.Rides;
using server::VexorServer.World;
using server::Zlogin;
using Peer = server::Zproto;

namespace Play.Tests.Server;

/// <summary>One client does what he can to spoil the game for another one, who goes on playing.</summary>
public sealed class SpoilerTests : IDisposable
{
    readonly LocalServer server = new(new());
    readonly Guest friend;

    public SpoilerTests()
    {
        // Tests begin with ann present, so a place or a scene read from her is that of a player in
        // the world.
        friend = new(server, "ann");
        friend.Enter();
        Until(() => Ann.IsPresent);
    }

    Player Ann => server.PlayerOf("ann");

    /// <summary>
    /// The guest goes first, while the server he is connected to still exists.
    /// </summary>
    public void Dispose()
    {
        friend.Dispose();
        server.Dispose();
    }

    void Until(Func<bool> condition) => Wait.Until(condition, server.Step);

    /// <summary>
    /// 64 letters pass, 65 do not, and neither does a short name of line breaks. The name comes
    /// once as that of the character and once as that of the account, with no character named. Both
    /// ways must yield a player of that name or both must fail, hence 2 or 0.
    /// </summary>
    [Theory]
    [InlineData(true, 64)]
    [InlineData(false, 65)]
    [InlineData(false, 3, '\n')]
    public void Names_have_an_end(bool isTaken, int length, char letter = 'x')
    {
        var name = new string(letter, length);
        using var fool = Connect(server.GatewayPort);
        foreach (var request in (SignInRequest[])[new() { Account = "bob", CharName = name }, new() { Account = name }])
            fool.Send(Guest.Call(SignInReflection.Descriptor.Services[0], "SignIn", request));
        // The echo asks for an answer whatever becomes of the two sign-ins, so that there is
        // something to wait for.
        fool.Send(Frame.Echo());
        Until(() => fool.Available > 0);
        Assert.Equal(isTaken ? 2 : 0, server.Players.Count(player => player.Name == name));
    }

    /// <summary>He asks and asks, and reads no answer.</summary>
    [Fact]
    public void Who_lets_his_answers_pile_up_is_cut_off_and_others_have_their_turn()
    {
        var calls = Enumerable.Repeat(Frame.Echo(), 10_000).SelectMany(frame => frame).ToArray();
        using var fool = Connect(server.WorldPort);
        // Send blocks once the buffers between the two are full, so it has a thread of its own
        // while this one steps the server. With an error code as its last argument it returns 0 on
        // a broken connection instead of throwing, and that ends the loop.
        var talking = Task.Run(() =>
        {
            while (fool.Send(calls, SocketFlags.None, out _) > 0) { }
        });
        var turns = 0;
        while (!talking.IsCompleted)
        {
            // The next wait compares with this place, so a turn counts when ann's move has reached
            // the server and changed where she is.
            var (x, before) = (Ann.Place.X, Ann.Place);
            friend.MoveTo(x + 0.1f, before.Y, before.Z);
            Until(() => Ann.Place != before);
            turns++;
        }
        Assert.True(turns > 50, $"{turns}");
    }

    /// <summary>
    /// Frames take 5 ms each here, so the greedy client's 50 last a quarter of a second. The modest
    /// one has a single frame, which must not wait behind them all.
    /// </summary>
    [Fact]
    public void Who_wants_much_at_once_lets_others_have_their_turn_in_between()
    {
        const int wishes = 50;
        var slow = new SlowReceiver();
        using var listener = new Listener(0, slow);
        using Socket modest = Connect(listener.Port), greedy = Connect(listener.Port);
        // Both links have to be there before anything is sent, else one client could be served
        // before the other is known.
        Wait.Until(() => listener.Links.Count == 2, listener.Step);
        modest.Send(Frame.Echo());
        greedy.Send([.. Enumerable.Repeat(Frame.Echo(), wishes).SelectMany(frame => frame)]);
        Wait.Until(() => slow.Served.Count == wishes + 1, listener.Step);
        // The second link is the greedy one. If it is served last of the 51 frames, the modest one
        // had his turn earlier.
        Assert.Equal(listener.Links[1], slow.Served[^1]);
    }

    [Fact]
    public void Who_says_often_that_he_has_arrived_is_told_once_and_again_when_he_comes_back()
    {
        // The entry in the constructor counts as the first arrival, so there are 2 after the first
        // visit and 3 after the second, though Enter is called 1000 times for each.
        for (var visit = 1; visit <= 2; visit++)
        {
            for (var i = 0; i < 1000; i++)
                friend.Enter();
            Wait.Until(() => friend.Arrivals > visit, () =>
            {
                // The pause gives messages time to cross the connection before both sides take
                // their next step.
                Thread.Sleep(20);
                server.Step();
                friend.Step();
            });
            Assert.Equal(visit + 1, friend.Arrivals);
        }
    }

    /// <summary>Each rescue searches the ground, and everybody waits for it.</summary>
    [Fact]
    public void Who_asks_for_rescue_without_end_is_moved_once_a_second()
    {
        const int asks = 1000;
        // The scene's clock counts in milliseconds. The upper bound below allows one rescue at the
        // start and one for each full second since: after 2500 ms the version may be 3 at most,
        // however many of the 1000 asks came in.
        var begin = Ann.Scene.Now;
        for (var i = 0; i < asks; i++)
        {
            friend.Send("NewMove", new Peer.World.Types.NewMove { Info = new() { CurPos = new() { Y = 10_000 }, MoveVersion = i } });
            friend.Send("UserDoAction", new Peer.World.Types.UserDoAction { VSelectedStr = "AutoTeleportToSafeArea" });
        }
        // The area is told last, so once the server knows it, the asks before it have been
        // handled.
        friend.Send("SyncSceneArea", new Peer.World.Types.SyncSceneArea { SceneAreaId = 1 });
        Until(() => Ann.Area == 1);
        Assert.InRange(Ann.MoveVersion, 1, 1 + (Ann.Scene.Now - begin) / 1000);
    }

    /// <summary>As many cells away from the wolf as the least number is below zero.</summary>
    [Fact]
    public void Who_is_hunted_may_say_that_he_is_beyond_all_lands()
    {
        const int wolf = 4;
        // From the wolf's home at about 384 it is 1_073_741_824 units to this place, which is 2 to
        // the power of 30. Counted in halves that is 2 to the power of 31, one more than the
        // largest int, and the least int has no positive counterpart. The number is a multiple of
        // 64, so a float holds it exactly.
        friend.MoveTo(-1_073_741_440, 48, 434);
        Until(() => Ann.Place.X < 0);
        var home = new Place(384.2f, 48, 434, 0);
        var hunter = new Monster(1, wolf, home, Ann.Scene, new(1));
        Ann.Scene.Add(hunter);
        // One point of damage from ann gives the monster somebody to hunt.
        hunter.Suffer(Ann, new(0, 1, 0, 0, [], null), Peer.EDamageSource.Skill, 0, 1, 0, 0, null);
        var begin = Ann.Scene.Now;
        Until(() => Ann.Scene.Now > begin + 500);
        // After half a second of scene time it must still stand at home, neither thrown far away
        // nor on its way.
        Assert.Equal((home.X, home.Z), (hunter.Place.X, hunter.Place.Z));
    }

    [Fact]
    public void A_mount_that_is_sent_away_before_it_comes_is_gone_and_the_next_one_comes()
    {
        const int stagForTwo = 303;
        // The server is not stepped between getting on and getting off, so the mount is sent away
        // before it has come. Ten rounds would show vehicles that pile up.
        for (var i = 0; i < 10; i++)
        {
            Assert.Equal(Peer.EErrorCode.ErrSuccess, Ann.GetOn(stagForTwo));
            Assert.True(Ann.GetOff());
        }
        Assert.Empty(Ann.Scene.Actors.OfType<Vehicle>());
        Ann.GetOn(stagForTwo);
        var stag = Assert.Single(Ann.Scene.Actors.OfType<Vehicle>());
        // Once the mount has come and ann steers it, there must still be one vehicle, not a late
        // one from the rounds before.
        Until(() => stag.IsSteeredBy(Ann));
        Assert.Single(Ann.Scene.Actors.OfType<Vehicle>());
    }

    [Fact]
    public void For_who_never_arrives_only_the_last_of_his_changes_waits()
    {
        // Bob connects but does not call Enter, so his changes have to wait on the server.
        using var fool = new Guest(server, "bob");
        for (var i = 0; i < 1000; i++)
            fool.Send("AttrInBattleShowSync", new Peer.World.Types.AttrInBattleShowSync { AttrInBattleShow = i % 2 });
        fool.Send("SyncSceneArea", new Peer.World.Types.SyncSceneArea { SceneAreaId = 1 });
        var bob = server.PlayerOf("bob");
        Until(() => bob.Area == 1);
        // The values alternate between 0 and 1, and the last, for i = 999, is 1. Assert.Single
        // fails if more than one change of this attribute was kept.
        Assert.Equal(Attributes.Of(Peer.EAttrType.AttrInBattleShow, 1), Assert.Single(bob.Happening.Attrs.Attrs, attr => attr.Id == (int)Peer.EAttrType.AttrInBattleShow));
    }

    /// <summary>
    /// One case spoils the normal of the wall with a NaN, the other the direction of the run with
    /// an infinity. The area sent afterwards shows that the move has been handled, so a missing
    /// report means that it was refused and not that it is still under way.
    /// </summary>
    [Theory]
    [InlineData(float.NaN, 0)]
    [InlineData(0, float.PositiveInfinity)]
    public void A_wall_run_without_a_direction_is_not_passed_on(float wall, float way)
    {
        var info = new Peer.UserControlInfo { CurPos = Ann.Place.ToPosition(), Type = (int)Peer.EUserControlType.EuserControlPedalWall, Normal = new() { Z = wall }, RunDir = new() { Y = way } };
        friend.Send("NewMove", new Peer.World.Types.NewMove { Info = info });
        friend.Send("SyncSceneArea", new Peer.World.Types.SyncSceneArea { SceneAreaId = 1 });
        Until(() => Ann.Area == 1);
        Assert.Null(Ann.Report);
    }

    /// <summary>
    /// UDP can carry a datagram without bytes, and receiving it yields 0, which on a TCP stream
    /// would mean the end. The four bytes that come back for the second datagram show that the
    /// server still listens.
    /// </summary>
    [Fact]
    public void An_empty_datagram_deafens_nobody()
    {
        using var fool = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
        fool.Connect(IPAddress.Loopback, server.WorldPort);
        fool.Send(ReadOnlySpan<byte>.Empty);
        fool.Send("\u0006V4\u0012"u8);
        Until(() => fool.Available == 4);
    }

    /// <summary>What he says before he closes the line counts, though nobody can answer him any more.</summary>
    [Fact]
    public void The_last_words_of_a_client_are_heard()
    {
        var place = Ann.Place;
        friend.MoveTo(place.X + 1, place.Y, place.Z);
        friend.BreakOff();
        // Writing to a connection that the other side has closed may succeed once and fail only
        // the next time, so two frames go out on each link. The server thus meets the broken line
        // while ann's last move may still be unread.
        foreach (var link in server.WorldLinks)
            for (var i = 0; i < 2; i++)
                link.Send(Frame.Echo());
        Until(() => server.WorldLinks.Count == 0);
        Assert.NotEqual(place, Ann.Place);
    }

    [Fact]
    public void Who_signs_in_as_somebody_else_leaves_first()
    {
        // The token is bob's, but it goes over the connection on which ann is playing. When bob is
        // present, her session must have given up its link.
        friend.Send("ConnectWorld", new Peer.World.Types.ConnectWorld { VRequest = new() { Token = server.Invite("bob").Token } });
        friend.Enter();
        Until(() => server.PlayerOf("bob").IsPresent);
        Assert.Null(Ann.Session!.Link);
    }

    /// <summary>It lies as he looked who took it off the loom.</summary>
    [Fact]
    public void A_rug_has_a_direction_wherever_somebody_looks()
    {
        const int rooms = 105, rug = 510;
        // 3e38 is a valid float but close to the largest, about 3.4e38, so doubling or squaring it
        // gives infinity. A turn about the upright axis has only Y and W, whose squares add up to
        // 1; an infinity or a NaN on the way would fail the check.
        var turn = server.SceneOf(rooms)!.House!.Add(rug, 102, 10, 101, 3e38f).Quaternion;
        Assert.Equal(1, turn.Y * turn.Y + turn.W * turn.W, 0.01f);
    }

    /// <summary>They would travel along to everybody near.</summary>
    [Fact]
    public void Fields_that_nobody_knows_are_dropped()
    {
        var normal = new Peer.Vector3 { Y = 1 };
        var info = new Peer.UserControlInfo { CurPos = Ann.Place.ToPosition(), Type = (int)Peer.EUserControlType.EuserControlPedalWall };
        // Field 99, with a text.
        info.Normal = Peer.Vector3.Parser.ParseFrom([.. normal.ToByteArray(), 0x9A, 0x06, 3, 1, 2, 3]);
        friend.Send("NewMove", new Peer.World.Types.NewMove { Info = info });
        Until(() => Ann.Report?.Normal != null);
        // Protobuf keeps fields it does not know when it parses and writes them out again. The
        // bytes are compared because the known values alone would look right.
        Assert.Equal(normal.ToByteArray(), Ann.Report!.Normal.ToByteArray());
    }

    [Fact]
    public void Things_are_given_away_in_trials_only()
    {
        const int ruby = 1034;
        // A copy is needed, since the package itself would change along with the one it is
        // compared with.
        var before = Ann.Data.ItemPackage.Clone();
        friend.Send("GMCommand", new Peer.World.Types.GMCommand { Cmd = new() { Command = "give", Parameter = $"{ruby}" } });
        var place = Ann.Place;
        // The move follows the command on the same connection, so when ann has moved, the command
        // has been handled and a gift would be in her package.
        friend.MoveTo(place.X + 1, place.Y, place.Z);
        Until(() => Ann.Place != place);
        Assert.Equal(before, Ann.Data.ItemPackage);
    }

    internal static Socket Connect(int port)
    {
        // Without NoDelay small frames could be held back to be sent together. The caller disposes
        // of the socket.
        var socket = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        socket.Connect(IPAddress.Loopback, port);
        return socket;
    }

    /// <summary>
    /// Notes whose frame was served, in order, and is slow enough that the order in which links
    /// take turns shows.
    /// </summary>
    sealed class SlowReceiver : IFrameReceiver
    {
        public List<Link> Served { get; } = [];

        public bool OnFrame(Link link, Frame frame)
        {
            Thread.Sleep(5);
            Served.Add(link);
            return false;
        }

        public void OnClosed(Link link) { }
    }
}
