/*
 * Hands out untyped pointers to requested memory, with alignment 16 by default.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public static unsafe class FrameMemory { public static void* Alloc(int size, int align = 16) => throw null!; }
