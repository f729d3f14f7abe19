/*
 * Passes pointer requests on to one of two pointers, chosen by the device in use. Init starts
 * both, listens for device changes and then applies the present device; UnInit takes this back.
 * onDeviceTypeChanged does the switch, and isMousePointVisible_ carries the shown or hidden state
 * over to the new pointer. While none is chosen, reads go straight to Input.
 */
using VeltEngine;

namespace Orvex.ZInput;

/// <summary>The system's cursor, or with a gamepad in the hands a pointer that it moves.</summary>
public sealed class PlayerMousePointerAdpter : IPlayerMousePointer
{
    readonly DefaultMousePointer defaultMousePointer_ = new();
    readonly InputixGamepadMousePointer inputixGamepadMousePointer_ = new();
    IPlayerMousePointer? curPointer_;
    bool isMousePointVisible_;

    public Vector2 mousePosition => curPointer_?.mousePosition ?? Input.MousePosition;
    public Vector2 mouseScrollDelta => curPointer_?.mouseScrollDelta ?? Input.ScrollDelta;

    public void Init()
    {
        // Starts visible, whatever was asked before.
        isMousePointVisible_ = true;
        defaultMousePointer_.Init();
        inputixGamepadMousePointer_.Init();
        ZInputManager.Instance.InputDeviceWatcher.OnDeviceChange.AddListener(onDeviceTypeChanged);
        // The event tells only of changes, so the present type is applied by hand, once both
        // pointers are ready.
        onDeviceTypeChanged(ZInputManager.Instance.InputDeviceType);
    }

    public void UnInit()
    {
        ZInputManager.Instance.InputDeviceWatcher.OnDeviceChange.RemoveListener(onDeviceTypeChanged);
        defaultMousePointer_.UnInit();
        inputixGamepadMousePointer_.UnInit();
        // With null here, a later Init chooses and shows a pointer anew instead of returning early
        // as unchanged.
        curPointer_ = null;
    }

    public void ShowMousePoint()
    {
        isMousePointVisible_ = true;
        curPointer_?.ShowMousePoint();
    }

    public void HideMousePoint()
    {
        isMousePointVisible_ = false;
        curPointer_?.HideMousePoint();
    }

    public bool GetMouseButtonDown(int button) => curPointer_?.GetMouseButtonDown(button) ?? Input.GetMouseButtonDown(button);
    public bool GetMouseButtonUp(int button) => curPointer_?.GetMouseButtonUp(button) ?? Input.GetMouseButtonUp(button);
    public bool GetMouseButton(int button) => curPointer_?.GetMouseButton(button) ?? Input.GetMouseButton(button);
    public void SetMouseSpeed(float speed) => curPointer_?.SetMouseSpeed(speed);

    void onDeviceTypeChanged(EInputDeviceType type)
    {
        IPlayerMousePointer pointer = type == EInputDeviceType.Joystick ? inputixGamepadMousePointer_ : defaultMousePointer_;
        // All types but Joystick share the default pointer, so a change among them ends here.
        if (pointer == curPointer_)
            return;
        // Hidden before the new one acts: both write the system cursor's lock and visibility, and
        // the new pointer's settings must be the last.
        curPointer_?.HideMousePoint();
        curPointer_ = pointer;
        if (isMousePointVisible_)
            pointer.ShowMousePoint();
        else
            pointer.HideMousePoint();
    }
}
