/*
 * Value handle for checking or awaiting the end of jobs; Combine turns several handles into one.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public readonly struct JobHandle { public bool IsCompleted => throw null!; public void Complete() => throw null!; public static JobHandle Combine(params ReadOnlySpan<JobHandle> handles) => throw null!; }
