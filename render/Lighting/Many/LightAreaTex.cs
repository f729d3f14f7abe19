namespace Halvor.Rendering;

/// <summary>A picture of the ground round the camera. Each texel names up to four lamps, counted from 1, that shine there most.</summary>
sealed class LightAreaTex
{
    public const int Side = 64;
    const int Slots = 4;

    readonly byte[] indexBuffer_ = new byte[Side * Side * Slots], shown = new byte[Side * Side * Slots];
    readonly float[] weightBuffer_ = new float[Side * Side * Slots];
    Texture2D? texture2D_;

    public ReadOnlySpan<byte> Texels => indexBuffer_;

    public void Begin() => Array.Clear(indexBuffer_);

    /// <param name="center">In cells, like the radius.</param>
    public void Write(int number, Vector2 center, float radius, float intensity)
    {
        int left = Math.Max((int)MathF.Floor(center.X - radius), 0), right = Math.Min((int)MathF.Ceiling(center.X + radius), Side),
            below = Math.Max((int)MathF.Floor(center.Y - radius), 0), above = Math.Min((int)MathF.Ceiling(center.Y + radius), Side);
        // A cell counts as soon as its nearest corner is reached.
        var reach = radius + 0.71f;
        for (var z = below; z < above; z++)
            for (var x = left; x < right; x++)
            {
                var far = (new Vector2(x + 0.5f, z + 0.5f) - center).Length;
                if (far < reach)
                    Write((z * Side + x) * Slots, number, (1 - far / reach) * intensity / MathF.Max(far * far, 1));
            }
    }

    public Texture2D Finish()
    {
        if (texture2D_ is not null && indexBuffer_.AsSpan().SequenceEqual(shown))
            return texture2D_;
        texture2D_ ??= new Texture2D(Side, Side, TextureFormat.RGBA32, mips: false, linear: true) { Name = nameof(LightAreaTex), Filter = FilterMode.Point, Wrap = TextureWrap.Clamp };
        indexBuffer_.CopyTo(shown, 0);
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
        if (weightBuffer_[weakest] < weight)
            (indexBuffer_[weakest], weightBuffer_[weakest]) = ((byte)number, weight);
    }
}
