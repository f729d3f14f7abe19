namespace Halvor.Rendering;

/// <summary>One picture that can be laid over the screen.</summary>
public sealed class ZScreenEffectData : DataAsset
{
    public float Range;
    public Color MainColor = new(1, 0, 0);
    public Texture2D? NoiseTexture;
    public Vector2 Tiling = Vector2.One, Offset, Speed;
    public int UsePolar;
    public bool UseProportion;
}
