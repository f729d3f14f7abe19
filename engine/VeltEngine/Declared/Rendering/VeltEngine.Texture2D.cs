/*
 * CPU-editable 2D texture: write pixels, then call Apply to send them on.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public sealed class Texture2D : Texture
{
    /// <summary>
    /// Mips default to true here but to false in the GraphicsFormat constructor, so state the
    /// argument when switching.
    /// </summary>
    public Texture2D(int w, int h, TextureFormat f, bool mips = true, bool linear = false) { }
    public Texture2D(int w, int h, GraphicsFormat f, bool mips = false) { }
    public void SetPixels<T>(ReadOnlySpan<T> data, int mip = 0) where T : unmanaged => throw null!;
    public Span<T> GetPixels<T>(int mip = 0) where T : unmanaged => throw null!;
    public Color SampleBilinear(float u, float v) => throw null!;
    public void LoadRaw(ReadOnlySpan<byte> allMips) => throw null!;
    public ReadOnlySpan<byte> GetRaw() => throw null!;
    /// <summary>
    /// Dropping the CPU copy suits textures that will not be edited or read again.
    /// </summary>
    public void Apply(bool updateMips = true, bool dropCpuCopy = false) => throw null!;
    public void ReadPixels(Rect source, int x, int y) => throw null!;
    public bool StreamsMips => throw null!;
    /// <summary>
    /// Undo a request with ClearRequestedMip.
    /// </summary>
    public int RequestedMip { get; set; }
    public void ClearRequestedMip() => throw null!;
    public static Texture2D White => throw null!;
    public static Texture2D Black => throw null!;
    public static Texture2D FlatNormal => throw null!;
}
