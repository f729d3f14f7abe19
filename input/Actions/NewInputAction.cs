namespace Orvex.ZInput;

/// <summary>One thing that the player can do: move, jump, turn the camera.</summary>
public sealed class NewInputAction(InputActionDefinition inputActionDefine, InputBehaviorSettings settings)
{
    int priority_ = -1;

    public InputActionDefinition InputActionDefine => inputActionDefine;
    public int ActionId => inputActionDefine.ActionId;
    public InputType InputType => inputActionDefine.InputType;

    /// <summary>Of several actions on one key, the highest comes first.</summary>
    public int Priority => priority_ > 0 ? priority_ : inputActionDefine.Priority;

    /// <summary>It keeps its keys from actions of lower priority.</summary>
    public bool IsBolcking => inputActionDefine.IsBlocking;

    /// <summary>Those that bind it.</summary>
    public HashSet<int> SchemeIds { get; } = [];

    public InputActionProcessor ActionProcessor { get; } = new(inputActionDefine.ActionId, inputActionDefine.InputType, settings);

    /// <summary>Overrides the configuration's; 0 brings that one back.</summary>
    public void SetPriority(int priority) => priority_ = priority;

    public void Update(float deltaTime) => ActionProcessor.Update();
    public void ResetState() => ActionProcessor.ResetState();

    /// <summary>True only while the change is being told.</summary>
    public bool GetButtonDown() => ActionProcessor.GetButtonDown();

    public bool GetButton() => ActionProcessor.GetButton();

    /// <inheritdoc cref="GetButtonDown"/>
    public bool GetButtonUp() => ActionProcessor.GetButtonUp();

    public float GetAxis() => ActionProcessor.GetAxis();
    public Vector2 GetVector2() => ActionProcessor.GetVector2();
    public EInputDeviceType GetLastTriggerDevice() => ActionProcessor.LastTriggerDevice;
    public bool IsTriggeredByDevice(EInputDeviceType deviceType) => ActionProcessor.IsTriggeredByDevice(deviceType);
    public bool ContainsTriggerKey(InputKey key) => ActionProcessor.ContainsTriggerKey(key);

    public void AddEventCallback(EInputActionEventType eventType, Action<InputActionEventArgs>? callback, float param1 = 0, float param2 = 0) =>
        ActionProcessor.AddEventCallback(eventType, callback, param1, param2);

    public void RemoveEventCallback(EInputActionEventType eventType, Action<InputActionEventArgs>? callback) =>
        ActionProcessor.RemoveEventCallback(eventType, callback);
}
