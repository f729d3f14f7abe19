namespace Halvor.Rendering;

/// <summary>Knows the plants that stand in a scene by themselves: each looks like one of its templates.</summary>
public sealed class ZVegetationFilter : DataAsset
{
    public List<Scenode> VegetationTmplets = [], DetailVegetationTmplets = [], DetailVegetationTmpletsEditorOnly = [];

    public List<Scenode> GetVegetationTmplets() => VegetationTmplets;

    public bool IsValidVegetation(MeshRenderer meshRenderer) =>
        IsAmong(VegetationTmplets, meshRenderer.SharedMaterial, meshRenderer.GetComponentInChildren<MeshFilter>()?.SharedMesh);

    /// <summary>A small one, which only the better grades show.</summary>
    public bool IsDetailVegetation(Material? material, Mesh? mesh) => IsAmong(DetailVegetationTmplets, material, mesh);

    static bool IsAmong(List<Scenode> templates, Material? material, Mesh? mesh) => templates.Exists(template =>
        template.GetComponentInChildren<MeshRenderer>()?.SharedMaterial == material && template.GetComponentInChildren<MeshFilter>()?.SharedMesh == mesh);
}
