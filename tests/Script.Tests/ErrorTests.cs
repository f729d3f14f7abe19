/*
 * Checks how exceptions thrown in C# functions travel through scripts and back. The constructor
 * gives scripts three functions: one throws, one calls a script function and lets its error pass,
 * and one calls and swallows the error. The tests then look at the message, the inner exception
 * and the traces, and at whether the state still works afterwards.
 */
using VeltEngine.Lua;

namespace Script.Tests;

/// <summary>
/// Script errors are long jumps, which must never pass C# frames. Each case lets a C# function fail in another place
/// where the script machine calls functions.
/// </summary>
public sealed class ErrorTests : ScriptHost
{
    public ErrorTests()
    {
        State.RegisterFunction("fail", _ => throw new InvalidOperationException("boom"));
        // The handle is released even when the call throws, and the exception then goes on to the
        // calling script.
        State.RegisterFunction("call", stack => { using var f = stack.Read<LuaFunction>(1); f.Call(); return 0; });
        State.RegisterFunction("swallow", stack =>
        {
            using var f = stack.Read<LuaFunction>(1);
            // The error ends here in C#, so the script that called swallow carries on after it.
            try { f.Call(); } catch (LuaScriptException) { }
            return 0;
        });
    }

    /// <summary>
    /// Where the script library itself catches the error, the case raises it again: pcall and
    /// coroutine.resume return it, and error(e, 0) passes it on without adding a position. A
    /// failing reader makes load return nil, so that case raises its own "boom".
    /// </summary>
    [Theory]
    [InlineData("fail()")]
    [InlineData("return fail()")]
    [InlineData("local a, b = fail(1, 2, 3)")]
    [InlineData("local t = setmetatable({}, { __index = fail }) return t.x")]
    [InlineData("local t = setmetatable({}, { __newindex = fail }) t.x = 1")]
    [InlineData("local t = setmetatable({}, { __call = fail }) t()")]
    [InlineData("return setmetatable({}, { __add = fail }) + 1")]
    [InlineData("return setmetatable({}, { __concat = fail }) .. 'x'")]
    [InlineData("return #setmetatable({}, { __len = fail })")]
    [InlineData("return setmetatable({}, { __lt = fail }) < 1")]
    [InlineData("return setmetatable({}, { __eq = fail }) == setmetatable({}, {})")]
    [InlineData("return tostring(setmetatable({}, { __tostring = fail }))")]
    [InlineData("for x in fail do end")]
    [InlineData("for x in pairs(setmetatable({}, { __pairs = fail })) do end")]
    [InlineData("table.sort({ 3, 2, 1 }, fail)")]
    [InlineData("return ('abc'):gsub('b', fail)")]
    [InlineData("return load(fail) or error('boom')")]
    [InlineData("local x <close> = setmetatable({}, { __close = fail })")]
    [InlineData("coroutine.wrap(fail)()")]
    [InlineData("coroutine.wrap(function() coroutine.yield() fail() end)() coroutine.wrap(function() fail() end)()")]
    [InlineData("local co = coroutine.create(fail) local ok, e = coroutine.resume(co) assert(not ok) error(e, 0)")]
    [InlineData("local ok, e = pcall(fail) assert(not ok) error(e, 0)")]
    [InlineData("local ok, e = xpcall(fail, function(e) return e end) error(e, 0)")]
    [InlineData("call(fail)")]
    [InlineData("call(function() call(function() coroutine.wrap(function() call(fail) end)() end) end)")]
    [InlineData("package.preload.broken = fail require 'broken'")]
    public void A_failing_function_is_an_error_of_the_calling_script(string code)
    {
        // Wrapped in a function because a return must be the last statement of its block, and the
        // call to try follows it.
        var chunk = $"local function try() {code} end try()";
        // Repeated so that anything an error leaves behind would pile up. The collections and the
        // small sum after the loop then show that the state is still usable.
        for (var i = 0; i < 50; i++)
            Assert.Contains("boom", Assert.Throws<LuaScriptException>(() => Run(chunk)).Message);
        State.Gc(2, 0);
        State.CollectReferences();
        Assert.Equal(3, Eval<int>("return 1 + 2"));
    }

    /// <summary>
    /// No script is on the way here, so the message has no position in front, and the original
    /// exception stays available as the inner one.
    /// </summary>
    [Fact]
    public void A_function_called_straight_from_CSharp_fails_there()
    {
        using var fail = State.GetFunction("fail")!;
        var error = Assert.Throws<LuaScriptException>(() => fail.Call());
        Assert.Equal("boom", error.Message);
        Assert.IsType<InvalidOperationException>(error.InnerException);
    }

    [Fact]
    public void Errors_tell_the_line_and_the_trace_of_the_script()
    {
        Modules["ui/panel"] = "\nlocal function open()\n  fail()\nend\nreturn { open = open }";
        var error = Assert.Throws<LuaScriptException>(() => Run("local panel = require 'ui.panel' panel.open()"));
        Assert.Equal("ui/panel:3: boom", error.Message);
        Assert.Contains("ui/panel:3: in", error.StackTrace);
        Assert.Contains("test:1: in", State.LastTrace);
    }

    /// <summary>
    /// An error in a finalizer has no script to go to, and error({}) carries a table instead of a
    /// text. The full collection makes the finalizers run before the final check.
    /// </summary>
    [Fact]
    public void Errors_in_finalizers_and_swallowed_errors_leave_the_state_sound()
    {
        for (var i = 0; i < 100; i++)
            Run("setmetatable({}, { __gc = fail }) swallow(fail) swallow(function() error({}) end)");
        State.Gc(2, 0);
        Assert.Equal("ok", Eval<string>("return 'ok'"));
    }

    /// <summary>
    /// In the plain recursion the "+ 1" matters: without it the call would be a tail call, which
    /// uses no stack and would not end. Two further cases recurse through C#, one of them with a
    /// new coroutine per level. The last one yields across a C# function, which is refused.
    /// </summary>
    [Theory]
    [InlineData("require 'no.such.module'", "cannot open no/such/module: No such file or directory")]
    [InlineData("require 'broken'", "broken:1:")]
    [InlineData("local function f() return f() + 1 end f()", "stack overflow")]
    [InlineData("call(5)", "bad argument #1 to 'call' (LuaFunction expected, got number)")]
    [InlineData("local function f() call(f) end f()", "overflow")]
    [InlineData("local function f() coroutine.wrap(function() call(f) end)() end f()", "overflow")]
    [InlineData("coroutine.wrap(function() call(coroutine.yield) end)()", "attempt to yield")]
    public void What_is_wrong_is_said(string code, string message)
    {
        // Does not compile, but matters only to the case that requires it.
        Modules["broken"] = "if then";
        Assert.Contains(message, Assert.Throws<LuaScriptException>(() => Run(code)).Message);
    }
}
