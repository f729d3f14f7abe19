/*
 * Shader variant set; a small atMost splits warming into steps.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public sealed class ShaderVariants : VeltObject { public int Count => throw null!; public bool WarmUp(int atMost = int.MaxValue) => throw null!; }
