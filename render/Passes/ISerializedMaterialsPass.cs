namespace Halvor.Rendering;

/// <summary>A pass that draws with materials of its asset.</summary>
public interface ISerializedMaterialsPass
{
    List<Material?> SerializedMaterials { get; }
}
