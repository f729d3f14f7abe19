/*
 * Cube texture type with a shared default and its decode vector.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public sealed class Cubemap : Texture { public static Cubemap Default => throw null!; public static Vector4 DefaultDecode => throw null!; }
