/*
 * Declares the script state that C# code works with. It is created with a LuaLoader and disposed
 * by its owner, and its members register types and functions, fetch script values and drive the
 * beats of a frame.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine.Lua;

public sealed unsafe class LuaState : IDisposable
{
    public LuaState(LuaLoader loader) { }
    public void Start() => throw null!;
    /// <summary>
    /// Static, so the handlers belong to no single state; each receives the state to work on as its
    /// argument.
    /// </summary>
    public static List<Action<LuaState>> BindHandlers => throw null!;
    public void BeginModule(string? name) => throw null!;
    public void EndModule() => throw null!;
    public void RegisterClass(Type t, Type? baseType = null, string? name = null) => throw null!;
    public void RegisterEnum(Type t) => throw null!;
    public void RegisterStatic(Type t) => throw null!;
    public void RegisterDelegate(Type t) => throw null!;
    /// <summary>
    /// Takes a native function pointer, not a delegate: a C# method must be static and marked
    /// UnmanagedCallersOnly with the Cdecl convention, and no exception may leave it.
    /// </summary>
    public void RegisterFunction(string name, delegate* unmanaged[Cdecl]<nint, int> f) => throw null!;
    public void Preload(string module, Func<LuaState, int> opener) => throw null!;
    public void PreloadLazy(string module, Type t) => throw null!;
    public LuaTable? Require(string module) => throw null!;
    /// <summary>
    /// The result may be null, so callers check it before use.
    /// </summary>
    public LuaTable? GetTable(string dotted) => throw null!;
    public LuaFunction? GetFunction(string dotted) => throw null!;
    public bool CallGlobalIfPresent(string name) => throw null!;
    public int BeatUpdate(float dt, float unscaled) => throw null!;
    public int BeatLateUpdate() => throw null!;
    public int BeatFixedUpdate(float dt) => throw null!;
    public void CollectReferences() => throw null!;
    public void StepLate() => throw null!;
    public int Gc(int what, int data) => throw null!;
    public void SetTop(int n) => throw null!;
    public void Pop(int n) => throw null!;
    public string ToText(int index) => throw null!;
    public void RefreshDelegates() => throw null!;
    public string LastTrace => throw null!;
    public void BindWaits(VeltBehaviour host) => throw null!;
    public void Dispose() => throw null!;
}
