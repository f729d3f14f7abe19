using Halvor;
using Halvor.Table;
using Orvex.Core;
using Orvex.ZGame;
using Orvex.ZGame.Home;
using VeltEngine;

namespace Orvex.ZInput;

partial class PlayerInputController
{
    /// <summary>Sticks and keys give speeds, as for one of so many frames a second.</summary>
    const float SpeedRate = 60;

    Vector2 inputRotateDir_;
    int rotationFrame_;

    /// <summary>Where the player turns the view to in this frame, of length 1 or zero.</summary>
    public Vector2 InputRotateDir => rotationFrame_ == Time.FrameCount ? inputRotateDir_ : default;

    /// <summary>The wheel belongs to the screen below the pointer.</summary>
    public bool IsCheckZoomClickingUI { get; set; } = true;

    /// <summary>The mouse turns the camera instead of pointing at screens.</summary>
    static bool IsMouseForPlaying => GameContext.IsPlayInPCMode && ZMouseManager.Instance.IsMouseLock;

    /// <param name="dir">to the right and up, in pixels</param>
    public void Rotation(Vector2 dir)
    {
        if (IsIgnored(EInputMask.Rotation))
        {
            ZCameraRotate.Instance.ClearInertia(true, true);
            inputRotateDir_ = default;
            return;
        }
        var (ignoresX, ignoresY) = (IsIgnored(EInputMask.RotationX), IsIgnored(EInputMask.RotationY));
        ZCameraRotate.Instance.ClearInertia(ignoresX, ignoresY);
        inputRotateDir_ = dir.Normalized * new Vector2(ignoresX ? 0 : 1, ignoresY ? 0 : 1);
        rotationFrame_ = Time.FrameCount;
        ZWorld.Instance.FireWorldEvent(EEventLocalType.InputRotation, dir);
    }

    /// <param name="value">in notches of the wheel</param>
    public void Zoom(float value)
    {
        if (IsIgnored(EInputMask.Zoom))
            ZCameraStretch.Instance.ClearInertia();
        else
            ZWorld.Instance.FireWorldEvent(EEventLocalType.InputZoom, value);
    }

    /// <summary>Shifts the picture while photos are taken.</summary>
    /// <param name="offset">to the right and up, how far the stick is pushed, and the seconds that have passed</param>
    public void CameraShift(Vector4 offset) => CameraFrameCtrl.Instance.SetCameraOffsetByJoystick(offset);

    public void RecoverCamera()
    {
        if (!IsIgnored(EInputMask.RecoverCamera))
            ZWorld.Instance.FireWorldEvent(EEventLocalType.InputRecoverCamera);
    }

    /// <summary>Something else turns the camera.</summary>
    public bool IsMaskRot { get; set; }

    void processRotation(InputActionEventArgs args)
    {
        if (IsMaskRot)
            return;
        var way = args.GetVector2();
        switch (args.ActiveDevice)
        {
            case EInputDeviceType.Mouse when !IsMouseForPlaying:
                return;
            case EInputDeviceType.Mouse:
                break;
            case EInputDeviceType.Joystick:
                var global = ZGlobalMgr<Global>.Instance;
                way *= new Vector2(global.GamepadRotXSpeed, global.GamepadRotYSpeed) * (Time.DeltaTime * SpeedRate);
                break;
            default:
                way *= Time.DeltaTime * SpeedRate;
                break;
        }
        Rotation(way);
    }

    void processZoom(InputActionEventArgs args)
    {
        var notches = args.GetAxis();
        switch (args.ActiveDevice)
        {
            // The same wheel or cross chooses among what can be done here.
            case EInputDeviceType.Mouse or EInputDeviceType.Joystick when ZInteractionMgr.Instance.HasChoice:
                return;
            case EInputDeviceType.Mouse when IsCheckZoomClickingUI && ZMouseManager.Instance.IsClickingUI() || !ZMouseManager.Instance.CheckIsInGameView():
                return;
            case EInputDeviceType.Mouse:
                break;
            case EInputDeviceType.Joystick:
                notches *= ZGlobalMgr<Global>.Instance.GamepadZoomSpeed * Time.DeltaTime * SpeedRate;
                break;
            default:
                notches *= Time.DeltaTime * SpeedRate;
                break;
        }
        Zoom(notches);
    }

    void handleTouch(ZTouch touch)
    {
        if (IsOverOtherWindow)
            return;
        // A locked mouse points at nothing, but a press that began before it was locked ends.
        if (!IsMouseForPlaying)
            ZInputSelect.Instance.OnSelectTouch(touch);
        if (!touch.IsFake || !IsMouseForPlaying || touch.Phase == TouchPhase.Ended)
        {
            var stretch = ZCameraStretch.Instance;
            stretch.AdjustCamera(touch);
            // A thumb that came down on a control pinches nothing. Who carries furniture doesn't turn the view with it.
            if (stretch.IsMoving && !stretch.IsBeginTouchUI || ZEntityMgr.Instance.PlayerEnt?.GetIsDraggingHouseItem() == true)
                ZCameraRotate.Instance.Clear(true);
            else
                ZCameraRotate.Instance.AdjustCamera(touch);
        }
        ZWorld.Instance.FireWorldEvent(EEventLocalType.InputTouch, touch);
    }
}
