/*
 * Switches CullAnimationsTag on for bodies none of whose renderers touch the culling context, and
 * off for the others, anew in each update. AnimationProcessSystem reads the tag; the bounds tested
 * are those AnimationApplicationSystem wrote last.
 */
using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>Finds the bodies that nobody sees: they need no pose.</summary>
[InGroup(typeof(PreLateUpdateGroup)), After(typeof(AnimationCullingContextUpdateSystem))]
public sealed class AnimationCullingSystem : EntitySystem
{
    AnimationCullingContext context = null!;
    EntityQuery bodies = null!;

    /// <summary>
    /// Present also finds bodies whose tag is off; otherwise it could not be switched on again.
    /// </summary>
    protected override void OnCreate() =>
        (context, bodies) = (World.GetOrCreate<AnimationCullingContextUpdateSystem>().Context, Store.Query().All<LinkedGroup>().Present<CullAnimationsTag>().Build());

    protected override void OnUpdate()
    {
        var culls = AnimationCullingConfig.Instance != null;
        var bounds = Store.Lookup<WorldRenderBounds>();
        foreach (var chunk in bodies)
            foreach (var i in chunk)
                chunk.SetEnabled<CullAnimationsTag>(i, culls && IsUnseen(chunk.Buffer<LinkedGroup>(i).AsSpan(), bounds));
    }

    /// <summary>One who shows nothing yet may carry others that do.</summary>
    bool IsUnseen(ReadOnlySpan<LinkedGroup> renderers, Lookup<WorldRenderBounds> bounds)
    {
        foreach (var renderer in renderers)
            if (context.Touches(bounds[renderer.Value].Value))
                return false;
        // A body without renderers counts as seen and keeps its pose up to date.
        return !renderers.IsEmpty;
    }
}
