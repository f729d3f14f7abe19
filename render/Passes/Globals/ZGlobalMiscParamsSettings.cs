/*
 * Holds the height of the terrain as a single serialized number.
 */
namespace Halvor.Rendering;

[Serializable]
public sealed class ZGlobalMiscParamsSettings
{
    public float terrainHeight;
}
