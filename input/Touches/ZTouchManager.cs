using DAraz;
using DAraz.Interface;
using Orvex.ZGame;
using VeltEngine;

namespace Orvex.ZInput;

/// <summary>The fingers of this frame. Without any, the pressed mouse is one.</summary>
public sealed class ZTouchManager : ZSingleton<ZTouchManager>, ILifecycle, IUpdate
{
    const int ControllerId = -100, MouseFinger = -1000;

    readonly List<ZTouch> touches_ = [];
    bool isPressed_, isPressedAgain_;

    /// <summary>Moved by the controls on the screen.</summary>
    public CustomPadDevice TouchController { get; } = new(ControllerId, "TouchController");

    public int TouchCount { get; private set; }

    /// <summary>The player used fingers last, not the mouse.</summary>
    public bool IsByFinger { get; private set; }

    public void Init()
    {
        ZInputManager.Instance.AddInputDevice(TouchController);
        ZInputManager.Instance.InputPollingService.AddMonitoredByKindResolver(EInputDeviceType.CustomDevice, CustomPadRegistry.AllIds, CustomPadRegistry.GetKind);
    }

    public void UnInit()
    {
        TouchCount = 0;
        isPressed_ = isPressedAgain_ = false;
        foreach (var id in CustomPadRegistry.AllIds)
            ZInputManager.Instance.InputPollingService.RemoveMonitored(EInputDeviceType.CustomDevice, id, CustomPadRegistry.GetKind(id));
        ZInputManager.Instance.RemoveInputDevice(TouchController);
    }

    public ZTouch? GetTouch(int index)
    {
        if (index < TouchCount)
            return touches_[index];
        ZDebug.LogError("[Input] touchIndex out of range");
        return null;
    }

    public void Update(float deltaTime)
    {
        TouchCount = 0;
        if (Input.TouchCount == 0)
            simulateTouch(deltaTime);
        else
            for (var i = 0; i < Input.TouchCount; i++)
                Add(Input.GetTouch(i), isFake: false);
        if (Input.TouchCount > 0 == IsByFinger || Input.TouchCount == 0 && !Input.GetMouseButtonDown(0))
            return;
        IsByFinger = !IsByFinger;
        CallLuaBridge.DispatchEvent("FINGERS_CHANGED");
    }

    ZTouch Add(in Touch touch, bool isFake)
    {
        if (TouchCount == touches_.Count)
            touches_.Add(new());
        touches_[TouchCount].Set(touch, isFake);
        return touches_[TouchCount++];
    }

    /// <summary>The mouse itself also while it turns the camera, a gamepad's pointer only while it shows.</summary>
    static (bool IsNew, bool IsHeld, Vector2 Place) ReadPointer() =>
        ZInputManager.Instance.InputDeviceType == EInputDeviceType.Joystick && ZMouseManager.Instance.PlayerMousePointer is var pointer
            ? (pointer.GetMouseButtonDown(0), pointer.GetMouseButton(0), pointer.mousePosition)
            : (Input.GetMouseButtonDown(0), Input.GetMouseButton(0), Input.MousePosition);

    /// <summary>Beginning and end have a frame each, though a touchpad may press and let go within one.</summary>
    void simulateTouch(float deltaTime)
    {
        var (isNew, isHeld, place) = ReadPointer();
        if (isPressed_ && (isNew || !isHeld))
        {
            (isPressed_, isPressedAgain_) = (false, isNew);
            Add(new() { FingerId = MouseFinger, TapCount = 1, DeltaTime = deltaTime, Position = place, Phase = TouchPhase.Ended }, isFake: true).IsOverUI = false;
            ZWorld.Instance.FireWorldEvent(EEventLocalType.ClickUp);
        }
        else if (isPressed_ || isNew || isPressedAgain_)
        {
            var last = touches_.Count > 0 ? touches_[0].Touch : default;
            var touch = Add(new()
            {
                FingerId = MouseFinger, TapCount = 1, DeltaTime = deltaTime, Position = place,
                DeltaPosition = isPressed_ ? place - last.Position : default,
                Phase = !isPressed_ ? TouchPhase.Began : last.DeltaPosition.SquaredLength > 1 ? TouchPhase.Moved : TouchPhase.Stationary,
            }, isFake: true);
            // Later the click may have closed what it was meant for.
            if (!isPressed_)
                touch.IsOverUI = ZMouseManager.Instance.IsClickingUI();
            (isPressed_, isPressedAgain_) = (true, false);
            ZWorld.Instance.FireWorldEvent(EEventLocalType.ClickDown, place);
        }

        // While the mouse turns the camera, its right button is no button of the screen.
        if (ZMouseManager.Instance.IsMouseLock || Input.GetMouseButtonUp(1))
            TouchController.TrySetButton((int)CustomPadElement.Button2, false);
        else if (Input.GetMouseButtonDown(1))
            TouchController.TrySetButton((int)CustomPadElement.Button2, true);
    }
}
