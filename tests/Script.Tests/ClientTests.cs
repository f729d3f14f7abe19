/*
 * Drives the script client through its public calls and through CallLuaBridge, against a headless
 * engine. The test class is itself the host that LuaManager asks for scripts, so a test changes
 * what the client loads by editing the files table before it calls Start. Scripts write what
 * happens to them into a global table, and Log reads it back as one text, joined by '|', that
 * tests compare. The engine and the client are reached through statics, so Dispose has to end both
 * before another test begins.
 */
using System.Runtime.InteropServices;
using System.Text;
using DAraz.Pool.Collections;
using Orvex;
using Orvex.Module;
using VeltEngine;
using VeltEngine.Lua;

namespace Script.Tests;

/// <summary>The scripts' life inside the client: start, frames, events and end.</summary>
public sealed class ClientTests : IScriptHost, IDisposable
{
    /// <summary>
    /// The handler takes its argument count from select("#"), so trailing nils show up in the log
    /// as "nil". It notes the call before it fails, so a failing event is still logged. The second
    /// argument is the payload, because the first one is the event's name.
    /// </summary>
    readonly Dictionary<string, string> files = new()
    {
        ["Main"] = """
            log = {}
            function note(...) log[#log + 1] = table.concat({ ... }, " ") end
            LuaBridge = { SendLuaEvent = function(...)
                local texts = {}
                for i = 1, select("#", ...) do texts[i] = tostring((select(i, ...))) end
                note(table.unpack(texts))
                if texts[2] == "Fail" then error("broken handler") end
            end }
            function Main() note("main") end
            function OnLevelWasLoaded(level) note("level", level) end
            """,
    };

    /// <summary>
    /// The host must be set before InitAsync runs, since the start asks it for "Main" and the path
    /// list.
    /// </summary>
    public ClientTests()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        GameRoot = new Scenode("game");
        LuaManager.Host = this;
    }

    public Scenode GameRoot { get; }

    /// <summary>
    /// A path without an entry gives null, which tells the caller that there is no such script.
    /// </summary>
    public byte[]? ReadScript(string path) => files.TryGetValue(path, out var text) ? Encoding.UTF8.GetBytes(text) : null;

    public Stream? OpenFile(string name) => files.TryGetValue(name, out var text) ? new MemoryStream(Encoding.UTF8.GetBytes(text)) : null;

    public void Dispose()
    {
        // The client may already be gone, because some tests destroy it and others make its start
        // fail. It is ended while the engine still runs.
        LuaClient.Instance?.Destroy();
        EngineHost.Stop();
    }

    /// <summary>
    /// Runs at most three frames while the start is pending, then takes its result. GetResult
    /// rethrows the start's own exception unwrapped, which is what the tests of broken starts look
    /// at.
    /// </summary>
    LuaClient Start()
    {
        var start = LuaManager.Instance.InitAsync();
        for (var i = 0; i < 3 && start.Status == VeltTaskStatus.Pending; i++)
            EngineHost.Step(0.1f);
        start.AsTask().GetAwaiter().GetResult();
        return LuaClient.Instance!;
    }

    /// <summary>
    /// Wraps the expression in a global function that each call overwrites, then invokes it through
    /// a handle that is released at once. It needs a running client, as the state is taken from
    /// there.
    /// </summary>
    static T? Eval<T>(string expression)
    {
        LuaClient.GetMainState().Run($"function eval() return {expression} end", "@test");
        using var eval = LuaClient.GetMainState().GetFunction("eval")!;
        return eval.Invoke<T>();
    }

    static string Log() => Eval<string>("table.concat(log, '|')")!;

    [Fact]
    public void A_second_start_replaces_the_client_and_the_end_comes_once()
    {
        // The list has a blank line, a third column and a repeated key. The blank line is skipped,
        // the third column is ignored and the later entry wins, so login becomes "ui/login" and
        // bag stays "ui/bag".
        files["ui_load_path.txt"] = "login|ui/a\n\nbag|ui/bag|old\nlogin|ui/login\n";
        var first = Start();
        Assert.Equal("main", Log());
        Assert.Equal("ui/login ui/bag", Eval<string>("ui.ui_load_path.login .. ' ' .. ui.ui_load_path.bag"));
        var second = Start();
        // The variable still refers to the first client, but a destroyed one compares equal to
        // null.
        Assert.True(first == null && second == LuaClient.Instance);
        var ends = 0;
        // With null as module, the functions registered next become globals, so the client finds
        // this one as its quit handler.
        LuaClient.GetMainState().BeginModule(null);
        LuaClient.GetMainState().RegisterFunction("OnApplicationQuit", _ => { ends++; return 0; });
        second.Destroy();
        second.Destroy();
        Assert.Equal((1, null), (ends, LuaClient.Instance));
        // Neither an event nor a frame after the end may throw.
        second.SendEventToLua("late");
        EngineHost.Step(0.1f);
    }

    /// <summary>
    /// The three cases fail at different points: while the main chunk runs, when its Main function
    /// is looked up, and while the path list is parsed.
    /// </summary>
    [Theory]
    [InlineData("Main", "error('broken')", "broken")]
    [InlineData("Main", "x = 1", "defines no function 'Main'")]
    [InlineData("ui_load_path.txt", "no separator", "no '|'")]
    public void What_breaks_the_start_is_told(string file, string text, string message)
    {
        files[file] = text;
        Assert.Contains(message, Assert.ThrowsAny<Exception>(() => Start()).Message);
    }

    [Fact]
    public void Calls_find_functions_in_tables_and_beside_them()
    {
        var client = Start();
        // Releasing the handle must leave the table itself alone, because Log still reads it at
        // the end.
        client.GetTable("log")?.Dispose();
        LuaClient.GetMainState().Run("""
            panel = { name = "p", open = function(self, a) note("open", self.name, a) end }
            function close(self, a) note("close", tostring(self and self.name), tostring(a)) end
            """, "@test");
        // A function in the table gets the table as self, which gives "open p 5". The next call
        // finds no panel.close, so the global close runs instead, still with panel as self.
        client.CallTableFunc("panel", "open", 5);
        client.CallTableFunc("panel", "close");
        client.CallTableFunc("", "close");
        // Without a table name no self is put in front. The null table therefore lands in self and
        // "x" in a, which logs "close nil x".
        client.CallTableFunc(null, "close", (LuaTable?)null, "x");
        // An unknown function is passed over without an error or a log entry, and so is LateInit
        // when scripts define no Z.
        client.CallTableFunc("panel", "nothing", 1);
        client.LateInit();
        Assert.Equal("main|open p 5|close p nil|close nil nil|close nil x", Log());
    }

    [Fact]
    public void Calls_leave_no_references_behind()
    {
        var client = Start();
        LuaClient.GetMainState().Run("panel = { open = function() end }", "@test");
        client.CallTableFunc("panel", "open", 1);
        // The weak table watches the old panel and its function while the global name moves to a
        // new panel. The call after it makes the client look the name up again, so nothing on the
        // C# side should still hold the old pair.
        LuaClient.GetMainState().Run("weak = setmetatable({ panel, panel.open }, { __mode = 'v' }) panel = { open = function() end }", "@test");
        client.CallTableFunc("panel", "open", 1);
        LuaClient.GetMainState().Gc(2, 0);
        // Every survivor adds 1, so a single reference left in C# would make the sum at least 1.
        Assert.Equal(0, Eval<int>("(weak[1] and 1 or 0) + (weak[2] and 1 or 0)"));
    }

    [Fact]
    public void The_bridge_sends_events_in_their_form()
    {
        // Before a client exists the bridge does nothing: no exception, an inactive view, and no
        // entry ahead of "main" in the log.
        CallLuaBridge.OpenUI("too early");
        Assert.False(CallLuaBridge.IsActiveView("combo"));
        Start();
        CallLuaBridge.DispatchEvent("CutsceneQteFail", 7);
        // The handler sees enum values as numbers, so PlayerStateEnter arrives as 16. In the calls
        // below, omitted arguments arrive as nil or false.
        CallLuaBridge.DispatchCoroEvent(LuaEventDefine.LevelEvent, (int)LuaEventDefine.LevelEventType.PlayerStateEnter, 2.5f);
        CallLuaBridge.ShowTips(100000);
        CallLuaBridge.SetBlackMaskIn();
        // The handler fails for both of these calls after noting them. DispatchEvent returns
        // normally, while CloseUI passes the error on to its caller.
        CallLuaBridge.DispatchEvent("Fail");
        Assert.Throws<LuaScriptException>(() => CallLuaBridge.CloseUI("Fail"));
        Assert.Equal("main|DISPATCH_EVENT CutsceneQteFail 7|DISPATCH_COROEVENT level_event 16 2.5|SHOW_TIPS 100000 nil|BLACK_FADE_IN false false|DISPATCH_EVENT Fail|ON_CLOSE_UI Fail", Log());
    }

    [Fact]
    public void Parameters_of_screens_lie_in_the_scripts_table()
    {
        Start();
        var data = ZDictionary<string, string>.Rent();
        data["a"] = "1";
        data["b"] = "2";
        // The scripts have no BridgeDataCache yet, and opening a screen with parameters must still
        // work.
        CallLuaBridge.OpenUI("combo", data);
        LuaClient.GetMainState().Run("BridgeDataCache = {} Z = { UIMgr = { open = 'combo', IsActive = function(self, view) return self.open == view end } }", "@test");
        CallLuaBridge.OpenUI("combo", data);
        // The second call writes a = 3 and says nothing of b. The cache is not emptied in between,
        // so b keeps the 2 from OpenUI and the joined text is "32".
        data.Remove("b");
        data["a"] = "3";
        CallLuaBridge.CallVmFunc("map", "SetAreaData", data);
        Assert.Equal("32", Eval<string>("BridgeDataCache.a .. BridgeDataCache.b"));
        Assert.True(CallLuaBridge.IsActiveView("combo"));
        Assert.False(CallLuaBridge.IsActiveView("bag"));
    }

    [Fact]
    public void A_beat_that_fails_does_not_stop_the_next_one()
    {
        Start();
        var state = LuaClient.GetMainState();
        // The counter goes up before the error, so three frames must give 3 even though each beat
        // fails. The weak table holds an object that nothing else refers to.
        state.Run("beats = 0 weak = setmetatable({ {} }, { __mode = 'v' }) UpdateBeat:Add(function() beats = beats + 1 error('broken beat') end)", "@test");
        for (var i = 0; i < 3; i++)
            EngineHost.Step(0.1f);
        Assert.Equal(3, Eval<int>("beats"));
        // No collection is asked for here, so the weak entry can vanish only if the frames drive
        // the collector themselves.
        for (var i = 0; i < 500; i++)
            EngineHost.Step(0.1f);
        Assert.True(Eval<bool>("weak[1] == nil"));
    }

    [Fact]
    public void The_collector_runs_within_three_frames_when_asked()
    {
        Start();
        const int stop = 0, kilobytes = 3;
        var state = LuaClient.GetMainState();
        // With the automatic collector stopped, the garbage of the loop stays until someone asks
        // for a collection. The first three frames therefore must not lower the count, and the
        // three after the requests must lower it by more than 500 KB.
        state.Gc(stop, 0);
        state.Run("for i = 1, 20000 do local t = { i } end", "@test");
        var before = state.Gc(kilobytes, 0);
        Step(3);
        Assert.True(state.Gc(kilobytes, 0) >= before);
        for (var i = 0; i < 10_000; i++)
            LuaManager.Instance.SetNeedGarbageNextFrame();
        Step(3);
        Assert.True(state.Gc(kilobytes, 0) < before - 500);

        static void Step(int frames)
        {
            for (var i = 0; i < frames; i++)
                EngineHost.Step(0.1f);
        }
    }

    [Theory]
    [InlineData("Z = { Game = { LateInit = function() error('broken') end } }")]
    [InlineData("function OnApplicationQuit() error('broken') end")]
    public void The_start_and_the_end_go_on_when_scripts_fail(string code)
    {
        var log = new List<string>();
        // Subscribed before the start and removed before the checks, because the event is static
        // and outlives the test.
        Application.LogReceivedThreaded += Note;
        var client = Start();
        LuaClient.GetMainState().Run(code, "@test");
        client.LateInit();
        client.Destroy();
        Application.LogReceivedThreaded -= Note;
        Assert.Null(LuaClient.Instance);
        // Message and stack are searched as one text, so the script's trace may stand in either.
        Assert.Contains(log, line => line.Contains("broken") && line.Contains("test:1: in"));

        void Note(LogKind kind, string message, string stack) => log.Add(message + stack);
    }

    [Fact]
    public void A_script_may_end_the_client_that_runs_it()
    {
        var client = Start();
        LuaClient.GetMainState().BeginModule(null);
        // Destroy is called from C# while the state is still in the middle of a script, so control
        // has to return through that script afterwards. The second frame shows that the engine
        // runs on without the client.
        LuaClient.GetMainState().RegisterFunction("quit", _ => { client.Destroy(); return 0; });
        LuaClient.GetMainState().Run("UpdateBeat:Add(function() quit() note('still here') end)", "@test");
        EngineHost.Step(0.1f);
        EngineHost.Step(0.1f);
        Assert.Null(LuaClient.Instance);
    }

    [Fact]
    public void Work_that_a_script_started_calls_it_back()
    {
        Start();
        var state = LuaClient.GetMainState();
        state.BeginModule(null);
        state.RegisterFunction("load", s =>
        {
            // Deliver links the outcome to the script's callbacks: the second argument gets the
            // result and the third gets the exception.
            Load(s.ReadString(1)).Deliver(s.Read<Action<string>>(2), s.Read<Action<Exception>>(3));
            return 0;

            static async VeltTask<string> Load(string name)
            {
                // From here on the work is on a pool thread. Its outcome reaches the scripts while
                // the test steps frames.
                await VeltTask.ToThreadPool();
                return name.Length > 0 ? name + "!" : throw new FileNotFoundException("no name");
            }
        });
        state.Run("""
            load("a", function(text) note(text) end)
            load("", function(text) note("never") end, function(e) note(tostring(e):match("no name")) end)
            """, "@test");
        // Waits for "main" and one entry from each call. The two calls may finish in either order,
        // so the entries are sorted before they are compared.
        Wait.Until(() => Log().Split('|').Length >= 3, () => EngineHost.Step(0.01f));
        Assert.Equal(["a!", "main", "no name"], Log().Split('|').Order());
    }

    [Fact]
    public void Blobs_are_read_where_they_lie()
    {
        Start();
        // These four bytes follow every value in the blob, and the reader checks them. A string
        // has them twice, after its length and after its text.
        byte[] tag = [0xEF, 0xBE, 0xAD, 0xDE];
        byte[] blob =
        [
            7, 0, 0, 0, .. tag, 2, 0, 0, 0, .. tag, 0xC3, 0xBC, .. tag, .. Enumerable.Repeat((byte)255, 8), .. tag,
            2, .. tag, .. BitConverter.GetBytes(1.5f), .. tag, 9, 0, 0, 0, 0,
        ];
        // Pinned because scripts get the raw address, which must stay valid until the last read
        // below.
        var handle = GCHandle.Alloc(blob, GCHandleType.Pinned);
        var state = LuaClient.GetMainState();
        state.BeginModule(null);
        state.RegisterFunction("blob", s => { s.Push(handle.AddrOfPinnedObject()); return 1; });
        // Each reader returns the value and the offset after its tag, which feeds the next call.
        // The offsets run 8, 22, 34, 39, 47, and 47 is the length of 52 minus the five trailing
        // bytes. UInt64 prints as -1 since script integers are signed, and a Boolean byte of 2
        // counts as true.
        state.Run($$"""
            api, p, size = Orvex.Module.ZBlobReaderLuaApi, blob(), {{blob.Length}}
            local values, at = {}, 0
            for i, kind in ipairs { "Int32", "String", "UInt64", "Boolean", "Single" } do
                local value
                value, at = api["Read" .. kind](p, at, size)
                values[i] = tostring(value)
            end
            result = table.concat(values, " ") .. " " .. at
            """, "@test");
        Assert.Equal($"7 ü -1 true 1.5 {blob.Length - 5}", Eval<string>("result"));
        // The first case reads the trailing 9, whose next four bytes are zero instead of the tag.
        // The others leave four bytes for an eight-byte value, or give a negative offset, a
        // negative size, too few arguments or no buffer.
        foreach (var (call, message) in new[]
        {
            ($"api.ReadByte(p, {blob.Length - 5}, size)", "Invalid tag:0"),
            ("api.ReadInt64(p, size - 4, size)", "not enough"),
            ("api.ReadInt64(p, -4, size)", "not enough"),
            ("api.ReadInt32(p, 0, -1)", "range"),
            ("api.ReadInt32(p, 0)", "3 arguments expected, got 2"),
            ("api.ReadInt32(nil, 0, 8)", "no buffer"),
        })
            Assert.Contains(message, Assert.Throws<LuaScriptException>(() => state.Run(call, "@test")).Message);
        handle.Free();
    }

    [Fact]
    public void Scripts_see_registered_types_under_their_composed_names()
    {
        Start();
        var list = ZList<int>.Rent();
        list.Add(1);
        list.Add(2);
        LuaClient.GetMainState().BeginModule(null);
        LuaClient.GetMainState().RegisterFunction("numbers", s => { s.Push(list); return 1; });
        // Indices start at 0 as in C#, so the sum is 1 + 5. The closed type has a name of its own,
        // while rawget, which skips metatables, shows that no plain ZList is registered.
        LuaClient.GetMainState().Run("""
            local list, sum = numbers(), 0
            list[1] = 5
            System.Action_int(function(x) sum = sum + x end)(list[0] + list[1])
            result = sum .. " " .. list.Count .. " " .. type(DAraz.Pool.Collections.ZList_int) .. " " .. type(rawget(DAraz.Pool.Collections, "ZList"))
            """, "@test");
        Assert.Equal("6 2 table nil", Eval<string>("result"));
    }
}
