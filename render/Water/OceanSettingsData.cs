namespace Halvor.Rendering;

/// <summary>What an ocean mirrors.</summary>
public sealed class OceanSettingsData : DataAsset
{
    public ReflectionType refType = ReflectionType.PlanarReflection;
    public Cubemap? cubemapRefType;
}
