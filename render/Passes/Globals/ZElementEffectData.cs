/*
 * Holds a colour, a texture and its numbers as an asset, without logic.
 */
namespace Halvor.Rendering;

public sealed class ZElementEffectData : DataAsset
{
    public Color ElementColor = Color.White;
    public Texture2D? ElementTex;
    public Vector4 ElemenTex_ST = new(1, 1, 0, 0), ElementParms;
}
