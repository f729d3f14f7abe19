extern alias server;

using System.Diagnostics;
using System.Reflection;
using System.Runtime.InteropServices;
using Orvex;
using Orvex.Utility.Quality;
using Orvex.ZGame;
using server::VexorServer.Fights;
using server::VexorServer.World;
using Stages;
using VeltEngine;

namespace Benchmarks;

/// <summary>Busy places of the sample world as players see them on the lowest grade, without a graphics card.</summary>
static partial class Sights
{
    const int Width = 1280, Height = 720, People = 20, Golem = 5, Frames = 8;

    /// <summary>Who plays stays longer than the runtime needs for its best code.</summary>
    const int Rounds = 40;

    const float Frame = 0.02f, Settling = 3;

    /// <summary>At ten in the morning of the world.</summary>
    static readonly DateTimeOffset morning = new(2026, 1, 1, 0, 20, 0, default);

    /// <summary>A frame beside the longest that the grade promises.</summary>
    [Measure("sight/village")]
    public static Result Village() => Time(AmongPeople, 30);

    [Measure("sight/golem")]
    public static Result Boss() => Time(BesideGolem, 35);

    /// <summary>What the main thread does for a frame. The peer's shaders read places, bones and dyes from storage blocks.</summary>
    [Measure("sight/village-thread")]
    public static Result VillageThread() => CompareThreads(AmongPeople);

    /// <inheritdoc cref="VillageThread"/>
    [Measure("sight/golem-thread")]
    public static Result BossThread() => CompareThreads(BesideGolem);

    static void AmongPeople(LocalWorld world)
    {
        var scene = world.Server.Players.Single().Scene;
        var random = new Random(7);
        for (var i = 0; i < People; i++)
        {
            var place = scene.Born with { X = scene.Born.X + 3 + i % 5 * 3 + random.NextSingle() * 2, Z = scene.Born.Z - 5 + i / 5 * 3 + random.NextSingle() * 2, Dir = random.NextSingle() * 360 };
            var visitor = new Visitor(i, scene.Ground?.Straight(scene.Born, place) ?? place, scene, random);
            scene.Add(visitor);
            // Runs without getting anywhere.
            visitor.Ground = null;
        }
    }

    static void BesideGolem(LocalWorld world)
    {
        const float distance = 7;
        var player = world.Server.Players.Single();
        var id = SceneTables.Monsters(player.Scene.Id).Single(monster => monster.TableId == Golem).Id;
        var golem = player.Scene.Actors.OfType<Monster>().Single(monster => monster.Id == id);
        golem.Ground = null;
        player.Teleport(golem.Place with { X = golem.Place.X - distance, Dir = 90 });
    }

    static Result Time(Action<LocalWorld> go, int framesPerSecond)
    {
        using var world = Enter(go);
        var (best, start, time) = (double.MaxValue, 0L, 0.0);
        // Who plays has the server in a process of its own.
        world.BeforeFrame = () => start = Stopwatch.GetTimestamp();
        world.OnFrame = () => time += Stopwatch.GetElapsedTime(start).TotalMicroseconds;
        for (var round = 0; round < Rounds; round++)
        {
            time = 0;
            Step(world);
            best = Math.Min(best, time / Frames);
        }
        return new(best, 1e6 / framesPerSecond, 0);
    }

    static Result CompareThreads(Action<LocalWorld> go)
    {
        // The driver's work counts as well, so it stays on the thread.
        Environment.SetEnvironmentVariable("mesa_glthread", "false");
        using var world = Enter(go);
        var ours = ThreadTime(world);
        ReadStorage();
        return new(ours, ThreadTime(world), 0);
    }

    /// <summary>Others may be at work on the machine, so the best round counts.</summary>
    static double ThreadTime(LocalWorld world)
    {
        Step(world);
        var best = double.MaxValue;
        for (var round = 0; round < Rounds; round++)
        {
            var start = Now();
            Step(world);
            best = Math.Min(best, (Now() - start) / Frames);
        }
        return best;

        static double Now()
        {
            const int thisThread = 3;
            _ = GetTime(thisThread, out var time);
            return time.Seconds * 1e6 + time.Nanoseconds * 1e-3;
        }
    }

    static void Step(LocalWorld world)
    {
        var left = Frames;
        world.StepUntil(() => left-- == 0);
    }

    static LocalWorld Enter(Action<LocalWorld> go)
    {
        Screen.SetResolution(Width, Height, false);
        // The compiler of shaders must allow it before the device starts.
        _ = SetVariable("allow_glsl_extension_directive_midshader", "true", 1);
        Walks.Start(new HostOptions { Hidden = true });
        QualityGradeSetting.QualityGrade = EQualityGrade.ELow;
        var world = new LocalWorld(new() { Clock = new SteppedClock(morning) }) { Frame = Frame };
        var player = world.SignIn("ada");
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        player.SightLimit = ZModelLodManager.Instance.CharLimit = People + 1;
        go(world);
        // A screen hides the world meanwhile.
        var left = Settling;
        QualityGradeSetting.IsFullScreenUI = true;
        world.StepUntil(() => (left -= Frame) < 0);
        QualityGradeSetting.IsFullScreenUI = false;
        Step(world);
        return world;
    }

    /// <summary>All shaders are compiled anew with what the engine did before.</summary>
    static void ReadStorage()
    {
        const string core = "velt/core.glsl";
        ShaderLibrary.AddInclude(core, ShaderLibrary.Include(core, "")
            .Replace("layout(rgba32f) readonly restrict uniform imageBuffer velt_Memory;", "layout(std430) readonly buffer velt_Memory { vec4 velt_Rows[]; };")
            .Replace("imageLoad(velt_Memory, int(at))", "velt_Rows[at]")
            .Replace("layout(location = 8) in vec4 velt_World[3];", """
                #extension GL_ARB_shader_draw_parameters : require
                struct velt_Object { vec4 world[3], last[3]; uvec4 slot; };
                layout(std430) readonly buffer velt_Objects { velt_Object velt_ObjectList[]; };
                #define velt_World velt_ObjectList[gl_BaseInstanceARB + gl_InstanceID].world
                #define velt_LastWorld velt_ObjectList[gl_BaseInstanceARB + gl_InstanceID].last
                """)
            .Replace("layout(location = 11) in vec4 velt_LastWorld[3];", ""));
        foreach (var pass in ((Dictionary<string, Shader>)FieldOf(typeof(ShaderLibrary), "shaders").GetValue(null)!).Values.SelectMany(shader => shader.Passes))
            ((Dictionary<ulong, ShaderProgram>)FieldOf(typeof(ShaderPass), "programs").GetValue(pass)!).Clear();
        Bind("velt_Memory", VertexMemory.Handle);
        Bind("velt_Objects", (uint)FieldOf(typeof(ObjectRecords), "buffer").GetValue(null)!);

        static void Bind(string block, uint buffer)
        {
            var wrapped = new ComputeBuffer(1, 1);
            FieldOf(typeof(ComputeBuffer), "handle").SetValue(wrapped, buffer);
            Shader.SetGlobalBuffer(Shader.PropertyId(block), wrapped);
        }

        static FieldInfo FieldOf(Type type, string name) => type.GetField(name, BindingFlags.NonPublic | BindingFlags.Static | BindingFlags.Instance)!;
    }

    struct Moment { public long Seconds, Nanoseconds; }

    [DllImport("libc", EntryPoint = "clock_gettime")] static extern int GetTime(int clock, out Moment time);
    [DllImport("libc", EntryPoint = "setenv")] static extern int SetVariable(string name, string value, int replaces);
}
