namespace VeltEngine.Entities;

/// <summary>The same in the world.</summary>
public struct WorldRenderBounds : IComponent { public Bounds Value; }
