/*
 * Immutable 128-bit hash in two ulongs; record equality compares both halves.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public readonly record struct Hash128(ulong Low, ulong High) { public static Hash128 Compute(ReadOnlySpan<byte> data) => throw null!; }
