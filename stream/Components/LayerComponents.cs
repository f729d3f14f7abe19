using VeltEngine.Entities;

namespace Orvex.Streaming.Quarn;

// Layers switch their members together; groups show one object in place of many.

public record struct LayerBaseInfoComponent(uint Token) : IComponent;
public struct LayerInnerComponent : IComponent;
public record struct LayerParkourComponent(short InternalToken) : IComponent;
public record struct LayerStoryComponent(short InternalToken) : IComponent;

/// <param name="SwitchDistance">Squared.</param>
/// <param name="Uuid">Of the stand-in.</param>
public record struct HlodInfoComponent(uint Token, float SwitchDistance, Vector3 Center, uint Uuid) : IComponent;

public record struct HlodProxyComponent(Entity Value) : IComponent;

/// <param name="Value">The stand-in is shown, or about to be.</param>
public record struct HlodStateComponent(bool Value) : IComponent;

public record struct HlodChildBufferComponent(Entity Value) : IBufferElement;

/// <param name="DelayFrame">Frames to wait before the stand-in may go.</param>
public record struct HlodSyncDelayComponent(int DelayFrame) : IComponent;

/// <summary>Both sides are there until the new one is loaded.</summary>
public struct HlodStateChangeComponent : IComponent;
