/*
 * Holds what Ocean.Init reads to choose its reflection; the cubemap is sent only when refType is
 * Cubemap.
 */
namespace Halvor.Rendering;

/// <summary>What an ocean mirrors.</summary>
public sealed class OceanSettingsData : DataAsset
{
    public ReflectionType refType = ReflectionType.PlanarReflection;
    public Cubemap? cubemapRefType;
    public GeometryType oceanGeomType;
    public bool isInfinite;
    public Vector4 originOffset = new(0, 0, 500, 500);
}
