/*
 * Declares a script's table for C# code, with typed values under text or integer keys; what Get
 * returns may be null.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine.Lua;

public sealed class LuaTable : LuaReference { public T? Get<T>(string key) => throw null!; public T? Get<T>(int index) => throw null!; public void Set<T>(string key, T v) => throw null!; public void Set<T>(int index, T v) => throw null!; public void RawSet<K, T>(K key, T v) => throw null!; public int Length => throw null!; }
