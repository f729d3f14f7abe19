namespace Orvex.ZInput;

/// <summary>What a subscriber is told. Values are those of the moment in which they are asked for.</summary>
public readonly struct InputActionEventArgs(int actionId, InputActionProcessor? processor, EInputActionEventType eventType)
{
    public static readonly InputActionEventArgs Empty;

    public int ActionId => actionId;
    public EInputActionEventType EventType => eventType;

    /// <summary>Whose element reported last; one that only trembles reports too.</summary>
    public EInputDeviceType LastTriggerDevice => processor?.LastTriggerDevice ?? EInputDeviceType.None;

    /// <summary>Whose input the action follows.</summary>
    public EInputDeviceType ActiveDevice => processor?.ActiveDevice ?? EInputDeviceType.None;

    public float GetAxis() => processor?.GetAxis() ?? 0;
    public Vector2 GetVector2() => processor?.GetVector2() ?? default;
    public bool GetButton() => processor?.GetButton() ?? false;
    public bool GetButtonUp() => processor?.GetButtonUp() ?? false;
    public bool GetButtonDown() => processor?.GetButtonDown() ?? false;

    public bool IsCurrentInputSource(EInputDeviceType deviceType) => LastTriggerDevice == deviceType;
}
