using System.Collections.Concurrent;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using static VeltEngine.Lua.LuaApi;

namespace VeltEngine.Lua;

/// <summary>One script machine: its modules, the C# types that its scripts see, and the calls in both directions. For the main thread.</summary>
public sealed unsafe partial class LuaState : IDisposable
{
    readonly ConcurrentQueue<int> dropped = new();
    readonly Dictionary<Type, object> shared = [];
    readonly LuaLoader loader;
    LuaStack main;
    int running;
    bool isClosing;
    GCHandle self;

    public LuaState(LuaLoader loader)
    {
        this.loader = loader;
        var l = luaL_newstate();
        if (l == 0)
            throw new OutOfMemoryException("no memory for a script state");
        self = GCHandle.Alloc(this);
        // The library keeps a word for us in front of each coroutine and copies it to new ones.
        *((nint*)l - 1) = GCHandle.ToIntPtr(self);
        main = new(l);
        luaL_openlibs(l);
        Vectors = new(Main);
        Objects = new(Main);
        OpenBinding();
    }

    /// <summary>Whoever registers something in each state; runs in the order added, before the first script.</summary>
    public static List<Action<LuaState>> BindHandlers { get; } = [];

    /// <summary>The trace of the last script error that reached C#.</summary>
    public string LastTrace { get; private set; } = "";

    /// <summary>The C# exception that last became a script error.</summary>
    internal Exception? Raised;

    internal LuaStack Main => IsOpen ? main : throw new ObjectDisposedException(nameof(LuaState));
    internal bool IsOpen => main.L != 0;
    internal VectorKinds Vectors { get; }
    internal ObjectTable Objects { get; }
    internal StringCache Strings { get; } = new();
    internal LuaCallbacks Callbacks { get; } = new();

    /// <summary>The one object of its kind in this state, for modules that share something.</summary>
    public T Shared<T>() where T : class, new()
    {
        if (!shared.TryGetValue(typeof(T), out var value))
            shared[typeof(T)] = value = new T();
        return (T)value;
    }

    internal static LuaState Of(nint l) => Unsafe.As<LuaState>(GCHandle.FromIntPtr(*((nint*)l - 1)).Target!);

    /// <summary>Runs the scripts that every state has: vectors, classes, beats and waits.</summary>
    public void Start()
    {
        foreach (var name in (string[])["values", "class", "beats", "waits"])
            RunBuiltIn(name);
        FindBeats();
    }

    public void SetTop(int n) => Main.SetTop(n);

    public void Pop(int n)
    {
        // A script may have ended the state in the call whose results the caller now takes off.
        if (IsOpen)
            Main.Pop(n);
    }

    public string ToText(int index) =>
        Main.KindOf(index) is LuaKind.String or LuaKind.Number ? Main.ReadString(index) : $"({Main.KindOf(index).ToString().ToLowerInvariant()})";

    int uncollected;

    /// <summary>The collector of the script side; numbers and results are those of "lua_gc".</summary>
    public int Gc(int what, int data) => lua_gc(Main.L, what, data);

    /// <summary>
    /// Frees what scripts and C# let go of since the last call. Once a frame. The scripts' collector sees only the few bytes that a C#
    /// object costs the scripts, and would come to it far too late: it goes on by a small step for every few that they were given.
    /// </summary>
    public void CollectReferences()
    {
        if (!IsOpen)
            return;
        const int step = 5, isRunning = 9, objectsPerStep = 4, mostSteps = 200;
        uncollected = Math.Min(uncollected + Objects.TakeAdded(), objectsPerStep * mostSteps);
        if (uncollected > 0 && Gc(isRunning, 0) != 0)
        {
            Gc(step, 0);
            uncollected -= objectsPerStep;
        }
        Objects.FreeReleased();
        while (dropped.TryDequeue(out var reference))
            luaL_unref(Main.L, Registry, reference);
    }

    /// <summary>A small part of the search for objects that the engine destroyed.</summary>
    public void StepLate() => Objects.DropDestroyed();

    public void RefreshDelegates() => Callbacks.RemoveDead();

    /// <summary>From within a script it takes effect when all calls have returned.</summary>
    public void Dispose()
    {
        isClosing = true;
        if (running == 0)
            Close();
    }

    internal void Enter()
    {
        ObjectDisposedException.ThrowIf(isClosing, this);
        running++;
    }

    internal void Leave()
    {
        if (--running == 0 && isClosing)
            Close();
    }

    void Close()
    {
        if (!IsOpen)
            return;
        // Finalizers of the scripts still run and may call us.
        lua_close(Main.L);
        main = default;
        // References that C# still holds keep this state, but not what its scripts used.
        Objects.Clear();
        self.Free();
    }

    /// <summary>From any thread.</summary>
    internal void ReleaseLater(int reference) => dropped.Enqueue(reference);

    /// <summary>Takes the error off the stack that a protected call left there.</summary>
    internal LuaScriptException TakeError()
    {
        var message = ToText(-1);
        Main.Pop();
        ReadTrace();
        var cause = Raised is { } raised && message.Contains(raised.Message, StringComparison.Ordinal) ? raised : null;
        Raised = null;
        return new(message, LastTrace, cause);
    }

    void ReadTrace()
    {
        Main.PushReference(Helpers.Trace);
        Main.GetItem(-1, 1);
        LastTrace = ToText(-1);
        Main.Pop(2);
    }
}
