/*
 * Lends out render textures and keeps returned ones with their graphics memory. Rent takes the
 * latest returned texture whose descriptor equals the request in every field, or makes a new one;
 * Return stamps it with the frame counter. EndFrame has to run once a frame, since it moves the
 * counter and releases what has waited too long.
 */
namespace VeltEngine;

/// <summary>Keeps released render textures for the next request of the same kind, and drops those that nobody wants.</summary>
internal static class RenderTexturePool
{
    const int UnusedFrames = 15;

    static readonly List<(RenderTexture Texture, int ReturnedAt)> free = [];
    static int frame;

    public static RenderTexture Rent(in RenderTextureDescriptor d)
    {
        for (var i = free.Count - 1; i >= 0; i--)
        {
            var texture = free[i].Texture;
            if (texture.Descriptor != d)
                continue;
            free.RemoveAt(i);
            // The last user may have changed these two. The texels are not cleared either, so a
            // renter must not count on their content.
            texture.Filter = FilterMode.Bilinear;
            texture.Wrap = TextureWrap.Clamp;
            return texture;
        }
        return new RenderTexture(d) { Name = "temporary" };
    }

    public static void Return(RenderTexture t)
    {
        // Taken back twice it would get two owners.
        foreach (var (texture, _) in free)
            if (ReferenceEquals(texture, t))
            {
                EngineConsole.LogWarning($"Temporary texture {t.Name} is given back a second time.");
                return;
            }
        free.Add((t, frame));
    }

    public static void EndFrame()
    {
        frame++;
        // Runs backwards so that a removal skips no entry. A texture returned at frame 100 goes
        // when the counter reaches 116.
        for (var i = free.Count - 1; i >= 0; i--)
            if (frame - free[i].ReturnedAt > UnusedFrames)
            {
                free[i].Texture.Release();
                free.RemoveAt(i);
            }
    }
}
