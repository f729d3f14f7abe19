/*
 * Makes running, walking or resting out of how far the finger is from the middle, and for how
 * long. Follow decides among the three at each update, then Show picks the matching handle and the
 * axes get the direction. The flags carry over from one Follow to the next until ForgetSteps
 * clears them.
 */
using Orvex.ZInput;

namespace Orvex.ZUi;

// Beyond the inner ring the character runs, and a moment longer when the finger comes back. Who has not run for a while only walks.
partial class ZJoystick
{
    [SerializeField] float minMovingArea_ = 3;
    [SerializeField] float moveToWalkHoldTime_ = 1.5f, triggerOnlyWalkMinHoldTime_ = 2;

    float innerRange_, startTouchTime_, lastTouchInOutRectTime_;
    bool isOnlyWalk_, canTriggerOnlyWalk_ = true;
    RectTransform? curHandleRect_;

    private protected override void Follow(Vector2 offset)
    {
        autoRunCanvasGroup_.Show(true);
        var (far, direction, now) = (offset.Length, StickFrame.Direction(offset), Time.RealtimeSinceStartup);
        if (far >= innerRange_)
            lastTouchInOutRectTime_ = now;
        // With a hold time of 1.5 s, a finger last outside at 10.0 runs on until 11.5; zero means
        // that it has not been outside yet.
        var runs = far >= innerRange_ || lastTouchInOutRectTime_ > 0 && now < lastTouchInOutRectTime_ + moveToWalkHoldTime_;
        var rests = !runs && far <= minMovingArea_;
        if (rests)
            direction = default;
        // Walking wins even inside the resting area, where direction stays zero.
        if (isOnlyWalk_)
            (runs, rests) = (false, false);
        // One run rules out forced walking until ForgetSteps.
        if (runs)
            canTriggerOnlyWalk_ = false;
        else if (canTriggerOnlyWalk_ && now > startTouchTime_ + triggerOnlyWalkMinHoldTime_)
            isOnlyWalk_ = true;
        Show(direction, runs, rests);
        SetWalking(!runs && !rests);
        // The direction has length 1 or 0, so the axes do not tell how far out the finger is.
        Set(CustomPadElement.MoveX, direction.X);
        Set(CustomPadElement.MoveY, direction.Y);
    }

    void ForgetSteps() => (isOnlyWalk_, canTriggerOnlyWalk_, lastTouchInOutRectTime_) = (false, true, 0);

    void Show(Vector2 direction, bool runs, bool rests)
    {
        // With null, Point leaves the hidden handles as they were.
        curHandleRect_ = rests ? null : runs ? outHandle_ : innerHandle_;
        outHandleCanvasGroup_.Show(runs);
        innerHandleCanvasGroup_.Show(!runs && !rests);
        outMovingCanvasGroup_.Show(runs);
        innerWalkingCanvasGroup_.Show(!runs && !rests);
        Point(curHandleRect_, direction, runs ? handleRange_.Y : handleRange_.X);
    }
}
