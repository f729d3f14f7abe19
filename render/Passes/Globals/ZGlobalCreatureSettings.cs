namespace Halvor.Rendering;

/// <summary>Outlines of characters. The lerps are how much of a part's own colour its outline keeps.</summary>
[Serializable]
public sealed class ZGlobalCreatureSettings
{
    public float OutlineWidth = 0.5f, OutlineColorLerp_Body = 0.85f, OutlineColorLerp_Face = 0.85f, OutlineColorLerp_Hair = 0.85f;
    public Texture2D? CreatureNoiseTexture;
}
