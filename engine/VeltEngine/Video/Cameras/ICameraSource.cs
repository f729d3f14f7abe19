namespace VeltEngine;

/// <summary>Finds cameras and switches them on.</summary>
public interface ICameraSource
{
    IReadOnlyList<CameraDevice> Devices { get; }

    /// <summary>The size is a wish. Null when the camera is gone or in use.</summary>
    ICameraFeed? Open(string device, int width, int height);
}
