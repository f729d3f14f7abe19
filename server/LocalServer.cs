using System.Net.Sockets;
using VexorServer.Gateway;
using VexorServer.Keeping;
using VexorServer.Net;
using VexorServer.Publisher;
using VexorServer.Publisher.Accounts;
using VexorServer.Voice;
using VexorServer.World;
using Zproto;

namespace VexorServer;

/// <summary>
/// A partner for clients on this machine: sign-in, one small scene, and everything of the protocol that keeps a session
/// alive. It does nothing by itself: whoever owns it steps it, or lets it run.
/// </summary>
public sealed class LocalServer : IDisposable
{
    const int KeepSeconds = 2;

    readonly WorldChannel world;
    readonly Listener gatewayListener, worldListener;
    readonly KeptFiles kept;
    readonly TimeProvider clock;
    long keptAt;

    public LocalServer(ServerOptions options)
    {
        (kept, clock) = (options.Kept, options.Clock);
        world = new(options);
        worldListener = new(options.WorldPort, world);
        world.Port = worldListener.Port;
        Web = new(options.PublisherPort);
        world.Photos = new(Web);
        Shop = new(Web, options.Clock);
        _ = new News(Web, options.Alert);
        if (options is { Updates: { } updates, UpdateKey: { } key })
            _ = new UpdateService(Web, updates, File.ReadAllText(key));
        _ = new Reports(Web, options.Kept, options.Clock);
        Accounts = new(Web, new(options.Kept), new(options.PasswordKey), options.Clock, world.Forget);
        Voice = new(Web, options.Kept);
        Voice.Register(world.Services);
        gatewayListener = new(options.GatewayPort, new GatewayChannel(world, options, Shop, Accounts));
    }

    public WebService Web { get; }

    internal Shop Shop { get; }

    internal AccountService Accounts { get; }

    internal VoiceService Voice { get; }

    public int GatewayPort => gatewayListener.Port;

    public int WorldPort => worldListener.Port;

    /// <summary>Where clients are sent; another port when something lies between them and the world.</summary>
    public int AnnouncedWorldPort
    {
        get => world.Port;
        set => world.Port = value;
    }

    public IReadOnlyCollection<Player> Players => world.Players;

    public IReadOnlyList<Link> WorldLinks => worldListener.Links;

    public Player PlayerOf(string account, string name = "") => world.PlayerOf(account, name);

    internal Scene? SceneOf(int id) => world.SceneOf(id);

    /// <summary>What a client needs to know to enter the world with this player's character.</summary>
    public NotifyEnterWorldRequest Invite(string account) => world.Invite(PlayerOf(account));

    public void Step()
    {
        gatewayListener.Step();
        worldListener.Step();
        Web.Step();
        Voice.Step();
        world.Step();
        if (clock.GetElapsedTime(keptAt).TotalSeconds >= KeepSeconds)
            Keep();
    }

    /// <summary>Steps until it is told to stop, whenever something arrives and often enough for its timers.</summary>
    public void Run(CancellationToken stop)
    {
        const int longestWaitUs = 5000;
        var sockets = new List<Socket>();
        while (!stop.IsCancellationRequested)
        {
            sockets.Clear();
            sockets.AddRange([.. gatewayListener.Sockets, .. worldListener.Sockets]);
            if (Voice.Socket is { } voice)
                sockets.Add(voice);
            Socket.Select(sockets, null, null, longestWaitUs);
            Step();
        }
    }

    void Keep()
    {
        keptAt = clock.GetTimestamp();
        world.Keep();
        Accounts.Keep();
    }

    public void Dispose()
    {
        Keep();
        kept.Finish();
        gatewayListener.Dispose();
        worldListener.Dispose();
        Voice.Dispose();
        Web.Dispose();
    }
}
