namespace VeltEngine.Entities;

/// <summary>What an entity looks like, by the numbers that <see cref="EntityRenderer"/> gave. Switched off, it is not drawn.</summary>
public struct MeshMaterial : IComponent, IEnableable { public uint Material, Mesh; public int SubMesh; }
