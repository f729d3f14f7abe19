/*
 * Bounds are inclusive: Opaque ends at 2500 and Transparent starts at 2501.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public readonly record struct RenderQueueRange(int From, int To) { public static readonly RenderQueueRange All = new(0, 5000), Opaque = new(0, 2500), Transparent = new(2501, 5000); }
