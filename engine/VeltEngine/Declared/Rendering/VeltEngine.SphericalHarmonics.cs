/*
 * Lighting coefficients, addressed by channel first and coefficient second.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public struct SphericalHarmonics { public float this[int channel, int coefficient] { readonly get => throw null!; set => throw null!; } }
