namespace Halvor.Rendering;

/// <summary>What is drawn with until it gets a material of its own.</summary>
[Serializable]
public sealed class MaterialResources
{
    public Material? defaultMaterialLit, defaultMaterialUI, defaultMaterialTerrain, defaultMaterialEffect;
}
