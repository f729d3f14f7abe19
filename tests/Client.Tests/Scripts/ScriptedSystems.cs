using System.Collections.Concurrent;
using System.Globalization;
using System.Runtime.CompilerServices;
using DAraz.Pool;
using Orvex;
using Orvex.ZEffect;
using Orvex.ZGame;
using Orvex.ZGame.DI;
using VeltEngine;
using VeltEngine.Container;
using VeltEngine.Lua;

namespace Client.Tests;

/// <summary>Scripts of the running game, with stand-ins for the systems that they ask for.</summary>
public sealed class ScriptedSystems : IDisposable
{
    /// <summary>Those of "script/Facade".</summary>
    static readonly Type[] systems =
    [
        typeof(IEffectSwitches), typeof(IHudSwitches), typeof(IModelPictures), typeof(IQuestTracking), typeof(ISceneZones),
    ];

    readonly LifetimeScope? scene;
    readonly LifetimeScope standIns;
    readonly LuaFunction events = LuaClient.GetMainState().GetFunction("LuaBridge.SendLuaEvent")!;

    public ScriptedSystems()
    {
        Player = Add<PlayerEnt>(1);
        ZEntityMgr.Instance.PlayerUuid = Player.Uuid;
        Player.StateMachine.SetCurrent(Zproto.EActorState.ActorStateDefault);
        scene = SceneScope(DIScopeManager.Instance);
        using (LifetimeScope.OverrideParent(scene ?? GameScope(DIScopeManager.Instance)!))
            standIns = LifetimeScope.Create(builder =>
            {
                foreach (var system in systems)
                    builder.RegisterInstance(Systems.Create(system, Answers, Calls)).As(system);
            });
        SceneScope(DIScopeManager.Instance) = standIns;
        // What earlier tests have changed is told with the next frame.
        EngineHost.Step(0.005f);
        Listen();
    }

    internal PlayerEnt Player { get; }

    /// <summary>What the systems answer, by the name of the member.</summary>
    public Dictionary<string, object?> Answers { get; } = [];

    /// <summary>What the systems were asked to do and the events that reached the scripts.</summary>
    public ConcurrentQueue<string> Calls { get; } = [];

    /// <summary>A character with a body that is not drawn.</summary>
    public static T Add<T>(long charId) where T : ZEntity, new()
    {
        var entity = ZObjectPool<T>.Shared.Rent();
        (entity.Uuid, entity.CharId) = (ZEntity.CharIdToUuid(charId), charId);
        entity.Init();
        entity.SetModel(new ZModelSimple());
        ZEntityMgr.Instance.EntityDict[entity.Uuid] = entity;
        ZEntityMgr.Instance.CharIdList.Add(charId);
        return entity;
    }

    /// <summary>Runs a piece of script. The answer is its result and then what it caused.</summary>
    public string Run(string code)
    {
        Calls.Clear();
        var result = Eval(code);
        return string.Join('|', result == null ? Calls : Calls.Prepend(result));
    }

    public static string? Eval(string code)
    {
        LuaClient.GetMainState().Run($"function test() local facade = Orvex.LuaAsyncBridge {code} end", "@test");
        using var test = LuaClient.GetMainState().GetFunction("test")!;
        return test.Invoke<object>() is { } result ? Convert.ToString(result, CultureInfo.InvariantCulture) : null;
    }

    /// <summary>What the next frames cause, at the latest when there were so many calls.</summary>
    public string Wait(float seconds, int calls = int.MaxValue)
    {
        const int fewest = 10;
        Calls.Clear();
        // A busy machine may pass the time within a frame.
        var (end, frame) = (Time.RealtimeSinceStartupDouble + seconds, 0);
        for (; (Time.RealtimeSinceStartupDouble < end || frame < fewest) && Calls.Count < calls; frame++)
        {
            Thread.Sleep(5);
            EngineHost.Step(0.005f);
        }
        return string.Join('|', Calls);
    }

    public void Dispose()
    {
        using (var bridge = LuaClient.GetMainState().GetTable("LuaBridge"))
            bridge!.Set("SendLuaEvent", events);
        events.Dispose();
        SceneScope(DIScopeManager.Instance) = scene;
        standIns.Dispose();
        ZEntityMgr.Instance.ClearEntities(true);
    }

    void Listen()
    {
        var state = LuaClient.GetMainState();
        state.BeginModule(null);
        state.RegisterFunction("note", stack =>
        {
            Calls.Enqueue(string.Join(' ', Enumerable.Range(1, stack.Count).Select(i => stack.Read<object>(i))));
            return 0;
        });
        state.RegisterFunction("player", stack => { stack.Push(Player); return 1; });
        state.EndModule();
        state.Run("LuaBridge.SendLuaEvent = note", "@test");
    }

    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "currentSceneLifetimeScope_")]
    static extern ref LifetimeScope? SceneScope(DIScopeManager scopes);

    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "gameScope_")]
    static extern ref GameLifetimeScope? GameScope(DIScopeManager scopes);
}
