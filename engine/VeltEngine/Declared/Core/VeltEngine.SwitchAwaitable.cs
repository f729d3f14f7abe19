/*
 * Can be awaited directly, because await needs only a suitable GetAwaiter.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public readonly struct SwitchAwaitable { public VeltAwaiter GetAwaiter() => throw null!; }
