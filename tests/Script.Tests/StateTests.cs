/*
 * Exercises a script state directly, without the client: table and function handles, the beats,
 * waiting coroutines, classes and the behaviour after closing. Scripts set up globals through Run,
 * C# acts on them through the state or a handle, and Eval reads the outcome. A beat leaves its
 * results on the script stack, and the caller has to pop them.
 */
using VeltEngine;
using VeltEngine.Lua;

namespace Script.Tests;

public sealed class StateTests : ScriptHost
{
    /// <summary>
    /// Gives BindWaits a component to work with; it needs no behaviour of its own.
    /// </summary>
    sealed class Host : VeltBehaviour;

    [Fact]
    public void Tables_follow_their_metatables_unless_told_otherwise()
    {
        Run("""
            log = {}
            t = setmetatable({ own = 1, 10, 20 }, {
                __index = function(_, key) return "made " .. key end,
                __newindex = function(t, key, value) log[#log + 1] = key .. "=" .. tostring(value) end,
            })
            """);
        using var t = State.GetTable("t")!;
        Assert.Equal((1, "made up", 20, 2), (t.Get<int>("own"), t.Get<string>("up"), t.Get<int>(2), t.Length));
        // Set goes through __newindex, which logs the write and stores nothing. RawSet passes it
        // by, so b is really stored and missing from the log.
        t.Set("a", 5);
        t.Set(7, true);
        t.RawSet("b", 1.5);
        Assert.Equal("a=5 7=true", Eval<string>("return table.concat(log, ' ')"));
        Assert.Equal(1.5, t.Get<double>("b"));
        Assert.Throws<ArgumentException>(() => t.RawSet<string?, int>(null, 1));
        using var plain = State.GetTable("log")!;
        Assert.Null(plain.Get<string>("none"));
        Assert.Equal([1, 2], plain.Keys<int>().Order());
    }

    [Fact]
    public void Globals_are_looked_up_anew_and_through_metatables()
    {
        Run("ui = { open = function() return 1 end } strict = setmetatable({}, { __index = function(_, k) error(k) end })");
        using (var open = State.GetFunction("ui.open")!)
            Assert.Equal(1, open.Invoke<int>());
        // Replaces the whole table, and open now lies behind __index. A result of 2 shows that the
        // path was not answered from the earlier lookup.
        Run("ui = setmetatable({}, { __index = { open = function() return 2 end } })");
        using (var open = State.GetFunction("ui.open")!)
            Assert.Equal(2, open.Invoke<int>());
        // An error raised during the lookup counts as not found, just like a missing name or a
        // value that is no function.
        Assert.Null(State.GetFunction("strict.open"));
        Assert.Null(State.GetFunction("no.such"));
        Assert.Null(State.GetFunction("ui"));
        Assert.False(State.CallGlobalIfPresent("nothing"));
    }

    [Fact]
    public void A_beat_runs_its_listeners_even_when_one_fails()
    {
        Run("""
            log = {}
            local function add(name) return function(dt) log[#log + 1] = name .. dt end end
            local late, b = add("late"), add("b")
            UpdateBeat:Add(function(dt) UpdateBeat:Remove(b) UpdateBeat:Add(late) end)
            UpdateBeat:Add(function() error("broken") end)
            UpdateBeat:Add(b)
            UpdateBeat:Add(function(self, dt, unscaled) log[#log + 1] = self.name .. dt + unscaled end, { name = "c" })
            """);
        Assert.NotEqual(0, State.BeatUpdate(1, 2));
        Assert.Contains("broken", State.ToText(-1));
        Assert.Contains("test:5", State.LastTrace);
        // A failed beat leaves two values with the error on top, a successful one leaves one,
        // hence the different pops.
        State.Pop(2);
        Assert.Equal("c3.0", Eval<string>("return table.concat(log, ' ')"));
        Assert.NotEqual(0, State.BeatUpdate(1, 2));
        State.Pop(2);
        Assert.Equal("c3.0 c3.0 late1.0", Eval<string>("return table.concat(log, ' ')"));
        Assert.Equal(0, State.BeatLateUpdate());
        State.Pop(1);
        Assert.Equal(0, State.BeatFixedUpdate(0.02f));
        State.Pop(1);
    }

    [Fact]
    public void Coroutines_wait_for_frames_and_time()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        // The waits follow the engine's frames, so the engine has to run before a component can be
        // bound.
        State.BindWaits(new Scenode("host").AddComponent<Host>());
        Run("""
            steps = 0
            co = StartCoroutine(function(first)
                steps = first
                Yield()
                steps = steps + 1
                WaitForSeconds(0.25)
                steps = steps + 1
                WaitForEndOfFrame()
                steps = steps + 1
                WaitForSeconds(1)
                steps = 100
            end, 10)
            """);
        var seen = new List<int>();
        for (var i = 0; i < 7; i++)
        {
            // Read before each frame, so the first value is the 10 set at once by StartCoroutine.
            // The first frame ends Yield and gives 11. The wait of 0.25 needs three frames of 0.1,
            // and the end of that same frame adds the next step, so 12 is not seen.
            seen.Add(Eval<int>("return steps"));
            EngineHost.Step(0.1f);
        }
        // Two seconds pass after the stop, more than the last wait of 1, and steps must still not
        // become 100.
        Run("StopCoroutine(co)");
        EngineHost.Step(2);
        EngineHost.Step(0.1f);
        Assert.Equal(13, Eval<int>("return steps"));
        Assert.Equal([10, 11, 11, 11, 13, 13, 13], seen);
        Assert.Contains("only coroutines can wait", Assert.Throws<LuaScriptException>(() => Run("Yield()")).Message);
        EngineHost.Stop();
    }

    [Fact]
    public void Classes_inherit()
    {
        // New runs the Init that Dog inherits. Name, unlike the field name, is the class's own, so
        // the inherited Title says "Dog".
        Assert.Equal("Dog Rex", Eval<string>("""
            local Animal = class("Animal")
            function Animal:Init(name) self.name = name end
            function Animal:Title() return self.Name .. " " .. self.name end
            local Dog = class("Dog", Animal)
            return Dog.New("Rex"):Title()
            """));
    }

    [Fact]
    public void A_closed_state_refuses_calls_and_lets_handles_go()
    {
        // Uses a state of its own so that it can be closed in mid-test. Closing twice is allowed,
        // and a handle may be released after its state, though calling it then throws.
        var state = new LuaState(_ => null);
        state.Start();
        var print = state.GetFunction("print")!;
        state.Dispose();
        state.Dispose();
        Assert.Throws<ObjectDisposedException>(() => print.Call());
        print.Dispose();
    }
}
