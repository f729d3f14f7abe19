namespace VeltEngine.Entities;

/// <summary>Round the mesh, in its own units.</summary>
public struct RenderBounds : IComponent { public Bounds Value; }
