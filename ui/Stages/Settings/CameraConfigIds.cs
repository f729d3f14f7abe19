namespace Orvex.ZUi;

/// <summary>Templates of the camera that make one move.</summary>
[Serializable]
public sealed class CameraConfigIds
{
    public List<int> ids = [];
}
