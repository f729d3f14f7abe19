/*
 * Calls static platform members by name. Without a type argument, CallStatic binds to the void
 * overload. A lone bare null becomes a null args array, not one null argument.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace VeltEngine.Platform;

public sealed class PlatformClass : IDisposable { public PlatformClass(string name) { } public T CallStatic<T>(string method, params object?[] args) => throw null!; public void CallStatic(string method, params object?[] args) => throw null!; public T GetStatic<T>(string field) => throw null!; public void Dispose() { } }
