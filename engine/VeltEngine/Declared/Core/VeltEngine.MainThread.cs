/*
 * Exposes the main thread's SynchronizationContext, through which other threads can post work.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public static class MainThread { public static SynchronizationContext Context => throw null!; }
