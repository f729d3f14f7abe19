using VeltEngine.Entities;

namespace Orvex.Streaming.Quarn;

// Levels of detail: what an object has of them, and the entities that stand for those it shows or loads.

/// <param name="Level">Wanted; -1 for none.</param>
public record struct LodLevelComponent(sbyte Level) : IComponent;

/// <param name="Offset">The first of its distances.</param>
/// <param name="LodSize">Scales them.</param>
/// <param name="LowQualityOffset">The finest level in low quality.</param>
public record struct LodConfigComponent(int Offset, float LodSize, byte Count, sbyte LowQualityOffset) : IComponent;

public record struct LodResourceLinkComponent(Entity ActiveLod, Entity LoadingLod, sbyte ActiveLevel, sbyte LoadingLevel) : IComponent
{
    public static readonly LodResourceLinkComponent None = new(Entity.Null, Entity.Null, -1, -1);
}

/// <param name="LodData">Its place among the levels of the scene.</param>
public record struct LodResourceIndexComponent(int LodData) : IComponent;

public record struct RenderersLinkGroup(Entity Value) : IBufferElement;

/// <summary>All that the level needs has come, or failed.</summary>
public struct LoadingCompleteComponent : IComponent, IEnableable;

/// <summary>The level has still to take its place at its object.</summary>
public record struct LodLoadingFinishPostBindingComponent(Entity Target) : IComponent, IEnableable;

/// <summary>The level goes, with its renderers.</summary>
public struct LodPostDestroyComponent : IComponent, IEnableable;
