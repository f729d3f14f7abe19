using VeltEngine;

namespace Orvex.ZInput;

/// <summary>Makes one value out of all keys of an action, once a frame, and tells of its changes. One device at a time has the action.</summary>
public sealed partial class InputActionProcessor(int actionId, InputType inputType, InputBehaviorSettings behaviorSettings)
{
    const float Nothing = 0.01f;

    readonly InputActionStateTracker inputStateTracker_ = new(behaviorSettings);
    readonly List<InputKey> lastTriggerKeys_ = [];

    Vector2 currentVector2Value_;
    float currentAxisValue_, currentAxisRawValue_, lastPressDuration_;
    bool isPressed_;

    /// <summary>Whose element reported last.</summary>
    public EInputDeviceType LastTriggerDevice { get; private set; }

    /// <summary>Whose input counts until it rests; None while the action is free.</summary>
    public EInputDeviceType ActiveDevice { get; private set; }

    /// <summary>What an axis or a direction has to exceed to take the action.</summary>
    float ActivityThreshold => Math.Max(behaviorSettings.AxisDeadZone, Nothing);

    public bool GetButtonDown() => inputStateTracker_.GetButtonDown();
    public bool GetButton() => inputStateTracker_.GetButton();
    public bool GetButtonUp() => inputStateTracker_.GetButtonUp();
    public float GetAxis() => currentAxisValue_;
    public Vector2 GetVector2() => currentVector2Value_;
    public bool IsTriggeredByDevice(EInputDeviceType deviceType) => LastTriggerDevice == deviceType;
    public bool ContainsTriggerKey(InputKey key) => lastTriggerKeys_.Contains(key);

    public void Update()
    {
        var isNew = hasPending_;
        if (isNew)
            Apply();
        inputStateTracker_.Update();
        RaiseTimeEvents();
        EndSinglePress(Time.Now);
        if (!isNew)
            RaiseEvents(isPressed_, currentAxisValue_, currentAxisRawValue_, currentVector2Value_);
        Raise(EInputActionEventType.Update);
        FlushPendingCallbackChanges();
        lastPressDuration_ = inputStateTracker_.GetPressDuration();
    }

    /// <summary>As if nothing had ever been pressed, and without a word. Held keys count again once they change.</summary>
    public void ResetState()
    {
        inputStateTracker_.Reset();
        contributions_.Clear();
        lastTriggerKeys_.Clear();
        LastTriggerDevice = ActiveDevice = EInputDeviceType.None;
        currentVector2Value_ = pending_ = default;
        currentAxisValue_ = currentAxisRawValue_ = pendingSingleClickReleaseTime_ = 0;
        isPressed_ = hasPending_ = pendingSingleClick_ = doubleClickArmed_ = false;
    }

    void Apply()
    {
        var (wasPressed, oldAxis, oldRaw, oldVector) = (isPressed_, currentAxisValue_, currentAxisRawValue_, currentVector2Value_);
        hasPending_ = false;
        bool rests;
        switch (inputType)
        {
            case InputType.Vector2:
                currentVector2Value_ = behaviorSettings.ClampVector2ToUnitCircle && pending_.SquaredLength > 1 ? pending_.Normalized : pending_;
                currentAxisValue_ = currentVector2Value_.Length;
                isPressed_ = currentAxisValue_ > behaviorSettings.AxisToButtonThreshold;
                rests = currentAxisValue_ <= ActivityThreshold;
                break;
            case InputType.Axis:
                currentAxisRawValue_ = pending_.X;
                currentAxisValue_ = MathF.Abs(pending_.X) < behaviorSettings.AxisDeadZone ? 0 : pending_.X;
                isPressed_ = MathF.Abs(currentAxisValue_) > behaviorSettings.AxisToButtonThreshold;
                rests = MathF.Abs(pending_.X) <= ActivityThreshold;
                break;
            default:
                currentAxisValue_ = pending_.X;
                isPressed_ = pending_.X > 0;
                rests = !isPressed_;
                break;
        }
        inputStateTracker_.UpdateState(isPressed_);
        RaiseEvents(wasPressed, oldAxis, oldRaw, oldVector);
        if (rests)
            ActiveDevice = EInputDeviceType.None;
    }
}
