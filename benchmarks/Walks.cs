extern alias server;

using System.Diagnostics;
using Stages;
using Orvex;
using Orvex.Launch;
using Orvex.ZGame;
using server::VexorServer.Fights;
using server::VexorServer.World;
using VeltEngine;
using ZResource;

namespace Benchmarks;

/// <summary>The published client without a window, in a world of its own.</summary>
static class Walks
{
    const float Frame = 0.02f;
    const int Stag = 301;

    /// <summary>The same with twice as many others about, who all are shown.</summary>
    [Measure("walk/frame")]
    public static Result AmongMany()
    {
        const int few = 200, many = 400, rounds = 3;
        Start();
        (double Time, double Bytes) ours = (double.MaxValue, double.MaxValue), peer = ours;
        for (var round = 0; round < rounds; round++)
        {
            peer = Best(peer, WalkAmong(few, many));
            ours = Best(ours, WalkAmong(many, many));
        }
        return new(ours.Time, peer.Time, ours.Bytes);
    }

    /// <summary>A hundred who run about on their mounts, against two hundred on foot.</summary>
    [Measure("rides/frame")]
    public static Result AmongRiders()
    {
        const int riders = 100, rounds = 3;
        Start();
        (double Time, double Bytes) ours = (double.MaxValue, double.MaxValue), peer = ours;
        for (var round = 0; round < rounds; round++)
        {
            peer = Best(peer, WalkAmong(2 * riders, 2 * riders));
            ours = Best(ours, WalkAmong(riders, riders + 1, isRiding: true));
        }
        return new(ours.Time, peer.Time, ours.Bytes);
    }

    /// <summary>Thirty who fight ten golems around the camera, against the same forty standing about.</summary>
    [Measure("fight/frame")]
    public static Result AmongFighters()
    {
        const int rounds = 3;
        Start();
        (double Time, double Bytes) ours = (double.MaxValue, double.MaxValue), peer = ours;
        for (var round = 0; round < rounds; round++)
        {
            peer = Best(peer, StandAmongFighters(false));
            ours = Best(ours, StandAmongFighters(true));
        }
        return new(ours.Time, peer.Time, ours.Bytes);
    }

    /// <summary>From the accepted sign-in to the first frame in the world. The peer reads and unpacks the same things in one go.</summary>
    [Measure("walk/enter")]
    public static Result Enter()
    {
        // The compiler needs the first thirty to find out what is hot.
        const int rounds = 40;
        Start();
        double ours = double.MaxValue, peer = double.MaxValue;
        for (var round = 0; round < rounds; round++)
        {
            var known = Loaded().ToHashSet();
            using var world = new LocalWorld();
            var player = world.SignIn("ada");
            var start = Stopwatch.GetTimestamp();
            world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
            ours = Math.Min(ours, Stopwatch.GetElapsedTime(start).TotalMicroseconds);

            var read = Loaded().Where(entry => !known.Contains(entry)).ToArray();
            start = Stopwatch.GetTimestamp();
            foreach (var (bundle, entry) in read)
                bundle.Unpack(entry);
            peer = Math.Min(peer, Stopwatch.GetElapsedTime(start).TotalMicroseconds);
            Leave(world);
        }
        return new(ours, peer, 0);
    }

    /// <summary>Its log goes nowhere until the measure ends.</summary>
    public static void Start(HostOptions? options = null)
    {
        // Content lies beside the client.
        Console.SetOut(TextWriter.Null);
        AppContext.SetData("APP_CONTEXT_BASE_DIRECTORY", Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "../../../../built/client/")));
        EngineHost.Start(options ?? new() { Headless = true });
        LaunchScene.Open();
        while (GameUpdater.Instance is not { Status: EGameStatus.EFinish } || SceneSwitchController.Instance.IsRunning)
            EngineHost.Step(Frame);
    }

    /// <inheritdoc cref="Measure"/>
    static (double, double) WalkAmong(int others, int limit, bool isRiding = false)
    {
        var settling = 10f;
        using var world = new LocalWorld(new() { Visitors = others }) { Frame = Frame };
        var player = world.SignIn("ada");
        ZModelLodManager.Instance.CharLimit = limit;
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        player.SightLimit = others;
        world.StepUntil(() => ZEntityMgr.Instance.EntityDict.Values.Count(entity => entity is { EntType: Zproto.EEntityType.EntChar, Model.Loaded: true }) >= others);
        if (isRiding)
        {
            foreach (var visitor in player.Scene.Actors.OfType<Visitor>())
                visitor.Set(server::Zproto.EAttrType.AttrRideId, Stag);
            world.StepUntil(() => ZEntityMgr.Instance.EntityDict.Values.Count(entity => entity.EntType == Zproto.EEntityType.EntChar && entity.GetRideModel() is { Loaded: true }) >= others);
        }
        // What they wear on their heads and arms comes later.
        world.StepUntil(() => (settling -= Frame) < 0);
        return Measure(world);
    }

    /// <inheritdoc cref="Measure"/>
    static (double, double) StandAmongFighters(bool fight)
    {
        const int players = 30, monsters = 10, golem = 5, firstId = 9000;
        const float distance = 9, spreading = 8, closing = 4;
        using var world = new LocalWorld(new() { Visitors = players }) { Frame = Frame };
        var player = world.SignIn("ada");
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        (ZModelLodManager.Instance.CharLimit, player.SightLimit) = (players + 1, players);
        Pass(spreading);
        for (var i = 0; i < monsters; i++)
        {
            var (east, north) = MathF.SinCos(i * MathF.Tau / monsters);
            var place = player.Place with { X = player.Place.X + east * distance, Z = player.Place.Z + north * distance };
            var monster = new Monster(firstId + i, golem, place, player.Scene, new(i));
            // No row of the scene's says where it stands.
            monster.Set(server::Zproto.EAttrType.AttrTableUid, 0);
            player.Scene.Add(monster);
        }
        // Nobody gets anywhere without ground.
        if (!fight)
            foreach (var actor in player.Scene.Actors)
                actor.Ground = null;
        world.StepUntil(() => ZEntityMgr.Instance.EntityDict.Values.Count(entity => entity is { EntType: Zproto.EEntityType.EntChar or Zproto.EEntityType.EntMonster, Model.Loaded: true }) >= players + monsters);
        Pass(closing);
        return Measure(world);

        void Pass(float seconds) => world.StepUntil(() => (seconds -= Frame) < 0);
    }

    static (double, double) Best((double Time, double Bytes) one, (double Time, double Bytes) other) => (Math.Min(one.Time, other.Time), Math.Min(one.Bytes, other.Bytes));

    /// <summary>
    /// Microseconds and bytes of a frame of the client. For the bytes a few quiet frames in a row count: somebody always comes nearer
    /// and is dressed anew, or passes by and is offered on the screen.
    /// </summary>
    static (double, double) Measure(LocalWorld world)
    {
        const int batch = 50, batches = 12, quiet = 10;
        double best = double.MaxValue, least = double.MaxValue;
        for (var i = 0; i < batches; i++)
        {
            var (time, bytes) = (0L, 0L);
            for (var frame = 1; frame <= batch; frame++)
            {
                world.Server.Step();
                var (start, before) = (Stopwatch.GetTimestamp(), GC.GetAllocatedBytesForCurrentThread());
                EngineHost.Step(Frame);
                (time, bytes) = (time + Stopwatch.GetTimestamp() - start, bytes + GC.GetAllocatedBytesForCurrentThread() - before);
                if (frame % quiet == 0)
                    (least, bytes) = (Math.Min(least, (double)bytes / quiet), 0);
            }
            best = Math.Min(best, (double)time / batch * 1e6 / Stopwatch.Frequency);
        }
        return (best, least);
    }

    /// <summary>What nobody uses any more is let go, so that the next round reads it again.</summary>
    static void Leave(LocalWorld world)
    {
        const int rest = 60;
        world.SignOut();
        for (var time = 0f; time < rest; time += 0.1f)
            EngineHost.Step(0.1f);
        world.Await(Trim());

        static async VeltTask<bool> Trim()
        {
            await ZResLoader.Instance.Trim();
            return true;
        }
    }

    static IEnumerable<(AssetBundle, BundleEntry)> Loaded() =>
        from bundle in AssetBundle.All
        from entry in bundle.Entries
        where bundle.IsLoaded(new(bundle.Hash, entry.Name, entry.Kind))
        select (bundle, entry);
}
