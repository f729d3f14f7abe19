using Orvex.ZGame;
using VeltEngine;

namespace Orvex.ZUi;

/// <summary>Stays as high and as far as it was set against the camera.</summary>
public sealed class ZUnrealSceneGoPositionUpdater : VeltBehaviour
{
    const float Moved = 0.0001f;

    public float cameraOffestY_, cameraOffestZ_;
    Vector3 lastCameraPos_;

    protected override void LateUpdate()
    {
        if (CameraManager.Instance.MainCamTrans is not { } camera || (camera.Position - lastCameraPos_).SquaredLength < Moved)
            return;
        lastCameraPos_ = camera.Position;
        Transform.Position = new(Transform.Position.X, lastCameraPos_.Y + cameraOffestY_, lastCameraPos_.Z + cameraOffestZ_);
    }
}
