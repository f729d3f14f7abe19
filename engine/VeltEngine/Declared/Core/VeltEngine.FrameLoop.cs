/*
 * Reads and replaces the tree of frame steps through its root.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public static class FrameLoop { public static FrameStep Get() => throw null!; public static void Set(FrameStep root) => throw null!; }
