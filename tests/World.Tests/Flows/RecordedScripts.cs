/*
 * Runs a real script state whose LuaBridge only logs the events sent to it. Each SendLuaEvent call
 * becomes one log entry and is then passed to the C# function "answer", which looks in Answers for
 * a reaction by event name. Take joins the entries with '|' and empties the log. Host and state
 * are set up in the constructor and torn down in Dispose.
 */
using System.Text;
using Orvex;
using Orvex.Module;
using VeltEngine;

namespace World.Tests.Flows;

/// <summary>A script client that shows nothing and writes down what it is asked to show.</summary>
sealed class RecordedScripts : IScriptHost, IDisposable
{
    /// <summary>
    /// Keys of a table are sorted because pairs has no fixed order; without that, the same event
    /// could read differently from run to run. Named fields print as key=value and numbered ones as
    /// the value alone.
    /// </summary>
    const string Main = """
        log = {}
        local function text(value)
            if type(value) ~= "table" then return tostring(value) end
            if value.x then return "(" .. value.x .. " " .. value.y .. (value.z and " " .. value.z or "") .. ")" end
            local keys, parts = {}, {}
            for key in pairs(value) do keys[#keys + 1] = key end
            table.sort(keys)
            for i, key in ipairs(keys) do parts[i] = (type(key) == "number" and "" or key .. "=") .. text(value[key]) end
            return "{" .. table.concat(parts, " ") .. "}"
        end
        LuaBridge = { SendLuaEvent = function(...)
            local parts = {}
            for i = 1, select("#", ...) do parts[i] = text((select(i, ...))) end
            log[#log + 1] = table.concat(parts, " ")
            answer(...)
        end }
        function Main() end
        function OnLevelWasLoaded() end
        """;

    /// <summary>
    /// Decided before the constructor starts anything, so that Dispose stops the engine only if
    /// this object started it.
    /// </summary>
    readonly bool ownsHost = EngineHost.Options is not { Headless: true };

    public RecordedScripts()
    {
        if (ownsHost)
            EngineHost.Start(new HostOptions { Headless = true });
        GameRoot = new Scenode("game");
        // The host has to be set before InitAsync, as it is what supplies the Main script.
        LuaManager.Host = this;
        LuaManager.Instance.InitAsync().GetAwaiter().GetResult();
        var state = LuaClient.GetMainState();
        state.BeginModule(null);
        state.RegisterFunction("answer", stack =>
        {
            if (Answers.TryGetValue(stack.Read<string>(1)!, out var answer))
                answer();
            return 0;
        });
        state.EndModule();
    }

    public Scenode GameRoot { get; }

    /// <summary>What scripts do as soon as they hear of an event.</summary>
    public Dictionary<string, Action> Answers { get; } = [];

    /// <summary>What has been asked for since the last time.</summary>
    public string Take() => Eval("local all = table.concat(log, '|') log = {} return all")!;

    public void Run(string code) => LuaClient.GetMainState().Run(code, "@test");

    /// <summary>
    /// Run gives nothing back, so the code is wrapped in a global function that is then fetched and
    /// invoked for its result.
    /// </summary>
    string? Eval(string code)
    {
        Run($"function eval() {code} end");
        using var eval = LuaClient.GetMainState().GetFunction("eval")!;
        return eval.Invoke<string>();
    }

    public byte[]? ReadScript(string path) => path == "Main" ? Encoding.UTF8.GetBytes(Main) : null;

    public Stream? OpenFile(string name) => null;

    public void Dispose()
    {
        LuaClient.Instance?.Destroy();
        if (ownsHost)
            EngineHost.Stop();
    }
}
