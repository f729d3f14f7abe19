namespace Halvor.Rendering;

/// <summary>Pictures that all oceans share.</summary>
public sealed class OceanResources : DataAsset
{
    /// <summary>Rows of colours over the depth: what is swallowed, what shines back, foam. Without it one is made.</summary>
    public Texture2D? defaultOceanRamp;
    public Texture2D? defaultFoamRamp, defaultFoamMap, defaultSurfaceMap;
    public Material? defaultOceanMaterial;
    public Mesh?[] defaultOceanMeshes = [];
}
