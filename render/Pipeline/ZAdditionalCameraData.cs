namespace Halvor.Rendering;

/// <summary>Says which list of passes draws the camera of the same object; without it the scene's list does.</summary>
public sealed class ZAdditionalCameraData : VeltBehaviour
{
    [SerializeField] ZCameraRenderType m_CameraType;

    public ZCameraRenderType cameraRenderType { get => m_CameraType; set => m_CameraType = value; }
}
