using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>Finds the bodies that nobody sees: they need no pose.</summary>
[InGroup(typeof(PreLateUpdateGroup)), After(typeof(ECSModelSyncSystem))]
public sealed class AnimationCullingSystem : EntitySystem
{
    readonly CullingVolumes volumes = new();
    EntityQuery bodies = null!;

    protected override void OnCreate() => bodies = Store.Query().All<LinkedGroup>().Present<CullAnimationsTag>().Build();

    protected override void OnUpdate()
    {
        var config = AnimationCullingConfig.Instance;
        if (config != null)
            volumes.Build(config);
        var bounds = Store.Lookup<WorldRenderBounds>();
        foreach (var chunk in bodies)
            foreach (var i in chunk)
                chunk.SetEnabled<CullAnimationsTag>(i, config != null && IsUnseen(chunk.Buffer<LinkedGroup>(i).AsSpan(), bounds));
    }

    /// <summary>One who shows nothing yet may carry others that do.</summary>
    bool IsUnseen(ReadOnlySpan<LinkedGroup> renderers, Lookup<WorldRenderBounds> bounds)
    {
        foreach (var renderer in renderers)
            if (volumes.Touches(bounds[renderer.Value].Value))
                return false;
        return !renderers.IsEmpty;
    }
}
