/*
 * Measures three parts of scene streaming on 50,000 objects, each against a plainer peer: loading
 * a file, choosing levels of detail, and a pass over entity components. Loading and choosing draw
 * the same scene from Things and hand it to StreamingQuarnConf, whose state is static and outlives
 * a measurement. The pass over components needs none of this and builds its own store.
 */
using Jitter2.Collision;
using Jitter2.LinearMath;
using MemoryPack;
using Orvex.Core;
using Orvex.Streaming.Quarn;
using VeltEngine;
using VeltEngine.Entities;
using StreamedFiles;

namespace Benchmarks;

static class WorldStreaming
{
    const int Objects = 50_000, Levels = 3, Side = 8000;

    static StreamFile.Thing[] Things()
    {
        // The fixed seed gives the same scene in each run. The order of the draws, x then z then
        // scale, is part of that: changing it changes the scene.
        var chance = new Random(7);
        string[] meshes = ["near", "middle", "far"];
        return [.. Enumerable.Range(1, Objects).Select(i =>
            new StreamFile.Thing((uint)i, new(chance.NextSingle() * Side, 0, chance.NextSingle() * Side), 1 + chance.NextSingle(), [40, 120, 600], meshes, "paint"))];
    }

    /// <summary>The same records as objects, read by a serializer that is made for speed.</summary>
    [Measure("stream/load")]
    public static Result Load()
    {
        var things = Things();
        var file = new StreamFile { Things = [.. things] }.Write();
        GlobalParameters.ForceHideSceneObjectUuids = [];
        var peer = MemoryPackSerializer.Serialize(StreamRecords.Of(things));
        return Result.Compare(() =>
        {
            // Clearing is part of the measured time, since each round has to start without the
            // records of the last.
            StreamingQuarnConf.Clear();
            StreamingQuarnConf.Setup(file);
        }, () => MemoryPackSerializer.Deserialize<StreamRecords>(peer), Objects);
    }

    /// <summary>
    /// A box around the thing that reaches its scale to each side: scale 1.5 at x = 100 spans 98.5
    /// to 101.5. The tree keeps its own bookkeeping in NodePtr and SetIndex.
    /// </summary>
    sealed class Proxy(Vector3 at, float size) : IDynamicTreeProxy
    {
        public int NodePtr { get; set; }
        public int SetIndex { get; set; }
        public JVector Velocity => default;
        public JBoundingBox WorldBoundingBox { get; } = new(new(at.X - size, at.Y - size, at.Z - size), new(at.X + size, at.Y + size, at.Z + size));
    }

    /// <summary>The peer only finds what lies near, a tenth of all.</summary>
    [Measure("stream/levels")]
    public static Result ChooseLevels()
    {
        const int steps = 20;
        var things = Things();
        EngineHost.Start(new HostOptions { Headless = true });
        GlobalParameters.ForceHideSceneObjectUuids = [];
        StreamingQuarnConf.Setup(new StreamFile { Things = [.. things] }.Write());
        // The records go in before this setup, and the system is looked up in the default world
        // after it.
        StreamingQuarnSetup.Setup();
        var system = EntityWorld.Default!.GetExisting<CheckUpdateSystem>()!;

        var tree = new DynamicTree((_, _) => false);
        foreach (var thing in things)
            tree.AddProxy(new Proxy(thing.Position, thing.Scale), false);
        tree.Update(false, 0);
        var found = new List<IDynamicTreeProxy>(Objects);
        // Half the edge of a square with a tenth of the area: 8000 * 0.316 / 2 is about 1265. The
        // steps move its middle from 4000 to 4095, so it stays inside the field and the share
        // holds.
        var reach = Side * MathF.Sqrt(0.1f) / 2;
        return Result.Compare(() =>
        {
            for (var step = 0; step < steps; step++)
                system.Choose(new(Side / 2 + step * 5, 0, Side / 2));
        }, () =>
        {
            for (var step = 0; step < steps; step++)
            {
                // Query adds to the list, so without this the finds of all steps would pile up.
                found.Clear();
                var (x, z) = (Side / 2 + step * 5, Side / 2);
                tree.Query(found, new JBoundingBox(new(x - reach, -10, z - reach), new(x + reach, 10, z + reach)));
            }
        }, steps);
    }

    struct Place : IComponent { public Vector3 Value; }
    struct Speed : IComponent { public Vector3 Value; }
    struct Mass : IComponent { public float Value; }

    [Measure("stream/store")]
    public static Result Pass()
    {
        // Compare is given the number of passes, so its unit is one pass over all 50,000 entities,
        // not one entity.
        const int passes = 20;
        using var store = new EntityStore();
        var kind = store.CreateArchetype(typeof(Place), typeof(Speed), typeof(Mass));
        for (var i = 0; i < Objects; i++)
        {
            var entity = store.Create(kind);
            store.Set(entity, new Speed { Value = new(i, 1, 2) });
            store.Set(entity, new Mass { Value = i });
        }
        var query = store.Query().All<Place, Speed, Mass>().Build();
        var (places, speeds, masses) = (new Vector3[Objects], new Vector3[Objects], new float[Objects]);
        return Result.Compare(() =>
        {
            for (var pass = 0; pass < passes; pass++)
                foreach (var chunk in query)
                {
                    var at = chunk.Column<Place>();
                    var by = chunk.Column<Speed>();
                    var weight = chunk.Column<Mass>();
                    // Row i of the three columns belongs to one entity. The entity made with i = 3
                    // has speed (3, 1, 2) and mass 3, and so moves by (9, 3, 6) in each pass.
                    for (var i = 0; i < at.Length; i++)
                        at[i].Value += by[i].Value * weight[i].Value;
                }
        }, () =>
        {
            for (var pass = 0; pass < passes; pass++)
                for (var i = 0; i < places.Length; i++)
                    places[i] += speeds[i] * masses[i];
        }, passes);
    }
}
