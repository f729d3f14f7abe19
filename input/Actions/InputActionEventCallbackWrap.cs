namespace Orvex.ZInput;

/// <summary>One subscription. What the times mean depends on the kind of event.</summary>
sealed class InputActionEventCallbackWrap(Action<InputActionEventArgs> action, EInputActionEventType inputActionEventType, float param1, float param2)
{
    public Action<InputActionEventArgs> Action => action;
    public EInputActionEventType InputActionEventType => inputActionEventType;
    public float Param1 => param1;
    public float Param2 => param2;

    /// <summary>Not called any more once it was taken back.</summary>
    public bool IsValid { get; set; } = true;
}
