using DAraz;
using VeltEngine;
using static Orvex.ZGame.CameraDefine;

namespace Orvex.ZGame;

// While the player aims with the mouse the camera looks over his shoulder.
partial class ZIndicatorMgr
{
    const int CameraCancelMillSecond = 1000;

    ZCancelSource? cancelSource_;

    /// <summary>Of a camera that goes back in a moment; 0 for none.</summary>
    uint cameraCancelToken_;

    /// <summary>0 while it is not open.</summary>
    int cameraOpenId_;
    int cameraGenerateId_;

    /// <summary>By which whoever used the skill closes the camera.</summary>
    public int GetCameraId() => cameraOpenId_;

    /// <param name="cameraId">0 for whichever is open</param>
    public void CloseCamera(bool immediate, int cameraId)
    {
        if (cameraOpenId_ == 0 || cameraId != 0 && cameraId != cameraOpenId_)
            return;
        KeepCamera();
        if (immediate)
            doCloseCamera();
        else
            closeCameraAsync(cameraCancelToken_ = cancelSource_!.CreateToken()).Forget();
    }

    void openCamera()
    {
        if (Global.IndicatorCameraID.Length < 2)
            return;
        if (cameraOpenId_ != 0)
            KeepCamera();
        else
            CameraManager.Instance.CameraInvoke(ECameraState.Default, true, Global.IndicatorCameraID[0], 0);
        cameraOpenId_ = ++cameraGenerateId_;
    }

    void KeepCamera()
    {
        if (cameraCancelToken_ != 0)
            cancelSource_!.CancelToken(cameraCancelToken_);
        cameraCancelToken_ = 0;
    }

    async VeltTask closeCameraAsync(uint token)
    {
        await VeltTask.Delay(CameraCancelMillSecond);
        if (ZCancelSource.IsCanceled(token))
            return;
        ZCancelSource.ReleaseToken(token);
        doCloseCamera();
    }

    void doCloseCamera()
    {
        CameraManager.Instance.CameraInvoke(ECameraState.Default, true, Global.IndicatorCameraID[1], Global.IndicatorCameraID[0]);
        (cameraOpenId_, cameraCancelToken_) = (0, 0);
    }
}
