namespace VeltEngine.Entities;

/// <summary>Entities that go when their owner is destroyed.</summary>
public struct LinkedGroup : IBufferElement { public Entity Value; }
