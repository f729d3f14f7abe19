using VeltEngine.Entities;

namespace Orvex.Streaming.Quarn;

// What every streamed object has.

/// <param name="DataIndex">Its template.</param>
public record struct InfoComponent(uint Uuid, int DataIndex) : IComponent;

public record struct SphereBoundsComponent(Vector3 Center, float Radius) : IComponent;

/// <summary>The object is switched on.</summary>
public struct ValidComponent : IComponent;

/// <summary>It was switched on or off, and nobody has looked since.</summary>
public struct ValidStateChangeComponent : IComponent, IEnableable;

/// <summary>What is wanted of the object has changed, and has still to be carried out.</summary>
public struct LodLevelDirtyComponent : IComponent, IEnableable;

/// <summary>Objects: they want to be shown. Levels: their renderers are made.</summary>
public struct PersistentComponent : IComponent, IEnableable;

/// <summary>Marks all that streaming owns.</summary>
/// <param name="BelongUuid">The object that a level or renderer is part of.</param>
public record struct StreamingTag(uint BelongUuid) : IComponent;

/// <summary>The object is made from a template of its own.</summary>
public struct RawComponent : IComponent;

/// <summary>A raw object that the camera sees.</summary>
public struct HizCullComponent : IComponent, IEnableable;

public record struct FxComponent(ushort LoadingDistance) : IComponent;

public record struct FloatingComponent(EFloatingType FloatingType) : IComponent;
