using DAraz;

namespace Orvex.ZInput;

// What scripts and the game ask of single actions, by their ids.
partial class ZInputManager
{
    public bool GetButtonDown(int actionId) => Find(actionId, "GetButtonDown")?.GetButtonDown() ?? false;
    public bool GetButton(int actionId) => Find(actionId, "GetButton")?.GetButton() ?? false;
    public bool GetButtonUp(int actionId) => Find(actionId, "GetButtonUp")?.GetButtonUp() ?? false;
    public float GetAxis(int actionId) => Find(actionId, "GetAxis")?.GetAxis() ?? 0;
    public Vector2 GetVector2(int actionId) => Find(actionId, "GetVector2")?.GetVector2() ?? default;

    /// <param name="param1">What the times mean depends on the kind of event.</param>
    public void AddInputEventDelegate(Action<InputActionEventArgs> callback, EInputActionEventType type, int actionId, float param1 = 0, float param2 = 0) =>
        Find(actionId, "AddInputEventDelegate")?.AddEventCallback(type, callback, param1, param2);

    public void RemoveInputEventDelegate(Action<InputActionEventArgs> callback, EInputActionEventType type, int actionId) =>
        Find(actionId, "AddInputEventDelegate")?.RemoveEventCallback(type, callback);

    /// <summary>For any input at all, whatever the kind of event.</summary>
    public void AddInputEventDelegate(Action<InputActionEventArgs> callback, EInputActionEventType type) => InputDeviceWatcher.AddAnyInputDownEventDelegate(callback);

    /// <inheritdoc cref="AddInputEventDelegate(Action{InputActionEventArgs}, EInputActionEventType)"/>
    public void RemoveInputEventDelegate(Action<InputActionEventArgs> callback, EInputActionEventType type) => InputDeviceWatcher.RemoveAnyInputDownEventDelegate(callback);

    NewInputAction? Find(int actionId, string caller)
    {
        var action = InputActionService.GetAction(actionId);
        if (action == null)
            ZDebug.LogError($"[ZInput] {caller} actionId is not exist, actionId={actionId}");
        return action;
    }
}
