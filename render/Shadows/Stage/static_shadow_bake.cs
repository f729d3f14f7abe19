namespace Halvor.Rendering;

/// <summary>What the shadows of a scene that never move are made from.</summary>
public sealed class static_shadow_bake : VeltBehaviour
{
    public MeshFilter? BakeStaticShadowMeshFilter;
    public ComputeShader? BakeStaticShadowComputer;
    public List<Mesh?> BakeStaticShadowMeshs = [];
}
