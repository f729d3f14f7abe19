namespace Halvor.Rendering;

/// <summary>Pictures of the ground from above, each in a slice of its own: first all rings of the main ground, then those of the other.</summary>
sealed class VirtualTextureAtlas
{
    readonly RenderTargetId[] targets = new RenderTargetId[2];

    public VirtualTextureAtlas(int size, int rings, int slices)
    {
        (Size, Rings, Slices) = (size, rings, slices);
        ColorRT = Make("g_TerrainColorVT", srgb: true);
        NormalRT = Make("g_TerrainNormalVT", srgb: false);
    }

    public int Size { get; }
    public int Rings { get; }
    public int Slices { get; }
    public RenderTexture ColorRT { get; }
    /// <summary>How the ground slopes, and what stands before the sun.</summary>
    public RenderTexture NormalRT { get; }

    public RenderTargetId[] TargetsOf(int ring, int slice)
    {
        targets[0] = new(ColorRT, 0, slice * Rings + ring);
        targets[1] = new(NormalRT, 0, slice * Rings + ring);
        return targets;
    }

    public void Clear()
    {
        RenderTexture.ReleaseTemporary(ColorRT);
        RenderTexture.ReleaseTemporary(NormalRT);
    }

    RenderTexture Make(string name, bool srgb)
    {
        var texture = RenderTexture.GetTemporary(new()
        {
            Width = Size, Height = Size, Slices = Rings * Slices, Dimension = TextureDimension.Tex2DArray, Format = GraphicsFormat.R8G8B8A8_UNorm, Srgb = srgb, Mips = true, AutoMips = true,
        });
        (texture.Name, texture.Filter, texture.AnisoLevel) = (name, FilterMode.Trilinear, 4);
        return texture;
    }
}
