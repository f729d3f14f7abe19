using System.Security.Cryptography;
using System.Text;
using VexorServer.Calls;
using VexorServer.Net;
using Zproto;

namespace VexorServer.World;

/// <summary>The world server with all its scenes.</summary>
sealed partial class WorldChannel : IFrameReceiver
{
    const int MoveMs = 100, GrowMs = 1000;

    readonly Services services = new();
    readonly ServerOptions options;
    readonly TimeProvider clock;
    readonly Dictionary<(string Account, string Name), Player> players = [];
    readonly Dictionary<int, Scene> scenes;
    readonly Dictionary<int, (int Scene, int Point, int Pivot)> transfers = SceneTables.Transfers();
    readonly Homes.Home home;

    /// <summary>Whose clients have loaded their scenes since the last step.</summary>
    readonly HashSet<Player> arriving = [];
    long movedAt, grownAt;

    public WorldChannel(ServerOptions options)
    {
        (this.options, clock) = (options, WorldClock.Of(options));
        var random = new Random(1);
        scenes = SceneTables.Scenes().ToDictionary(s => s.Id, s => Make(s.Id, s.BornPoint));
        // What stands in a scene that was left out is kept, though nobody gets there.
        home = new(id => SceneOf(id) ?? Make(id, 0), options.Kept);
        movedAt = grownAt = Now;
        Register();

        Scene Make(int id, int bornPoint) => new(id, bornPoint, options.Visitors, random, clock) { Chance = options.Chance };
    }

    long Now => (long)options.Clock.GetElapsedTime(0).TotalMilliseconds;

    /// <summary>Where clients reach it.</summary>
    public int Port { get; set; }

    /// <summary>What clients may ask in the world.</summary>
    public Services Services => services;

    public Screens.PhotoWall? Photos { get; set; }

    public Scene? SceneOf(int id) => scenes.GetValueOrDefault(id);

    public IReadOnlyCollection<Player> Players => players.Values;

    /// <param name="name">Empty for the character called like the account.</param>
    public Player PlayerOf(string account, string name = "")
    {
        if (name.Length == 0)
            name = account;
        if (!players.TryGetValue((account, name), out var player))
            players.Add((account, name), player = Make(account, name));
        return player;
    }

    /// <summary>Whether the character has ever been here.</summary>
    public bool Knows(string account, string name)
    {
        if (name.Length == 0)
            name = account;
        return players.ContainsKey((account, name)) || options.Kept.Has(Characters, KeptName(account, name));
    }

    /// <summary>The account is no more, nor are its characters and what was theirs.</summary>
    public void Forget(string account)
    {
        foreach (var (key, player) in players.Where(known => known.Key.Account == account).ToArray())
        {
            player.Session?.Link?.Close();
            player.Forget();
            player.Scene.Remove(player);
            players.Remove(key);
            keptCharacters.Remove(player);
        }
        home.Leave(resident => resident.Id == NumberOf(account, resident.Name));
        options.Kept.Soon(() => options.Kept.Delete(Characters, account));
    }

    /// <summary>The same after a restart, for clients that go on.</summary>
    long NumberOf(string account, string name)
    {
        const int first = 2_000_000, range = 1 << 24;
        var hash = BitConverter.ToUInt32(SHA256.HashData(Encoding.UTF8.GetBytes($"{account}\n{name}")));
        while (true)
        {
            var id = CharacterId.Of(first + (int)(hash++ % range));
            if (players.Values.All(player => player.Id != id))
                return id;
        }
    }

    public bool OnFrame(Link link, Frame frame)
    {
        var session = link.Player?.Session;
        switch (frame.Type)
        {
            case FrameType.Echo:
                link.Send(Frame.Echo());
                break;
            case FrameType.Call or FrameType.Notify:
                if (services.Answer(link, frame) is { } answer)
                    link.Send(answer);
                break;
            case var _ when session?.Link != link:
                // Nothing is numbered before both sides agree on a session.
                break;
            case FrameType.FrameUp when session!.IsNext(frame.Sequence):
                return Answer(link, session, frame.Body);
            case FrameType.AckFrameDown:
                session!.Confirm(frame.Sequence);
                break;
            case FrameType.RewindFrame:
                session!.Resend(frame.Sequence);
                break;
        }
        return false;
    }

    /// <summary>Each call of a numbered frame once, however often the line breaks meanwhile.</summary>
    /// <returns>whether some have to wait for the next step</returns>
    bool Answer(Link link, Session session, ReadOnlySpan<byte> calls)
    {
        try
        {
            for (var rest = calls[session.Answered..]; session.Link == link && Frame.TryTake(ref rest, out var call); link.CountCall())
            {
                if (!link.HasTurn)
                    return true;
                session.Answered = calls.Length - rest.Length;
                session.Add(services.Answer(link, call));
            }
        }
        catch
        {
            // Its client would send what nobody can deal with for ever.
            session.EndNext();
            throw;
        }
        session.EndNext();
        return false;
    }

    public void OnClosed(Link link)
    {
        if (link.Player is not { } player)
            return;
        // What he was at is free for others.
        if (player.Session?.Link == link)
        {
            player.EndUse();
            player.Pair?.End();
        }
        player.Session?.Detach(link);
    }

    /// <summary>Once, however often the client has said that it is there.</summary>
    void Show(Player player)
    {
        // Meanwhile it may have left again.
        if (!player.IsInScene)
            return;
        player.Arrive();
        if (Photos != null)
            player.Notify(new WorldNtf.Types.SyncDungeonData { VData = Photos.Data });
        player.Notify(new WorldNtf.Types.NotifyLoadSceneEnd { Resp = new() { SceneId = player.Scene.Id, SceneGuid = player.Scene.Guid } });
    }

    public void Step()
    {
        var now = Now;
        foreach (var player in arriving)
            Show(player);
        arriving.Clear();
        if (now - movedAt >= MoveMs)
        {
            foreach (var scene in scenes.Values)
                scene.Step((now - movedAt) / 1000f);
            movedAt = now;
        }
        if (now - grownAt >= GrowMs)
        {
            grownAt = now;
            foreach (var player in players.Values)
                if (player.Session?.Link != null)
                    player.Gain(options.Experience);
        }
        foreach (var player in players.Values)
        {
            if (player.Session?.IsOver == true)
                player.Forget();
            player.ShowChanges();
            player.Session?.Flush();
        }
    }
}
