using System.Text;
using VeltEngine.Lua;

namespace Script.Tests;

/// <summary>A script state with modules given as text, for one test.</summary>
public abstract class ScriptHost : IDisposable
{
    protected Dictionary<string, string> Modules { get; } = [];
    protected LuaState State { get; }

    protected ScriptHost()
    {
        State = new LuaState(path => Modules.TryGetValue(path, out var text) ? Encoding.UTF8.GetBytes(text) : null);
        State.Start();
        State.BeginModule(null);
    }

    public virtual void Dispose() => State.Dispose();

    /// <summary>Result of a piece of script as a C# value.</summary>
    protected T? Eval<T>(string code)
    {
        State.Run("function eval() " + code + "\nend", "@test");
        using var eval = State.GetFunction("eval")!;
        return eval.Invoke<T>();
    }

    protected void Run(string code) => State.Run(code, "@test");
}
