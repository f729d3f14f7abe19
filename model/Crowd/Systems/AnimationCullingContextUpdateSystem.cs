/*
 * Rebuilds the one Context that AnimationCullingSystem holds on to. Without a config it stays as
 * it was, and that system culls nobody.
 */
using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>Knows what can be seen in this frame.</summary>
[InGroup(typeof(PreLateUpdateGroup)), After(typeof(ECSModelSyncSystem))]
public sealed class AnimationCullingContextUpdateSystem : EntitySystem
{
    internal AnimationCullingContext Context { get; } = new();

    protected override void OnUpdate()
    {
        if (AnimationCullingConfig.Instance is { } config)
            Context.Build(config);
    }
}
