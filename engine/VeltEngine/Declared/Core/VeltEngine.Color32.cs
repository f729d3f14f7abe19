/*
 * Byte-per-channel colour with value equality, converting implicitly to and from Color.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public record struct Color32(byte R, byte G, byte B, byte A) { public static implicit operator Color(Color32 c) => throw null!; public static implicit operator Color32(Color c) => throw null!; }
