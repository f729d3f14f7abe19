/*
 * Holds the matrix that places an entity's mesh when it is drawn.
 */
namespace VeltEngine.Entities;

public struct LocalToWorld : IComponent { public Matrix4x4 Value; }
