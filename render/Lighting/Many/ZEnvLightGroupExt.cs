namespace Halvor.Rendering;

/// <summary>Notes which lights belong together, for whoever arranges a scene.</summary>
public sealed class ZEnvLightGroupExt : VeltBehaviour
{
    public Transform? LightGroup;
    public Light?[] MultiLights = [];
    public int Index;
}
