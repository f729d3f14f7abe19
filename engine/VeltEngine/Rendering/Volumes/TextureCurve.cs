/*
 * Samples a keyframe curve at even steps into a texture one texel high. Each read of Texture
 * hashes the keys and refills the texture if the hash differs, so edited keys show only when
 * Texture is read again.
 */
namespace VeltEngine;

/// <summary>A curve that shaders read from a texture of 128 texels.</summary>
public sealed class TextureCurve(KeyframeCurve c, float zero, bool loop, Vector2 range)
{
    const int Samples = 128;

    Texture2D? texture;
    int keysInTexture;

    public KeyframeCurve Curve => c;
    /// <summary>The value everywhere when the curve has no keys.</summary>
    public float Zero => zero;
    public bool Loop => loop;
    public Vector2 Range => range;

    /// <summary>Made again when the curve has changed.</summary>
    public Texture2D Texture
    {
        get
        {
            var keys = HashOf(c);
            if (texture is null || keys != keysInTexture)
                Fill();
            keysInTexture = keys;
            return texture!;
        }
    }

    void Fill()
    {
        // The same texture is refilled, so those who hold it see the new curve.
        texture ??= new Texture2D(Samples, 1, GraphicsFormat.R16_SFloat) { Name = "curve", Wrap = loop ? TextureWrap.Repeat : TextureWrap.Clamp };
        var texels = texture.GetPixels<Half>();
        // Dividing by Samples - 1 puts both ends of the range on texels: i = 0 reads range.X and i
        // = 127 reads range.Y.
        for (var i = 0; i < Samples; i++)
            texels[i] = (Half)(c.Length == 0 ? zero : c.Evaluate(range.X + (range.Y - range.X) * i / (Samples - 1)));
        texture.Apply();
    }

    static int HashOf(KeyframeCurve curve)
    {
        var hash = new HashCode();
        for (var i = 0; i < curve.Length; i++)
            hash.AddBytes(System.Runtime.InteropServices.MemoryMarshal.AsBytes(new ReadOnlySpan<Keyframe>([curve[i]])));
        return hash.ToHashCode();
    }
}
