/*
 * Struct string type over a Bytes64 field; the typed Equals lets generic collections compare
 * values without boxing them.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public struct FixedString64 : IEquatable<FixedString64> { Bytes64 data; public static implicit operator FixedString64(string s) => throw null!; public override readonly string ToString() => throw null!; public readonly bool Equals(FixedString64 o) => throw null!; }
