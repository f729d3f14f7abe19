using Halvor;
using Halvor.Table;
using Orvex.Core;
using static Orvex.ZGame.CameraDefine;

namespace Orvex.ZGame;

// While photos are taken, keys move the camera and a few buttons tell the scripts what the player wants.
partial class CameraFrameCtrl
{
    /// <summary>The tables give speeds for one of so many frames a second.</summary>
    const float SpeedRate = 60;

    readonly ZEventHandler onInputReady_;
    Vector2 joystickValue_;

    /// <summary>For offsets on phones and on desktops, for turning and for zooming.</summary>
    static NumberArray Speeds => ZGlobalMgr<Global>.Instance.Photograph_CameraOffsetSpeedCoefficient;

    static ReadOnlySpan<(int Action, EInputActionEventType Event, Action<InputActionEventArgs> Handler)> Actions => actions_;

    static readonly (int, EInputActionEventType, Action<InputActionEventArgs>)[] actions_ =
    [
        (InputActionIds.TakePhoto, EInputActionEventType.ButtonJustReleased, _ => PlayerInputController.Instance.TakePhoto()),
        (InputActionIds.PhotoViewShowHide, EInputActionEventType.ButtonJustReleased, _ => PlayerInputController.Instance.SetPhotoViewShowOrHide()),
        (InputActionIds.PhotoPlayerMoveShield, EInputActionEventType.ButtonJustReleased, _ => PlayerInputController.Instance.SetPhotoPlayerMoveShield()),
        (InputActionIds.TakePhotoZoom, EInputActionEventType.AxisActiveOrJustInactive, Zoom),
        (InputActionIds.PhotoPcLeftViewShow, EInputActionEventType.ButtonJustReleased, _ => CallLuaBridge.DispatchEvent(LuaEventDefine.PhotoPcLeftViewShowOrHide)),
        (InputActionIds.PhotoPcRightViewShow, EInputActionEventType.ButtonJustReleased, _ => CallLuaBridge.DispatchEvent(LuaEventDefine.PhotoPcRightViewShowOrHide)),
    ];

    public void Update(float deltaTime)
    {
        FollowPlayer();
        if (!IsCameraState || !GameContext.IsPlayInPCMode || CameraState != ECameraState.Default)
            return;
        // The same keys walk while they may.
        var way = ZIgnoreMgr.Instance.IsInputIgnore(EInputMask.Move) ? ZInputManager.Instance.GetVector2(InputActionIds.CameraMove).Normalized : default;
        PlayerInputController.Instance.CameraShift(new(way.X, way.Y, way == default ? 0 : 1, deltaTime));
        var turn = ZInputManager.Instance.GetVector2(InputActionIds.CameraLensMove).Normalized;
        // The stick may have a pointer to move.
        if (turn != default && (ZMouseManager.Instance.IsMouseLock || ZInputManager.Instance.InputDeviceType != EInputDeviceType.Joystick))
            PlayerInputController.Instance.Rotation(turn * (-Speeds[2] * deltaTime * SpeedRate));
    }

    /// <param name="offset">to the side and up, how far the stick is pushed, and the time that has passed</param>
    public void SetCameraOffsetByJoystick(Vector4 offset)
    {
        if (Cameras is not { } cameras)
            return;
        var step = cameras.GetContextMember(EContextMember.CurZoom) * offset.W * (GameContext.IsPlayInPCMode ? Speeds[1] * SpeedRate : Speeds[0] * offset.Z);
        var most = ZGlobalMgr<Global>.Instance.Photograph_CameraOffsetExtremumValue;
        joystickValue_ += new Vector2(offset.X, offset.Y) * step;
        joystickValue_ = new(Math.Clamp(joystickValue_.X, most[0][0], most[0][1]), Math.Clamp(joystickValue_.Y, most[1][0], most[1][1]));
        cameras.SetPhotoOffset(new(joystickValue_.X, joystickValue_.Y, 0), true);
    }

    void RegisterCameraActions()
    {
        foreach (var (action, kind, handler) in Actions)
            ZInputManager.Instance.AddInputEventDelegate(handler, kind, action);
    }

    void UnRegisterCameraActions()
    {
        foreach (var (action, kind, handler) in Actions)
            ZInputManager.Instance.RemoveInputEventDelegate(handler, kind, action);
    }

    static void Zoom(InputActionEventArgs args)
    {
        var controller = PlayerInputController.Instance;
        if (!controller.IsCheckZoomClickingUI || args.ActiveDevice != EInputDeviceType.Mouse || !ZMouseManager.Instance.IsClickingUI())
            controller.Zoom(Speeds[3] * args.GetAxis());
    }
}
