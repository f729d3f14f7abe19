namespace VeltEngine;

/// <summary>One part of a mesh at one place, drawn for something that is no renderer.</summary>
internal readonly struct MeshInstance(Mesh mesh, int subMesh, Material material, in Matrix4x4 world, in Bounds bounds, int layer = 0, uint renderingLayers = 1, ShadowCasting shadows = ShadowCasting.On)
{
    public readonly Mesh Mesh = mesh;
    public readonly Material Material = material;
    public readonly Matrix4x4 World = world;
    public readonly Vector3 Center = bounds.Center;
    public readonly int SubMesh = subMesh, Layer = layer;
    public readonly uint RenderingLayers = renderingLayers;
    public readonly ShadowCasting Shadows = shadows;
}
