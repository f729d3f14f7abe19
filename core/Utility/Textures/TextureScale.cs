using VeltEngine;

namespace Orvex.Utility;

public static class TextureScale
{
    /// <summary>A copy in another size, drawn by the device. It lies in memory only; the caller owns it.</summary>
    public static Texture2D ScaleTexture(Texture source, int targetWidth, int targetHeight)
    {
        var format = source.Format == GraphicsFormat.R8G8B8A8_UNorm ? source.Format : GraphicsFormat.R8G8B8A8_SRGB;
        var target = RenderTexture.GetTemporary(new() { Width = targetWidth, Height = targetHeight, Format = format });
        try
        {
            Graphics.Blit(source, target);
            return Read(target, new(0, 0, targetWidth, targetHeight));
        }
        finally
        {
            RenderTexture.ReleaseTemporary(target);
        }
    }

    /// <summary>Copies a part of a drawn picture into memory.</summary>
    public static Texture2D Read(RenderTexture drawn, Rect part)
    {
        var copy = new Texture2D((int)part.Width, (int)part.Height, drawn.Format);
        var active = RenderTexture.Active;
        RenderTexture.Active = drawn;
        copy.ReadPixels(part, 0, 0);
        RenderTexture.Active = active;
        return copy;
    }
}
