using VexorServer.Fights;
using VexorServer.Homes;
using VexorServer.Interactions;
using VexorServer.Paths;
using Zproto;

namespace VexorServer.World;

/// <summary>Everybody who is in one scene, and who of them sees whom.</summary>
public sealed class Scene
{
    const float SightRange = 200;

    readonly List<Actor> actors = [], left = [];
    readonly Dictionary<int, Place> points;
    readonly Gate[] gates;
    readonly TimeProvider clock;
    readonly PriorityQueue<Action, long> later = new();

    /// <summary>When the last ones began, in seconds.</summary>
    long fireworksAt;
    int weather;

    /// <param name="visitors">How many run about where players come in.</param>
    public Scene(int id, int bornPoint, int visitors, Random random, TimeProvider clock)
    {
        (Id, this.clock) = (id, clock);
        (points, gates) = (SceneTables.Points(id), [.. SceneTables.Gates(id)]);
        Ground = Ground.Of(id, gates.Concat(SceneTables.WindMouths(id)));
        (Hosts, Zones) = (InteractionTables.Hosts(id), InteractionTables.Zones(id));
        Born = points.GetValueOrDefault(bornPoint, new(0, 1, 0, 0));
        Stones = [.. SceneTables.Transfers().Values.Where(one => one.Scene == id && one.Pivot != 0).Select(one => new WayStone(one.Pivot, points[one.Point]))];
        actors.AddRange(SceneTables.Monsters(id).Select(m => new Monster(m.Id, m.TableId, m.Home, this, random)));
        actors.AddRange(Enumerable.Range(0, Ground == null ? 0 : visitors).Select(i => new Visitor(i, Born, this, random)));
        actors.ForEach(actor => actor.Ground = Ground);
    }

    public int Id { get; }

    internal Random Chance { get; init; } = Random.Shared;

    /// <summary>Milliseconds, as clients are told.</summary>
    public long Now => clock.GetUtcNow().ToUnixTimeMilliseconds();

    public string Guid => $"local-{Id}";

    /// <summary>Where players come in who name no other place.</summary>
    public Place Born { get; }

    /// <summary>A place near by, so that those who come together do not stand in each other.</summary>
    public Place Around(in Place middle)
    {
        const float nearest = 0.8f, farthest = 1.8f;
        var (angle, distance) = (Chance.NextSingle() * MathF.Tau, nearest + Chance.NextSingle() * (farthest - nearest));
        var near = middle with { X = middle.X + MathF.Sin(angle) * distance, Z = middle.Z + MathF.Cos(angle) * distance };
        if (House?.IsFree(middle, near) == false)
            return middle;
        // Rooms have no ground. They are level, and where one comes in no wall is so near.
        return House is { IsOuter: false } ? near : Ground?.Straight(middle, near) ?? middle;
    }

    /// <summary>The place itself, or one near by that leads nowhere else if somebody stands there already.</summary>
    public Place Beside(Player who, in Place place)
    {
        const float room = 0.5f;
        const int mostLooks = 10;
        var free = place;
        for (var looks = 0; looks < mostLooks && Players.Any(one => one != who && one.Session != null && one.Place.DistanceTo(free) < room); looks++)
            if (Around(place) is var near && !Array.Exists(gates, gate => gate.Holds(near)))
                free = near;
        return free;
    }

    /// <summary>Where one can walk; null where there is no land.</summary>
    public Ground? Ground { get; }

    public AttrCollection Attrs => Weather(Fireworks(new AttrCollection().With(EAttrType.AttrSceneBasicId, Id).With(EAttrType.AttrSceneChannel, 1)));

    /// <summary>Whom clients place here themselves, by uuid.</summary>
    public IReadOnlyDictionary<long, PlacedHost> Hosts { get; }

    public IReadOnlyDictionary<int, PlacedZone> Zones { get; }

    public IReadOnlyList<WayStone> Stones { get; }

    /// <summary>Null where nobody lives.</summary>
    internal House? House { get; set; }

    public Place? PointAt(int id) => points.TryGetValue(id, out var place) ? place : null;

    public IReadOnlyList<Actor> Actors => actors;

    public IEnumerable<Player> Players => actors.OfType<Player>();

    public Actor? Find(long uuid) => actors.Find(actor => actor.Uuid == uuid);

    public void After(float seconds, Action what) => later.Enqueue(what, Now + (long)(seconds * 1000));

    /// <summary>Besides those of the evening, once a second.</summary>
    public void LightFireworks()
    {
        if (Now / 1000 is var second && second != fireworksAt)
            Announce(second);
    }

    public void Add(Actor actor)
    {
        actor.Ground = Ground;
        actors.Add(actor);
    }

    public void Remove(Actor actor)
    {
        if (actors.Remove(actor))
            left.Add(actor);
    }

    public void Step(float seconds)
    {
        while (later.TryPeek(out var what, out var at) && at <= Now)
        {
            later.Dequeue();
            what();
        }
        if (FireworkTables.IsSeenIn(Id) && FireworkTables.LastEvening(Now) is var evening && evening > fireworksAt)
            Announce(evening);
        if (Weathers.At(Id, Now) is var present && present != weather)
        {
            weather = present;
            Tell(Weather(new()));
        }
        var isWatched = Players.Any();
        foreach (var actor in actors.ToArray())
            actor.Step(seconds, isWatched);
        foreach (var player in Players.ToArray())
            if (player.IsInScene)
            {
                if (player.OwnChange != null)
                    player.Tell(player.OwnChange);
                Show(player);
                if (player.IsDead)
                    continue;
                player.LookForStones();
                player.Pass(Array.Find(gates, gate => gate.Holds(player.Place)));
            }
        left.Clear();
    }

    void Announce(long start)
    {
        fireworksAt = start;
        Tell(Fireworks(new()));
    }

    void Tell(AttrCollection attrs)
    {
        foreach (var player in Players)
            if (player.IsInScene)
                player.Notify(new WorldNtf.Types.SyncSceneAttrs { Attrs = attrs });
    }

    AttrCollection Weather(AttrCollection attrs) => attrs.With(EAttrType.AttrSceneDayNightSwitch, weather == 0 ? 0 : 1).With(Attributes.Of(EAttrType.AttrSceneWeather, [(long)weather]));

    AttrCollection Fireworks(AttrCollection attrs) => attrs.With(EAttrType.AttrFireworkStartTimeSeconds, fireworksAt).With(EAttrType.AttrFireworkType, fireworksAt == 0 ? 0 : 1);

    /// <summary>Tells a player who has come into sight, what those in sight do, and who is gone.</summary>
    public void Show(Player player)
    {
        var (near, changes) = (new WorldNtf.Types.SyncNearEntities(), new WorldNtf.Types.SyncNearDeltaInfo());
        var gone = new HashSet<long>(player.Seen);
        var inSight = actors.Where(actor => actor != player && actor.IsPresent && actor.Place.DistanceTo(player.Place) <= SightRange).ToLookup(actor => actor.Type == EEntityType.EntChar);
        foreach (var actor in inSight[false].Concat(Nearest(player, [.. inSight[true]])))
        {
            gone.Remove(actor.Uuid);
            if (player.Seen.Add(actor.Uuid))
                near.Appear.Add(actor.Snapshot());
            else if (actor.Change != null)
                changes.DeltaInfos.Add(actor.Change);
        }
        near.Disappear.AddRange(gone.Select(uuid => new DisappearEntity { Uuid = uuid, Type = (Find(uuid) ?? left.Find(actor => actor.Uuid == uuid))?.Farewell ?? EDisappearType.EdisappearNormal }));
        player.Seen.ExceptWith(gone);
        if (near.Appear.Count + near.Disappear.Count > 0)
            player.Notify(near);
        if (changes.DeltaInfos.Count > 0)
            player.Notify(changes);
    }

    /// <summary>As many as the client wants. Whoever it knows stays until another is clearly nearer.</summary>
    static IEnumerable<Actor> Nearest(Player player, Actor[] others)
    {
        const float lead = 0.25f;
        return others.Length <= player.SightLimit ? others
            : others.OrderBy(actor => actor.Place.DistanceTo(player.Place) * (player.Seen.Contains(actor.Uuid) ? lead : 1)).Take(player.SightLimit);
    }
}
