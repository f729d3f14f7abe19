/*
 * Base of the texture types, holding size, format and sampling state; sampling can be changed,
 * size and format are read-only.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public abstract class Texture : VeltObject
{
    public int Width => throw null!;
    public int Height => throw null!;
    public int MipCount => throw null!;
    public int AnisoLevel { get; set; }
    public float MipBias { get; set; }
    public TextureDimension Dimension => throw null!;
    public GraphicsFormat Format => throw null!;
    public FilterMode Filter { get; set; }
    public TextureWrap Wrap { get; set; }
    /// <summary>
    /// This and the two members below are static and describe textures as a whole.
    /// </summary>
    public static long MemoryInUse => throw null!;
    public static int StreamingLoading => throw null!;
    public static IEnumerable<Texture> Loaded => throw null!;
}
