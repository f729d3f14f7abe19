/*
 * Struct string type over a Bytes512 field: assigning a string needs no cast, and comparison goes
 * through the typed Equals.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public struct FixedString512 : IEquatable<FixedString512> { Bytes512 data; public static implicit operator FixedString512(string s) => throw null!; public override readonly string ToString() => throw null!; public readonly bool Equals(FixedString512 o) => throw null!; }
