/*
 * Builds a 64 by 64 map of lamp numbers on the processor and copies it to a texture. Call Begin,
 * then Write once for each lamp, then Finish; Clear destroys the texture, and a later Finish makes
 * a new one.
 */
namespace Halvor.Rendering;

/// <summary>A picture of the ground round the camera. Each texel names up to four lamps, counted from 1, that shine there most.</summary>
sealed class LightAreaTex
{
    public const int Side = 64;
    const int Slots = 4;

    /// <summary>
    /// 0 marks an empty slot, so numbers must lie between 1 and 255 to fit a byte.
    /// </summary>
    readonly byte[] indexBuffer_ = new byte[Side * Side * Slots];
    readonly float[] weightBuffer_ = new float[Side * Side * Slots];
    Texture2D? texture2D_;

    public ReadOnlySpan<byte> Texels => indexBuffer_;

    /// <summary>
    /// Weights may stay stale, since a slot's weight is read only after its number has been written
    /// anew.
    /// </summary>
    public void Begin() => Array.Clear(indexBuffer_);

    public void Write(int number, in MultiLightInfo info)
    {
        // Bounds are in texels, with the upper ones excluded. They must lie within 0 to 64, as
        // nothing clips them here.
        float width = info.xMax - info.xMin, height = info.zMax - info.zMin;
        var center = new Vector2(info.xMin + width / 2, info.zMin + height / 2);
        // This is the square of half the diagonal: 6 by 8 texels give 100 / 4 = 25, a radius of 5.
        var radius = MathF.Max((width * width + height * height) / 4, 1);
        for (var z = info.zMin; z < info.zMax; z++)
            for (var x = info.xMin; x < info.xMax; x++)
            {
                var far = (new Vector2(x + 0.5f, z + 0.5f) - center).SquaredLength;
                // At 2 texels from the middle of that area, far is 4 and the weight is (1 - 0.4) /
                // 4 = 0.15 times the intensity. The lower limit of 1 keeps the middle from growing
                // without bound.
                Write((z * Side + x) * Slots, number, (1 - MathF.Sqrt(far / radius)) * info.intensity / MathF.Max(far, 1));
            }
    }

    public Texture2D Finish()
    {
        texture2D_ ??= new Texture2D(Side, Side, TextureFormat.RGBA32, mips: false, linear: true) { Name = nameof(LightAreaTex), Filter = FilterMode.Point, Wrap = TextureWrap.Clamp };
        texture2D_.SetPixels<byte>(indexBuffer_);
        texture2D_.Apply(updateMips: false);
        return texture2D_;
    }

    public void Clear()
    {
        if (texture2D_ is not null)
            VeltObject.Destroy(texture2D_);
        texture2D_ = null;
    }

    /// <summary>The weakest makes room.</summary>
    void Write(int cell, int number, float weight)
    {
        var weakest = cell;
        for (var slot = cell; slot < cell + Slots; slot++)
        {
            if (indexBuffer_[slot] == 0)
            {
                (indexBuffer_[slot], weightBuffer_[slot]) = ((byte)number, weight);
                return;
            }
            if (weightBuffer_[slot] < weightBuffer_[weakest])
                weakest = slot;
        }
        // On a tie the lamp written earlier stays.
        if (weightBuffer_[weakest] < weight)
            (indexBuffer_[weakest], weightBuffer_[weakest]) = ((byte)number, weight);
    }
}
