using DAraz.Interface;
using Orvex.Utility;
using VeltEngine;

namespace Orvex.ZInput;

/// <summary>Compares all keys, axes and sticks that can be bound with the last frame, and reports what has changed.</summary>
public sealed class InputPollingService(InputDeviceService inputDeviceService, InputStateMachineService inputStateMachineService) : ILifecycle, IUpdate
{
    /// <summary>An axis has to move farther to be reported; a return to the middle always is.</summary>
    const float AXIS_CHANGE_THRESHOLD = 0.05f;

    readonly List<Watched<bool>> monitoredKeys_ = [];
    readonly List<Watched<float>> monitoredAxes_ = [];
    readonly List<Watched<Vector2>> monitoredVector2s_ = [];

    sealed class Watched<T>(InputKey key)
    {
        public InputKey Key => key;

        /// <summary>What was reported last.</summary>
        public T? State;
    }

    public void Init()
    {
        foreach (var key in InputBindableElements.KeyBoardElements)
            AddMonitored(EInputDeviceType.Keyboard, (int)key, InputType.Button);
        foreach (var element in Enum.GetValues<MouseElement>())
            AddMonitored(EInputDeviceType.Mouse, (int)element, InputType.Button);
        foreach (var element in InputBindableElements.GamepadElements)
            if (element != GamepadElement.None && !InputBindableElements.IsGamepadAxisElement(element))
                AddMonitored(EInputDeviceType.Joystick, (int)element, InputType.Button);
        foreach (var element in InputBindableElements.MouseAxisElements)
            AddMonitored(EInputDeviceType.Mouse, (int)element, InputType.Axis);
        foreach (var element in InputBindableElements.GamepadAxisElements)
            AddMonitored(EInputDeviceType.Joystick, (int)element, InputType.Axis);
        foreach (var element in InputBindableElements.Gamepad2DAxisElements)
            AddMonitored(EInputDeviceType.Joystick, (int)element, InputType.Vector2);
    }

    public void UnInit()
    {
        monitoredKeys_.Clear();
        monitoredAxes_.Clear();
        monitoredVector2s_.Clear();
    }

    public void AddMonitored(EInputDeviceType deviceType, int elementId, InputType kind)
    {
        switch (kind)
        {
            case InputType.Button: Add(monitoredKeys_); break;
            case InputType.Axis: Add(monitoredAxes_); break;
            case InputType.Vector2: Add(monitoredVector2s_); break;
        }

        void Add<T>(List<Watched<T>> monitored)
        {
            var key = new InputKey(deviceType, elementId);
            if (!monitored.Exists(known => known.Key == key))
                monitored.Add(new(key));
        }
    }

    public void RemoveMonitored(EInputDeviceType deviceType, int elementId, InputType kind)
    {
        switch (kind)
        {
            case InputType.Button: Remove(monitoredKeys_); break;
            case InputType.Axis: Remove(monitoredAxes_); break;
            case InputType.Vector2: Remove(monitoredVector2s_); break;
        }

        void Remove<T>(List<Watched<T>> monitored) => monitored.RemoveAll(known => known.Key == new InputKey(deviceType, elementId));
    }

    public void Update(float deltaTime)
    {
        var now = Time.Now;
        foreach (var key in monitoredKeys_)
        {
            var isDown = inputDeviceService.GetButton(key.Key.DeviceType, key.Key.ElementId);
            if (isDown == key.State)
                continue;
            key.State = isDown;
            if (isDown)
                inputStateMachineService.OnKeyDown(key.Key, now);
            else
                inputStateMachineService.OnKeyUp(key.Key, now);
        }
        foreach (var axis in monitoredAxes_)
        {
            var value = inputDeviceService.GetAxis(axis.Key.DeviceType, axis.Key.ElementId);
            if (MathF.Abs(value - axis.State) <= AXIS_CHANGE_THRESHOLD && !(ZMathExtension.FloatEquals(value, 0) && axis.State != 0))
                continue;
            axis.State = value;
            inputStateMachineService.OnAxisChanged(axis.Key, value, now);
        }
        foreach (var stick in monitoredVector2s_)
        {
            var value = StickOf(stick.Key);
            if ((value - stick.State).SquaredLength <= AXIS_CHANGE_THRESHOLD * AXIS_CHANGE_THRESHOLD && !(value == Vector2.Zero && stick.State != Vector2.Zero))
                continue;
            stick.State = value;
            inputStateMachineService.OnVector2Changed(stick.Key, value, now);
        }
    }

    Vector2 StickOf(InputKey key) => (key.DeviceType, (GamepadElement)key.ElementId) switch
    {
        (EInputDeviceType.Joystick, GamepadElement.LeftStick) => new(AxisOf(GamepadElement.LeftStickX), AxisOf(GamepadElement.LeftStickY)),
        (EInputDeviceType.Joystick, GamepadElement.RightStick) => new(AxisOf(GamepadElement.RightStickX), AxisOf(GamepadElement.RightStickY)),
        _ => default,
    };

    float AxisOf(GamepadElement element) => inputDeviceService.GetAxis(EInputDeviceType.Joystick, (int)element);
}
