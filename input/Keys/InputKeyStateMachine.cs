namespace Orvex.ZInput;

/// <summary>The state of a key as one scheme uses it, alone or together with a modifier.</summary>
public sealed class InputKeyStateMachine(int schemeId, InputKey key, int modifierElementId)
{
    const float NearlyZero = 1e-10f;

    public int SchemeId => schemeId;
    public InputKey Key => key;
    public EInputDeviceType DeviceType => key.DeviceType;
    public int PrimaryElementId => key.ElementId;

    /// <summary>An element of the same device that has to be held; 0 for none.</summary>
    public int ModifierElementId => modifierElementId;

    /// <summary>Those that get a press first come first.</summary>
    public List<InputKeyStateMachineActionInfo> ActionInfos { get; } = [];

    public bool IsPressed { get; private set; }
    public float PressStartTime { get; private set; }
    public float LastEventTime { get; private set; }
    public float CurrentAxisValue { get; private set; }
    public Vector2 CurrentVector2Value { get; private set; }

    /// <summary>The scheme was on when the key last changed.</summary>
    public bool IsValid { get; internal set; }

    /// <summary>Its actions will hear of it in this frame.</summary>
    internal bool IsWaiting { get; set; }

    public bool IsActive => IsPressed || CurrentAxisValue != 0 || CurrentVector2Value.SquaredLength >= NearlyZero;

    public void OnKeyDown(float currentTime)
    {
        if (IsPressed)
            return;
        IsPressed = true;
        PressStartTime = LastEventTime = currentTime;
    }

    public void OnKeyUp(float currentTime)
    {
        if (!IsPressed)
            return;
        IsPressed = false;
        LastEventTime = currentTime;
    }

    public void OnAxisChanged(float newValue, float currentTime) => (CurrentAxisValue, LastEventTime) = (newValue, currentTime);

    public void OnVector2Changed(Vector2 newValue, float currentTime) => (CurrentVector2Value, LastEventTime) = (newValue, currentTime);

    /// <summary>A held modifier belongs to the keys that need it. What was active before it goes on until it is let go.</summary>
    /// <param name="modifiers">Those that some action needs together with this key.</param>
    public bool IsModifierStateMatched(Dictionary<InputKey, bool> currentModifierStates, HashSet<InputKey> modifiers)
    {
        if (modifierElementId != 0)
            return currentModifierStates.GetValueOrDefault(new(DeviceType, modifierElementId));
        if (IsActive)
            return true;
        foreach (var modifier in modifiers)
            if (currentModifierStates.GetValueOrDefault(modifier))
                return false;
        return true;
    }
}
