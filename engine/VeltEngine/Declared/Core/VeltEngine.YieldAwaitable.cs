/*
 * Lets await work on what VeltTask.Yield returns; the awaiter gives no value.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public readonly struct YieldAwaitable { public VeltAwaiter GetAwaiter() => throw null!; }
