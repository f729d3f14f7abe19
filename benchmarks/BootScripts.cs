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

    [Measure("boot/lua-property-read")]
    public static Result PropertyRead() => Compare("local v = object.Value");

    [Measure("boot/lua-method-call")]
    public static Result MethodCall() => Compare("local v = object:Add(i)");

    static Result Compare(string ours)
    {
        using var state = new LuaState(_ => null);
        state.Start();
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
