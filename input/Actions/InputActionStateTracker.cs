/*
 * Turns a pressed flag into the moments of press and release, durations, click counts and
 * repeating. The processor calls UpdateState when a new value is applied, tells its listeners, and
 * then calls Update, which ends the moment of change. The order matters, since GetButtonDown and
 * GetButtonUp hold only between those two calls.
 */
using VeltEngine;

namespace Orvex.ZInput;

/// <summary>When an action was pressed and let go, and how often in a row.</summary>
sealed class InputActionStateTracker(InputBehaviorSettings settings)
{
    bool isPressed_, wasPressedLastFrame_, doubleClickTriggered_, isRepeating_;
    float pressStartTime_, lastReleaseTime_, lastClickTime_, currentTime_;
    int clickCount_;

    /// <summary>True only while the change is being told.</summary>
    public bool GetButtonDown() => isPressed_ && !wasPressedLastFrame_;

    public bool GetButton() => isPressed_;

    /// <inheritdoc cref="GetButtonDown"/>
    public bool GetButtonUp() => !isPressed_ && wasPressedLastFrame_;

    /// <summary>The present or last press came soon after the one before.</summary>
    public bool IsDoubleClicked() => doubleClickTriggered_;

    public bool IsRepeating() => isRepeating_;

    /// <summary>
    /// Measured up to the last UpdateState or Update, not up to the moment of asking.
    /// </summary>
    public float GetPressDuration() => isPressed_ ? currentTime_ - pressStartTime_ : 0;

    /// <param name="maxTime">0 or less: any.</param>
    public bool CheckTimeRangeRelease(float minTime, float maxTime)
    {
        // During a press the release time is still that of an earlier one; GetButtonUp below keeps
        // such a difference from counting.
        var time = lastReleaseTime_ - pressStartTime_;
        return GetButtonUp() && time >= minTime && (maxTime <= 0 || time <= maxTime);
    }

    public void Reset()
    {
        // Both flags fall together, so a reset during a press does not show up as a release.
        isPressed_ = wasPressedLastFrame_ = doubleClickTriggered_ = isRepeating_ = false;
        pressStartTime_ = lastReleaseTime_ = lastClickTime_ = currentTime_ = 0;
        clickCount_ = 0;
    }

    public void UpdateState(bool isPressed)
    {
        currentTime_ = Time.Now;
        // Must be kept before isPressed_ is overwritten, or no change would ever be seen.
        wasPressedLastFrame_ = isPressed_;
        isPressed_ = isPressed;
        if (GetButtonDown())
            onPress();
        else if (GetButtonUp())
        {
            lastReleaseTime_ = currentTime_;
            isRepeating_ = false;
        }
    }

    public void Update()
    {
        currentTime_ = Time.Now;
        wasPressedLastFrame_ = isPressed_;
        // Once set it stays until a release, a new press or a reset.
        isRepeating_ |= isPressed_ && settings.EnableRepeat && GetPressDuration() >= settings.RepeatDelay;
    }

    void onPress()
    {
        isRepeating_ = false;
        pressStartTime_ = currentTime_;
        // Counted from press to press. With a DoubleClickTime of 0.3, presses at 1.0, 1.2 and 1.4
        // count 1, 2, 3, and one at 1.8 starts again at 1.
        clickCount_ = currentTime_ - lastClickTime_ <= settings.DoubleClickTime ? clickCount_ + 1 : 1;
        doubleClickTriggered_ = clickCount_ > 1;
        lastClickTime_ = currentTime_;
    }
}
