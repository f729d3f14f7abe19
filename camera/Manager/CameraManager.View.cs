using VeltEngine;

namespace Orvex.ZGame;

partial class CameraManager
{
    /// <summary>Whether a place of the world is in the picture, hidden or not.</summary>
    public bool CheckPointInCameraView(Vector3 pos) =>
        Camera.Main is { } camera && camera && camera.WorldToViewport(pos) is { X: >= 0 and <= 1, Y: >= 0 and <= 1, Z: >= 0 };
}
