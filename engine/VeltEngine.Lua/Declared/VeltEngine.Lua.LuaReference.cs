/*
 * Gives LuaFunction and LuaTable their common base, which makes both disposable.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine.Lua;

public abstract class LuaReference : IDisposable { public LuaReference AddReference() => throw null!; public void Dispose() => throw null!; }
