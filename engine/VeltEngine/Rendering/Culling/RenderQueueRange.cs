/*
 * Holds a span of queue numbers; 2500 still counts as opaque, 2501 is the first transparent.
 */
namespace VeltEngine;

/// <summary>Both ends belong to it.</summary>
public readonly record struct RenderQueueRange(int From, int To)
{
    public static readonly RenderQueueRange All = new(0, 5000), Opaque = new(0, 2500), Transparent = new(2501, 5000);

    internal bool Contains(int queue) => queue >= From && queue <= To;
}
