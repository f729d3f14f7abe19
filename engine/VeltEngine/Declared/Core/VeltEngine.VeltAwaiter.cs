/*
 * Gives await the members it looks for on an operation without a result: a completion check,
 * continuation registration and GetResult.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public readonly struct VeltAwaiter : ICriticalNotifyCompletion { public bool IsCompleted => throw null!; public void GetResult() { } public void OnCompleted(Action a) { } public void UnsafeOnCompleted(Action a) { } }
