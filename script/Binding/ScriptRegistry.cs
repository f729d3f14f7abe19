using VeltEngine.Lua;

namespace Orvex;

/// <summary>Puts types into the modules of a script state and notes which do not exist.</summary>
public sealed class ScriptRegistry
{
    readonly LuaState state;
    readonly ScriptTypes types;
    readonly Stack<string> modules = new();

    internal ScriptRegistry(LuaState state, ScriptTypes types) => (this.state, this.types) = (state, types);

    /// <summary>Number of types and delegates that scripts can use.</summary>
    public int Registered { get; private set; }

    public List<string> Missing { get; } = [];

    string Module => modules.TryPeek(out var module) ? module : "";

    public void Begin(string name)
    {
        state.BeginModule(name);
        modules.Push(Module.Length == 0 ? name : $"{Module}.{name}");
    }

    public void End()
    {
        modules.Pop();
        state.EndModule();
    }

    /// <summary>Names are separated by spaces.</summary>
    public void Types(string names) => Each(names, state.RegisterType);

    /// <inheritdoc cref="Types"/>
    public void Delegates(string names) => Each(names, state.RegisterDelegate);

    /// <summary>Types of the current module that scripts get by the first "require".</summary>
    public void Lazy(string module, string names) => Each(names, (type, name) => state.PreloadLazy($"{module}.{name}", type), module);

    void Each(string names, Action<Type, string> register, string? module = null)
    {
        foreach (var name in names.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            if (types.Find(module ?? Module, name) is { } type)
            {
                register(type, name);
                Registered++;
            }
            else
            {
                Missing.Add($"{module ?? Module}.{name}");
            }
        }
    }
}
