/*
 * Struct string type over a Bytes128 field: a string converts in implicitly, while going back
 * takes a ToString call.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public struct FixedString128 : IEquatable<FixedString128> { Bytes128 data; public static implicit operator FixedString128(string s) => throw null!; public override readonly string ToString() => throw null!; public readonly bool Equals(FixedString128 o) => throw null!; }
