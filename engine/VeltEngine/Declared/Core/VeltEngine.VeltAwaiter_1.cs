/*
 * Gives await the same members as VeltAwaiter, except that GetResult returns the value of the
 * await expression.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public readonly struct VeltAwaiter<T> : ICriticalNotifyCompletion { public bool IsCompleted => throw null!; public T GetResult() => throw null!; public void OnCompleted(Action a) { } public void UnsafeOnCompleted(Action a) { } }
