using System.Collections.Concurrent;
using System.Text;
using Orvex;
using Orvex.Module;
using Orvex.ZGame;
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using VeltEngine;
using VeltEngine.Container;

namespace Client.Tests;

/// <summary>Scripts that run over stand-ins of the game's systems.</summary>
public sealed class ScriptedSystems : IScriptHost, IDisposable
{
    public ScriptedSystems()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        GameRoot = new("game");
        LuaManager.Host = this;
        DIScopeManager.Instance.UnInit();
        DIScopeManager.Instance.InitGameLifetimeScope(GameRoot.Transform, scope =>
        {
            scope.DefaultSetup = (builder, _) =>
            {
                builder.Register(typeof(TestLuaService), Lifetime.Singleton).AsInterfaces();
                builder.Register(typeof(LuaBridgeService), Lifetime.Scoped).AsInterfaces();
                foreach (var system in typeof(ISceneSwitch).Assembly.GetTypes().Where(t => t.IsInterface).Concat([typeof(IPlayerEntityService), typeof(IContainerSyncService)]))
                    builder.RegisterInstance(Systems.Create(system, Answers, Calls)).As(system);
            };
        });
        Answers[nameof(IPlayerEntityService.PlayerEntity)] = new PlayerEnt();
        LuaManager.Instance.InitAsync().AsTask().GetAwaiter().GetResult();
    }

    public Scenode GameRoot { get; }

    public Dictionary<string, object?> Answers { get; } = [];

    /// <summary>What the systems were asked to do and the events that reached the scripts.</summary>
    public ConcurrentQueue<string> Calls { get; } = [];

    public Stream? OpenFile(string name) => null;

    public byte[] ReadScript(string path) => """
        function Main() end
        function OnLevelWasLoaded() end
        facade = Orvex.LuaAsyncBridge
        LuaBridge = { SendLuaEvent = function(...) note(...) end }
        """u8.ToArray();

    /// <summary>Runs a piece of script and returns its result and then what it caused.</summary>
    public string Run(string code)
    {
        Calls.Clear();
        var state = LuaClient.GetMainState();
        state.BeginModule(null);
        state.RegisterFunction("note", stack =>
        {
            Calls.Enqueue(string.Join(' ', Enumerable.Range(1, stack.Count).Select(i => stack.Read<object>(i))));
            return 0;
        });
        state.EndModule();
        state.Run($"function test() {code} end", "@test");
        using var test = state.GetFunction("test")!;
        var result = test.Invoke<object>();
        return string.Join('|', result == null ? Calls : Calls.Prepend(Convert.ToString(result, System.Globalization.CultureInfo.InvariantCulture)));
    }

    /// <summary>What the next frames cause.</summary>
    public string Wait(float seconds)
    {
        Calls.Clear();
        for (var end = Time.RealtimeSinceStartupDouble + seconds; Time.RealtimeSinceStartupDouble < end;)
        {
            Thread.Sleep(5);
            EngineHost.Step(0.005f);
        }
        return string.Join('|', Calls);
    }

    public void Dispose()
    {
        LuaClient.Instance?.Destroy();
        DIScopeManager.Instance.UnInit();
        EngineHost.Stop();
    }
}
