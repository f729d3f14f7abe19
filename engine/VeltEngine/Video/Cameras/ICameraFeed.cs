namespace VeltEngine;

/// <summary>A camera that is on until the end of this.</summary>
public interface ICameraFeed : IDisposable
{
    /// <summary>By how many degrees its pictures have to be turned to the right.</summary>
    int RotationAngle { get; }

    bool IsVerticallyMirrored { get; }

    /// <summary>The latest picture, or null when it was taken already.</summary>
    CameraPicture? Take();
}
