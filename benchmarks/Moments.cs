/*
 * Plays scenes of the real game in a hidden window, with a server in the same process, and reports
 * in microseconds how long the player is held up. Enter starts the game with an empty shader
 * cache, signs a player in and runs the scene it is given. Most scenes go through Time, which
 * reports the longest single frame after the scene has called begin; what comes before that call
 * is preparation and does not count. PeopleAppear uses Enter directly and reports a waiting time
 * instead. The static clock belongs to the world that Enter made last.
 */
extern alias server;

using System.Diagnostics;
using System.Runtime.InteropServices;
using Orvex;
using Orvex.Utility.Quality;
using Orvex.ZGame;
using Orvex.ZGame.EPFlowGraph;
using Orvex.ZInput;
using server::VexorServer.Fights;
using server::VexorServer.World;
using Stages;
using VeltEngine;
using Weftwright.Logic;
using Zproto;
using Monster = server::VexorServer.Fights.Monster;

namespace Benchmarks;

/// <summary>The longest halt in great moments of a first start, without a graphics card: the driver has nothing compiled yet. The peer is the longest that nobody minds.</summary>
static class Moments
{
    const int Width = 1280, Height = 720, FoxSlot = 5, Wolf = 40, Golem = 42, Slam = 1203;
    /// <summary>
    /// Frame and Settling are seconds, but Longest is in microseconds: 0.15 seconds.
    /// </summary>
    const float Frame = 0.02f, Settling = 5, Longest = 150_000;

    /// <summary>Somebody looks at the sign-in screen first.</summary>
    static readonly TimeSpan look = TimeSpan.FromSeconds(15);

    /// <summary>At ten in the morning of the world, at half past two, and at six.</summary>
    static readonly DateTimeOffset morning = new(2026, 1, 1, 0, 20, 0, default), afternoon = new(2026, 1, 1, 0, 29, 0, default), evening = new(2026, 1, 1, 0, 36, 0, default);

    /// <summary>
    /// Set by Enter before a scene is played, so that the rain can move the world's time.
    /// </summary>
    static SteppedClock clock = null!;

    [Measure("moment/fox")]
    public static Result FoxComes() => Time((_, _, walker, begin) =>
    {
        begin();
        // Pressed and let go with no frame between, as a short tap.
        PlayerInputController.Instance.Attack(FoxSlot, true);
        PlayerInputController.Instance.Attack(FoxSlot, false);
        walker.Pass(3);
    });

    [Measure("moment/last-lamp")]
    public static Result LastLampLeaves() => Time((_, player, walker, begin) =>
    {
        const float village = 270, away = 90;
        // What is seen without any lamp would be compiled before it counts.
        walker.Look(village, 12);
        // Moves 60 along x from the birthplace and looks back towards the village, so that its
        // lamps are in view before the turn.
        player.Teleport(player.Scene.Born with { X = player.Scene.Born.X + 60, Dir = village });
        walker.Pass(2);
        walker.Look(village, 12);
        begin();
        // Only this turn counts: the lamps go out of view, and whatever must be compiled for a
        // picture without them shows up as a long frame.
        walker.Look(away, 12);
    });

    /// <summary>It begins in the bay, and ends.</summary>
    [Measure("moment/rain")]
    public static Result Rains() => Time((world, player, walker, begin) =>
    {
        const int bay = 103, gate = 2;
        const float fade = 2;
        SceneSwitchController.Instance.ClientReqSwitchSceneByTransfer(bay, gate, 0, 0);
        // The id alone is not enough, as the switch may still be running when it changes.
        world.StepUntil(() => SceneMgr.Instance.SceneId == bay && !SceneSwitchController.Instance.IsRunning);
        walker.Pass(fade);
        begin();
        // Nine minutes of the clock take the world from ten to half past two, so a minute is half
        // an hour there. The skip is sudden, and the following pass gives the weather time to fade
        // in.
        clock.SkipTo(afternoon);
        walker.Pass(fade);
        clock.SkipTo(evening);
        walker.Pass(2 * fade);
    });

    [Measure("moment/wolf-dissolves")]
    public static Result WolfDissolves() => Time((world, player, walker, begin) =>
    {
        var wolf = GoTo(world, player, walker, Wolf, 2);
        // Begins before the fight, so the frames of the blows count as well as those of the
        // dissolving.
        begin();
        Defeat(player, walker, wolf);
        walker.Pass(6);
    });

    [Measure("moment/slam")]
    public static Result GolemSlams() => Time((world, player, walker, begin) =>
    {
        var golem = GoTo(world, player, walker, Golem, 4);
        begin();
        // The condition also acts: each time it is asked it renews the protection, so the player
        // outlives the wait. It looks at the client's golem, not the server's, because the slam
        // must be on the screen.
        world.StepUntil(() =>
        {
            Protect(player);
            return ZEntityMgr.Instance.GetEntity(golem.Uuid) is { StateMachine.CurrentState: EActorState.ActorStateSkill } boss && boss.GetSkillId() == Slam;
        });
        walker.Pass(4);
    });

    [Measure("moment/results")]
    public static Result ResultsShow() => Time((world, player, walker, begin) =>
    {
        var golem = GoTo(world, player, walker, Golem, 3);
        begin();
        Defeat(player, walker, golem);
        // The results open some time after the golem's death, so the wait for them is part of what
        // counts.
        world.StepUntil(() => IsOpen("results"));
        walker.Pass(5);
    });

    /// <summary>The first story's, where the speakers stand face to face.</summary>
    [Measure("moment/closing-talk")]
    public static Result ElderThanks() => Time((_, _, walker, begin) =>
    {
        const int thanks = 102;
        begin();
        EPFlowFromLuaBridge.StartFlow(thanks);
        // Every second a tap on F carries the talk on. The loop ends only when the flow is neither
        // loading nor running.
        while (EPFlowManager.Instance.IsLoadingOrRunning(thanks))
        {
            walker.Pass(1);
            walker.Tap(KeyCode.F);
        }
        walker.Pass(1);
    });

    /// <summary>What he waits for people who runs on at once: until the first of twenty is there, and before the elder until he can be spoken to.</summary>
    [Measure("moment/people")]
    public static Result PeopleAppear() => Enter(2_000_000, 20, (world, _, walker) =>
    {
        const int talk = 1;
        // Waiting is measured in real time, so frames are paced and last as long as they would for
        // a player.
        var elder = EntityUuid.OfEntity(EEntityType.EntNpc, 5, isClient: true);
        (FramePacer.Enabled, world.Frame) = (true, 1f / Application.TargetFrameRate);
        Walker.Hold(KeyCode.W, true);
        // The player's own character is also of this type and is left out, or the wait would end
        // at once.
        var waited = WaitFor(() => ZEntityMgr.Instance.EntityDict.Values.Any(entity => entity is { EntType: EEntityType.EntChar, Model.Loaded: true } && entity != Walker.Character));
        walker.GoTo(396, 445.5f);
        // Adds the two waits only. The way to the elder lies between them and is not counted.
        return waited + WaitFor(() => ZInteractionMgr.Instance.CheckInteractionUI(elder, talk));

        double WaitFor(Func<bool> condition)
        {
            var start = Stopwatch.GetTimestamp();
            world.StepUntil(condition);
            return Stopwatch.GetElapsedTime(start).TotalMicroseconds;
        }
    });

    /// <summary>
    /// The hooks are set only when the scene calls begin, and both share one start time.
    /// BeforeFrame sets it and OnFrame keeps the larger value: frames of 12,000, 90,000 and 15,000
    /// give 90,000. A scene that never calls begin would give 0.
    /// </summary>
    static Result Time(Action<LocalWorld, Player, Walker, Action> play) => Enter(Longest, 0, (world, player, walker) =>
    {
        walker.Pass(Settling);
        var (longest, begin) = (0.0, 0L);
        play(world, player, walker, () =>
        {
            // The server is a process of its own for players.
            world.BeforeFrame = () => begin = Stopwatch.GetTimestamp();
            world.OnFrame = () => longest = Math.Max(longest, Stopwatch.GetElapsedTime(begin).TotalMicroseconds);
        });
        return longest;
    });

    static Result Enter(float longest, int others, Func<LocalWorld, Player, Walker, double> play)
    {
        var cache = Directory.CreateTempSubdirectory("moments");
        // Must come before the start of the game, as the driver reads it when it sets itself up.
        // The new, empty folder keeps shaders of earlier runs from being found.
        _ = SetVariable("MESA_SHADER_CACHE_DIR", cache.FullName, 1);
        Screen.SetResolution(Width, Height, false);
        Walks.Start(new HostOptions { Hidden = true });
        QualityGradeSetting.QualityGrade = EQualityGrade.ELow;
        // Lasts 15 seconds of real time, however many steps fit in, so that work in the background
        // gets as long as it would with a player.
        for (var start = Stopwatch.GetTimestamp(); Stopwatch.GetElapsedTime(start) < look;)
            EngineHost.Step(Frame);

        // The same clock goes to the world and to the static field; a separate one would leave the
        // world's time unmoved by SkipTo.
        using var world = new LocalWorld(new() { Clock = clock = new(morning), Visitors = others }) { Frame = Frame };
        var entering = Stopwatch.GetTimestamp();
        var player = world.SignIn("ada");
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        // Goes to the error stream, apart from the result.
        Console.Error.WriteLine($"entered in {Stopwatch.GetElapsedTime(entering).TotalSeconds:0.0} s");
        var halt = play(world, player, new(world));
        cache.Delete(true);
        // Nothing is run for the peer: the limit itself takes its place.
        return new(halt, longest, 0);
    }

    /// <summary>
    /// Takes the player to a monster and waits until the client shows it. Exactly one monster in
    /// the scene may have the id, or Single throws. A distance of 2 puts the player 2 further along
    /// x, turned to 270 to face it.
    /// </summary>
    static Monster GoTo(LocalWorld world, Player player, Walker walker, int id, float distance)
    {
        var monster = player.Scene.Actors.OfType<Monster>().Single(one => one.Id == id);
        Protect(player);
        player.Teleport(monster.Place with { X = monster.Place.X + distance, Dir = 270 });
        world.StepUntil(() => !SceneSwitchController.Instance.IsRunning && ZEntityMgr.Instance.GetEntity(monster.Uuid)?.Model is { Loaded: true });
        walker.Pass(2);
        return monster;
    }

    static void Defeat(Player player, Walker walker, Monster monster)
    {
        const float reach = 3;
        // Takes four fifths of the health at once, 800 of 1000, so that only a short fight is left
        // for real strikes.
        monster.Suffer(player, new(0, monster.Health * 4 / 5, 0, default, [], null), default, 0, 0, 0, 0, null);
        // Ends when the server counts the monster as dead, or when the client no longer has it.
        while (!monster.IsDead && ZEntityMgr.Instance.GetEntity(monster.Uuid) is { } seen)
        {
            Protect(player);
            // Out of reach, the player runs in short stretches of 0.1. The target is passed as a
            // method, so a moving monster is followed.
            if ((seen.GetLocalAttrVirtualPos() - Walker.Place).Length > reach)
                walker.RunFor(0.1f, seen.GetLocalAttrVirtualPos, isAway: false);
            else
                walker.Strike();
        }
    }

    /// <summary>
    /// Can be called in every frame: the buff is given only when no protection is there, so it is
    /// renewed after it ends and not piled up.
    /// </summary>
    static void Protect(Player player)
    {
        if (!player.IsProtected)
            player.AddBuff(Fighter.Protected, 1, null);
    }

    static bool IsOpen(string view)
    {
        var scripts = LuaClient.GetMainState();
        // The view's name is written into the script itself, so it must be a plain Lua name. Each
        // call defines the function anew before asking it.
        scripts.Run($"function isOpen() return Z.UIMgr.open.{view} ~= nil end", "@moments");
        using var ask = scripts.GetFunction("isOpen")!;
        return ask.Invoke<bool>();
    }

    /// <summary>
    /// Calls the C library because .NET on Unix keeps its own copy of the environment:
    /// Environment.SetEnvironmentVariable would not reach a native driver.
    /// </summary>
    [DllImport("libc", EntryPoint = "setenv")] static extern int SetVariable(string name, string value, int replaces);
}
