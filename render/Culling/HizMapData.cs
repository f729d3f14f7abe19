namespace Halvor.Rendering;

/// <summary>A picture of depths in ever coarser levels, and how it was seen.</summary>
public sealed class HizMapData
{
    Vector2Int sourceSize;

    public RenderTexture? hizMap { get; private set; }
    /// <summary>Width, height and number of levels.</summary>
    public Vector4 hizMapSize { get; private set; }
    /// <summary>From the world to the picture that the map was made of.</summary>
    public Matrix4x4 cameraProjMatrix { get; internal set; }
    public Vector3 cameraPosition { get; internal set; }

    internal Vector4 SourceSize => new(sourceSize.X, sourceSize.Y, (float)sourceSize.X / hizMap!.Width, (float)sourceSize.Y / hizMap.Height);

    /// <summary>A side of the map for a picture; it has no more levels than leave two texels.</summary>
    internal static (int Side, int Levels) SizeFor(Vector2Int picture)
    {
        var side = (int)Math.Min(Math.Min(PowerAbove(picture.X / 2), PowerAbove(picture.Y / 2)), ZHizMap.MAX_HIZ_SIZE);
        return (side, Math.Max(int.Log2(side), 1));

        static uint PowerAbove(int half) => System.Numerics.BitOperations.RoundUpToPowerOf2((uint)Math.Max(half, 1));
    }

    internal void Fit(Vector2Int picture)
    {
        if (hizMap is not null && picture == sourceSize)
            return;
        sourceSize = picture;
        var (side, levels) = SizeFor(picture);
        if (hizMap?.Width == side)
            return;
        Release();
        // Half numbers cannot tell apart what is farther than a few steps.
        hizMap = new(new() { Width = side, Height = side, Format = GraphicsFormat.R32_SFloat, Mips = levels > 1, MipCount = levels, RandomWrite = true }) { Name = "_HizMap", Filter = FilterMode.Point };
        hizMap.Create();
        hizMapSize = new(side, side, levels, 0);
    }

    internal void Release()
    {
        hizMap?.Release();
        hizMap = null;
    }
}
