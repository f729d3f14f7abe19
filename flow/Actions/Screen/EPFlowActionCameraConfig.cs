/*
 * Switches the camera to a configured position state, or merely finishes if the record or the
 * camera manager is missing.
 */
using Orvex.ZGame;
using static Orvex.ZGame.CameraDefine;

namespace Weftwright.Logic;

public partial class EPFlowActionCameraConfig
{
    public override void OnEnter()
    {
        base.OnEnter();
        if (res != null && CameraManager.IsInitialized)
            CameraManager.Instance.CameraInvoke(ECameraState.Position, true, [res.cameraConfigId]);
        SetToFinish();
    }
}
