namespace VeltEngine;

/// <summary>What a camera of this machine sees, as a texture.</summary>
public sealed class DeviceCamera(string device, int width, int height) : IDisposable
{
    ICameraFeed? feed;

    /// <summary>The system, unless a test has pictures of its own.</summary>
    public static ICameraSource Source { get; set; } = new SystemCameras();

    public static IReadOnlyList<CameraDevice> Devices => Source.Devices;

    /// <summary>It gets the size of the pictures with the first of them.</summary>
    public Texture2D Texture { get; } = new(width, height, TextureFormat.RGBA32, mips: false) { Name = device };

    public bool IsPlaying => feed != null;
    public int VideoRotationAngle => feed?.RotationAngle ?? 0;
    public bool VideoVerticallyMirrored => feed is { IsVerticallyMirrored: true };

    public void Play() => feed ??= Source.Open(device, Texture.Width, Texture.Height);

    public void Stop()
    {
        feed?.Dispose();
        feed = null;
    }

    /// <summary>Shows the latest picture.</summary>
    /// <returns>Whether it is a new one.</returns>
    public bool Refresh()
    {
        if (feed?.Take() is not { } picture)
            return false;
        if ((picture.Width, picture.Height) == (Texture.Width, Texture.Height))
        {
            Texture.SetPixels<byte>(picture.Texels);
            Texture.Apply();
        }
        else
            Texture.Replace(picture.Width, picture.Height, picture.Texels);
        return true;
    }

    public void Dispose()
    {
        Stop();
        VeltObject.Destroy(Texture);
    }
}
