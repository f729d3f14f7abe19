/*
 * Holds the textures, tiling and surface values of one ground layer; in ZTerrainData, layer 5 is
 * weighed by layerMasks[1].
 */
using VeltEngine;

namespace Orvex.ZGame;

[Serializable]
public sealed class ZTerrainLayer
{
    public string name = "";
    public Texture2D? diffuseTexture, normalMapTexture, maskMapTexture;
    public Vector2 tileSize, tileOffset;
    public Color specular;
    public float metallic, smoothness, normalScale;
    public Vector4 diffuseRemapMin, diffuseRemapMax, maskMapRemapMin, maskMapRemapMax;
}
