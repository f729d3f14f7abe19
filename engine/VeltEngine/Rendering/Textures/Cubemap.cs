namespace VeltEngine;

/// <summary>Six faces in the order of <see cref="CubeFace"/>.</summary>
public sealed class Cubemap : Texture
{
    readonly SlicedPixels pixels;

    internal Cubemap(int size, GraphicsFormat f, bool mips)
    {
        (Width, Height, Slices, Format, Dimension) = (size, size, 6, f, TextureDimension.Cube);
        MipCount = mips ? FullMipCount(size, size) : 1;
        pixels = new SlicedPixels(this, GlFormat.Of(f));
    }

    /// <summary>One gray texel a face: what objects reflect where no probe is near.</summary>
    public static Cubemap Default { get; } = MakeDefault();

    /// <summary>How shaders scale the stored values: as they are.</summary>
    public static Vector4 DefaultDecode => new(1, 1, 0, 0);

    internal void SetFace(CubeFace face, ReadOnlySpan<byte> data, int mip = 0) => pixels.Set(data, (int)face, mip);
    internal void Apply(bool updateMips = true, bool dropCpuCopy = false) => pixels.Apply(updateMips, dropCpuCopy);

    private protected override void Realize()
    {
        SetHandle(Allocate(GlFormat.Of(Format), MipCount));
        pixels.Upload();
    }

    static Cubemap MakeDefault()
    {
        var cube = new Cubemap(1, GraphicsFormat.R8G8B8A8_UNorm, false) { Name = "gray cube" };
        for (var face = CubeFace.PositiveX; face <= CubeFace.NegativeZ; face++)
            cube.SetFace(face, [55, 55, 55, 255]);
        cube.Apply(updateMips: false);
        return cube;
    }
}
