/*
 * Measures what it costs to cross between Lua and C#. The first two benchmarks paste a statement
 * into a Lua loop through Compare, so C# enters the script once for a timed run and the crossings
 * happen inside it. The third goes the other way: C# sends the events one by one through the
 * client, while its peer loops within Lua.
 */
using Orvex;
using Orvex.Module;
using VeltEngine;
using VeltEngine.Lua;

namespace Benchmarks;

/// <summary>Calls between scripts and C#, against the same call within a script.</summary>
static class BootScripts
{
    const int Calls = 200_000;

    public sealed class Counter
    {
        public int Value { get; set; } = 1;
        public int Add(int other) => Value + other;
    }

    /// <summary>
    /// The peer is a plain Lua method call here too, as Compare has the same peer for whatever
    /// statement it gets.
    /// </summary>
    [Measure("boot/lua-property-read")]
    public static Result PropertyRead() => Compare("local v = object.Value");

    [Measure("boot/lua-method-call")]
    public static Result MethodCall() => Compare("local v = object:Add(i)");

    /// <summary>The client's whole way of telling the scripts, against a call of the same function in them.</summary>
    [Measure("boot/script-event")]
    public static Result ScriptEvent()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        // The host is set before InitAsync, and that is waited for, as the client and its peer
        // function are looked up next.
        LuaManager.Host = new Host(new Scenode("game"));
        LuaManager.Instance.InitAsync().AsTask().GetAwaiter().GetResult();
        var client = LuaClient.Instance!;
        using var peerLoop = client.GetFunc("peer")!;
        return Result.Compare(() =>
        {
            for (var i = 0; i < Calls; i++)
                client.SendEventToLua("InputChangeWeapon", i, "combo");
        }, () => peerLoop.Call(), Calls);
    }

    sealed class Host(Scenode root) : IScriptHost
    {
        public Scenode GameRoot => root;
        public Stream? OpenFile(string name) => null;
        /// <summary>
        /// Whatever the path, the same script comes back. With $$ single braces belong to Lua, and
        /// only {{Calls}} is filled in.
        /// </summary>
        public byte[] ReadScript(string path) => System.Text.Encoding.UTF8.GetBytes($$"""
            local count = 0
            LuaBridge = { SendLuaEvent = function(event, number, text) count = count + number end }
            function peer() for i = 1, {{Calls}} do LuaBridge.SendLuaEvent("InputChangeWeapon", i, "combo") end end
            function Main() end
            function OnLevelWasLoaded() end
            """);
    }

    /// <summary>
    /// The statement is pasted into a loop, where it can use object, the C# counter, and i, the
    /// loop's index.
    /// </summary>
    static Result Compare(string ours)
    {
        using var state = new LuaState(_ => null);
        state.Start();
        // The type has to be registered before the chunk runs, because the chunk calls
        // Counter.New() at once.
        state.BeginModule(null);
        state.RegisterType(typeof(Counter));
        state.Run($$"""
            local Plain = {}
            Plain.__index = Plain
            function Plain:Add(other) return self.value + other end
            local object, plain = Counter.New(), setmetatable({ value = 1 }, Plain)
            function ours() for i = 1, {{Calls}} do {{ours}} end end
            function peer() for i = 1, {{Calls}} do local v = plain:Add(i) end end
            """, "@measure");
        using var ourLoop = state.GetFunction("ours")!;
        using var peerLoop = state.GetFunction("peer")!;
        return Result.Compare(() => ourLoop.Call(), () => peerLoop.Call(), Calls);
    }
}
