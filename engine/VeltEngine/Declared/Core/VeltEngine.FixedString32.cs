/*
 * Struct string type over a Bytes32 field; it declares no == operator, so two values are compared
 * through Equals.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public struct FixedString32 : IEquatable<FixedString32> { Bytes32 data; public static implicit operator FixedString32(string s) => throw null!; public override readonly string ToString() => throw null!; public readonly bool Equals(FixedString32 o) => throw null!; }
