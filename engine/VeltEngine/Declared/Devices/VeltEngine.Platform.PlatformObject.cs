/*
 * Calls instance members by name. Passing a string[] alone spreads its elements as separate
 * arguments; cast it to object to send one.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace VeltEngine.Platform;

public class PlatformObject : IDisposable { public PlatformObject(string className, params object?[] args) { } public T Call<T>(string method, params object?[] args) => throw null!; public void Call(string method, params object?[] args) => throw null!; public void Dispose() { } }
