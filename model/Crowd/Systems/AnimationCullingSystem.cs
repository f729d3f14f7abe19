using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>Finds the bodies that no camera and no light had in view lately: they need no pose.</summary>
[InGroup(typeof(SimulationGroup)), Before(typeof(AnimationProcessSystem))]
public sealed class AnimationCullingSystem : EntitySystem
{
    /// <summary>Views are drawn after the poses, so what they saw in the last frame counts.</summary>
    const int Frames = 2;

    EntityQuery bodies = null!;

    protected override void OnCreate() => bodies = Store.Query().All<LinkedGroup>().Present<CullAnimationsTag>().Build();

    protected override void OnUpdate()
    {
        var seen = Store.Lookup<LastSeen>();
        foreach (var chunk in bodies)
            foreach (var i in chunk)
                chunk.SetEnabled<CullAnimationsTag>(i, IsUnseen(chunk.Buffer<LinkedGroup>(i).AsSpan(), seen));
    }

    /// <summary>One who shows nothing yet may carry others that do.</summary>
    static bool IsUnseen(ReadOnlySpan<LinkedGroup> renderers, Lookup<LastSeen> seen)
    {
        foreach (var renderer in renderers)
            if (Time.FrameCount - seen[renderer.Value].Frame < Frames)
                return false;
        return !renderers.IsEmpty;
    }
}
