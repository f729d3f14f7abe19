/*
 * Reflection probe whose custom baked texture may be null.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public sealed class ReflectionProbe : Behaviour { public Texture? CustomBaked { get; set; } public static void RefreshCache() => throw null!; }
