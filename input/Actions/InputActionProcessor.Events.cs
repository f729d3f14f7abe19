/*
 * Turns the state of an action into events for its subscribers. RaiseEvents compares the values
 * from before an update with the current fields and branches by input type; RaiseTimeEvents
 * handles what depends on how long something is held. A single press is known only once no second
 * one has followed, so Release leaves it pending, and either Press or EndSinglePress settles it.
 */
using Orvex.Utility;
using VeltEngine;
using static Orvex.ZInput.EInputActionEventType;

namespace Orvex.ZInput;

partial class InputActionProcessor
{
    float pendingSingleClickReleaseTime_;

    /// <summary>A press ended that may still become the first half of a double one.</summary>
    bool pendingSingleClick_;

    /// <summary>
    /// Says that the press now held is the second of a double one, so that Release knows which way
    /// to end it.
    /// </summary>
    bool doubleClickArmed_;

    (float Min, float Max) ShortPress => (Math.Max(behaviorSettings.ShortPressMinTime, 0), Math.Max(behaviorSettings.ShortPressMinTime, behaviorSettings.ShortPressMaxTime));

    /// <summary>
    /// A negative setting counts as 0, which makes any held press a long one.
    /// </summary>
    float LongPress => Math.Max(behaviorSettings.LongPressThreshold, 0);

    void RaiseEvents(bool wasPressed, float oldAxis, float oldRaw, Vector2 oldVector)
    {
        switch (inputType)
        {
            case InputType.Button: RaiseButtonEvents(wasPressed); break;
            case InputType.Axis: RaiseAxisEvents(oldAxis, oldRaw); break;
            default: RaiseVector2Events(oldVector); break;
        }
    }

    void RaiseButtonEvents(bool wasPressed)
    {
        if (isPressed_)
        {
            if (!wasPressed)
                Press();
            Raise(ButtonPressed);
            return;
        }
        if (wasPressed)
            Release();
        Raise(ButtonUnpressed);
    }

    void Press()
    {
        // A second press in time cancels the pending single one. Otherwise infinity as the time
        // makes the wait count as over, so the earlier press gets its single events before the new
        // one is announced.
        if (inputStateTracker_.IsDoubleClicked())
            pendingSingleClick_ = false;
        else
            EndSinglePress(float.PositiveInfinity);
        Raise(ButtonJustPressed);
        doubleClickArmed_ = inputStateTracker_.IsDoubleClicked();
        if (doubleClickArmed_)
            Raise(ButtonJustDoublePressed);
    }

    void Release()
    {
        Raise(ButtonJustReleased);
        if (inputStateTracker_.CheckTimeRangeRelease(ShortPress.Min, ShortPress.Max))
            Raise(ButtonShortPressJustReleased);
        if (inputStateTracker_.CheckTimeRangeRelease(LongPress, 0))
            Raise(ButtonLongPressJustReleased);
        Raise(ButtonPressedForTimeJustReleased);
        // The end of a double press leaves nothing pending, so neither half is reported as a
        // single press.
        if (doubleClickArmed_)
            Raise(ButtonDoublePressJustReleased);
        else
            (pendingSingleClick_, pendingSingleClickReleaseTime_) = (true, Time.Now);
        doubleClickArmed_ = false;
    }

    /// <summary>No second press came in time.</summary>
    void EndSinglePress(float now)
    {
        // With a DoubleClickTime of 0.3 and a release at 10.0, a call at 10.2 still waits and one
        // at 10.35 goes on.
        if (!pendingSingleClick_ || now - pendingSingleClickReleaseTime_ < behaviorSettings.DoubleClickTime)
            return;
        pendingSingleClick_ = false;
        // The press is already over when it proves to be single, so its beginning, its duration
        // and its end are reported together.
        Raise(ButtonJustSinglePressed);
        Raise(ButtonSinglePressed);
        Raise(ButtonSinglePressJustReleased);
    }

    void RaiseAxisEvents(float oldAxis, float oldRaw)
    {
        var (wasActive, isActive) = (MathF.Abs(oldAxis) > Nothing, MathF.Abs(currentAxisValue_) > Nothing);
        if (!ZMathExtension.FloatEquals(oldAxis, currentAxisValue_))
            Raise(AxisChanged);
        if (isActive && !wasActive)
            Raise(AxisJustChanged);
        Raise(isActive ? AxisActive : AxisInactive);
        if (wasActive && !isActive)
            Raise(AxisJustStopped);
        if (wasActive || isActive)
            Raise(AxisActiveOrJustInactive);
        // The raw value is compared with exactly 0, not with the threshold, so it can be active
        // while the axis itself counts as inactive.
        Raise(currentAxisRawValue_ != 0 ? AxisRawActive : AxisRawInactive);
        if (currentAxisRawValue_ != 0 || oldRaw != 0)
            Raise(AxisRawActiveOrJustInactive);
    }

    void RaiseVector2Events(Vector2 old)
    {
        // Activity depends on length alone, change on the difference. Turning from (1, 0) to (0,
        // 1) therefore raises Vector2Changed, but neither Vector2JustChanged nor
        // Vector2JustStopped.
        var (wasActive, isActive) = (old.Length > Nothing, currentVector2Value_.Length > Nothing);
        if ((currentVector2Value_ - old).Length > Nothing)
            Raise(Vector2Changed);
        if (isActive && !wasActive)
            Raise(Vector2JustChanged);
        Raise(isActive ? Vector2Active : Vector2Inactive);
        if (wasActive && !isActive)
            Raise(Vector2JustStopped);
    }

    /// <summary>Those that depend on how long a button, an axis or a direction is held.</summary>
    void RaiseTimeEvents()
    {
        if (!inputStateTracker_.GetButton())
            return;
        var time = inputStateTracker_.GetPressDuration();
        if (time >= LongPress)
        {
            Raise(ButtonLongPressed);
            // True only when the threshold is crossed: with 0.8, a step from 0.79 to 0.81 raises
            // it, the next one raises ButtonLongPressed alone.
            if (lastPressDuration_ < LongPress)
                Raise(ButtonJustLongPressed);
        }
        if (inputStateTracker_.IsRepeating())
            Raise(ButtonRepeating);
        if (inputStateTracker_.IsDoubleClicked())
            Raise(ButtonDoublePressed);
        // A maximum set below the minimum is lifted to it: settings of 0.1 and 0.05 give 0.1 for
        // both.
        var (min, max) = ShortPress;
        if (time >= min && time <= max)
        {
            Raise(ButtonShortPressed);
            if (lastPressDuration_ < min)
                Raise(ButtonJustShortPressed);
        }
        // Raised on each call while held; shouldTriggerCallback then picks the subscribers, as
        // each brings its own times.
        Raise(ButtonPressedForTime);
        Raise(ButtonJustPressedForTime);
    }
}
