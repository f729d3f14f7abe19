namespace VeltEngine.Entities;

/// <summary>The first of the <see cref="SkinMatrices"/> that move the entity's mesh; below 0 while there are none.</summary>
public struct SkinPlace : IComponent { public int First; }
