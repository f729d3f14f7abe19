/*
 * Makes scripts fail in frame events, coroutines, load callbacks and event dispatch, and checks
 * that the error is logged with its Lua trace while frames go on. The constructor starts listening
 * to the log and Dispose stops it.
 */
using System.Collections.Concurrent;
using Orvex;
using VeltEngine;

namespace Client.Tests;

/// <summary>Scripts that fail wherever the running game calls them.</summary>
[Collection(nameof(RunningGame))]
public sealed class ScriptErrorTests : IDisposable
{
    readonly ScriptedSystems game = new();
    /// <summary>
    /// Log messages may arrive from other threads, so the queue has to be concurrent.
    /// </summary>
    readonly ConcurrentQueue<string> log = [];

    public ScriptErrorTests() => Application.LogReceivedThreaded += Note;

    public void Dispose()
    {
        Application.LogReceivedThreaded -= Note;
        game.Dispose();
    }

    void Note(LogKind kind, string message, string stack)
    {
        if (kind >= LogKind.Error)
            log.Enqueue($"{message}\n{stack}");
    }

    [Theory]
    [InlineData("local once once = function() UpdateBeat:Remove(once) fail() end UpdateBeat:Add(once)")]
    [InlineData("local once once = function() LateUpdateBeat:Remove(once) fail() end LateUpdateBeat:Add(once)")]
    [InlineData("StartCoroutine(function() Yield() fail() end)")]
    [InlineData("StartCoroutine(function() WaitForSeconds(0.01) fail() end)")]
    [InlineData("facade.PreloadAsset('', 9, nil, function() fail() end)")]
    [InlineData("facade.PreloadObject('ui/tmplets/zuiroot', function() fail() end)")]
    [InlineData("LuaBridge.SendLuaEvent = function() fail() end")]
    public void An_error_is_logged_with_its_trace_and_the_frames_go_on(string code)
    {
        // The function is created once and reused, because Remove needs the same function that Add
        // received.
        game.Run("ticks = 0 tick = tick or function() ticks = ticks + 1 end UpdateBeat:Add(tick)");
        game.Run("function fail() error('broken script') end " + code);
        // Triggers the case that replaces SendLuaEvent; the others fail by themselves or as frames
        // pass.
        CallLuaBridge.DispatchEvent("TakePhoto");
        game.Wait(0.1f);
        Assert.True(log.Any(line => line.Contains("test:1: broken script") && line.Contains("in function 'fail'")), string.Join('\n', log));
        // Wait steps at least ten frames, so more than three ticks show that updates outlived the
        // error.
        Assert.True(int.Parse(ScriptedSystems.Eval("return ticks")!) > 3);
        game.Run("UpdateBeat:Remove(tick)");
    }
}
