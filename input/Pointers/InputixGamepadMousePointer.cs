/*
 * Turns gamepad actions into a pointer: a PlayerMouse supplies position, buttons and wheel, and a
 * picture follows it across the UI root. Init starts loading the picture and creates the mouse
 * without waiting for the load, so a show or hide may come first; isShowMouse_ keeps that wish
 * until the picture is there. While the mouse is off, buttons read as not pressed, the wheel as
 * zero, and the position comes from the system's cursor.
 */
using DAraz;
using Inputix;
using VeltEngine;
using ZResource;

namespace Orvex.ZInput;

/// <summary>A pointer that gamepads move, with a picture on the screens.</summary>
public sealed class InputixGamepadMousePointer : IPlayerMousePointer
{
    const string path = "ui/tmplets/mouse/inputix_gamepad_point";
    const float WheelRate = 5;

    PlayerMouse? mouse_;
    Scenode? pointer_;
    ZCancelSource? zCancelSource_;
    /// <summary>
    /// WheelValue at the last read, from which the next scroll is measured.
    /// </summary>
    Vector2 lastWheelValue_;
    float basePointerSpeed_ = 1;
    bool isShowMouse_;

    bool IsOn => mouse_ is { Enabled: true };

    public void Init()
    {
        // Not awaited. It starts before mouse_ exists, which it can bear: IsOn is false for null,
        // and the position then comes from Input.
        loadMousePoint().Forget();
        mouse_ = new()
        {
            X = new(InputixActionsConst.MouseX), Y = new(InputixActionsConst.MouseY), Wheel = new(InputixActionsConst.MouseWheel, WheelRate),
            Left = new(InputixActionsConst.MouseLeftButton), Middle = new(InputixActionsConst.MouseMiddleButton),
            PointerSpeed = scalePointerSpeed(basePointerSpeed_),
        };
        mouse_.ScreenPositionChanged += OnScreenPositionChanged;
    }

    public void UnInit()
    {
        ZCancelSource.Return(ref zCancelSource_);
        if (mouse_ != null)
            mouse_.Enabled = false;
        mouse_ = null;
        ZResLoader.Instance.ReleaseInstance(ref pointer_);
    }

    public void ShowMousePoint()
    {
        // The picture stands in for the system's cursor, so that one is freed but stays invisible.
        DefaultMousePointer.Free(isVisible: false);
        Show(true);
    }

    public void HideMousePoint()
    {
        DefaultMousePointer.Lock();
        Show(false);
    }

    public bool GetMouseButtonDown(int button) => Find(button) is { JustPressed: true };
    public bool GetMouseButtonUp(int button) => Find(button) is { JustReleased: true };
    public bool GetMouseButton(int button) => Find(button) is { Value: true };
    public Vector2 mousePosition => IsOn ? mouse_!.ScreenPosition : Input.MousePosition;

    /// <summary>Asked again in the same frame, there is nothing left.</summary>
    public Vector2 mouseScrollDelta
    {
        get
        {
            if (!IsOn)
                return default;
            // Only the change since the last read is returned: values of 0, 5 and 5 give 0, 5 and
            // 0. Reading uses the scroll up, so a second reader gets none of it.
            var wheel = new Vector2(0, mouse_!.WheelValue);
            var delta = wheel - lastWheelValue_;
            lastWheelValue_ = wheel;
            return delta;
        }
    }

    public void SetMouseSpeed(float speed)
    {
        // Kept unscaled and even without a mouse, so that Init can use a speed set earlier.
        // Scaling follows the screen's area: 3840 x 2160 gives the root of 2 * 2, twice the speed.
        basePointerSpeed_ = speed;
        if (mouse_ != null)
            mouse_.PointerSpeed = scalePointerSpeed(speed);
    }

    /// <summary>The pointer takes about the same time across any screen.</summary>
    static float scalePointerSpeed(float speed) => MathF.Sqrt(Screen.Width / 1920f * (Screen.Height / 1080f)) * speed;

    /// <summary>
    /// The right button has no element here. Like an unknown number or a mouse that is off it gives
    /// null, which the patterns above read as not pressed.
    /// </summary>
    ButtonElement? Find(int button) => IsOn ? button switch { 0 => mouse_!.LeftButton, 2 => mouse_!.MiddleButton, _ => null } : null;

    void Show(bool on)
    {
        // A picture that is still loading gets this at the end of loadMousePoint.
        isShowMouse_ = on;
        lastWheelValue_ = default;
        if (mouse_ != null)
            mouse_.Enabled = on;
        if (pointer_)
            pointer_!.SetActive(on);
    }

    async VeltTask loadMousePoint()
    {
        if (!pointer_)
        {
            ZCancelSource.Return(ref zCancelSource_);
            zCancelSource_ = ZCancelSource.Rent();
            // A cancelled load is not caught and ends the method; other failures are logged and
            // leave the pointer without a picture.
            try
            {
                pointer_ = await ZResLoader.Instance.CreateInstanceAsync(path, zCancelSource_.CreateToken());
            }
            catch (Exception e) when (e is not OperationCanceledException)
            {
                ZDebug.LogError("Load Inputix Mouse Point Fail," + e.Message);
                return;
            }
            ZCancelSource.Return(ref zCancelSource_);
        }
        if (!pointer_)
        {
            ZDebug.LogError("MousePoint tmplet not found!");
            return;
        }
        pointer_!.Name = "InputixGamepadMousePoint";
        pointer_.SetParent(ZTransformUtility.View?.RectTransformUIRoot, worldPositionStays: false);
        pointer_.SetActive(isShowMouse_);
        // The next move may be long in coming, so the picture is put where the pointer is now. It
        // needs its parent first, because the place is local to the UI root.
        OnScreenPositionChanged(mousePosition);
    }

    void OnScreenPositionChanged(Vector2 position)
    {
        // Without a picture, a UI root or a point that can be converted, the move is dropped.
        if (pointer_ && ZTransformUtility.View is { RectTransformUIRoot: { } root } view && RectUtility.ScreenToLocal(root, position, view.UICam, out var place))
            ((RectTransform)pointer_!.Transform).AnchoredPosition = place;
    }
}
