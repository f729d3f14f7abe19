namespace Orvex.ZUi;

// Beyond the inner ring the character runs, and a moment longer when the finger comes back. Who has not run for a while only walks.
partial class ZJoystick
{
    float innerRange_, startTouchTime_, lastTouchInOutRectTime_;
    bool isOnlyWalk_, canTriggerOnlyWalk_ = true;
    RectTransform? curHandleRect_;

    protected override void Update()
    {
        if (!IsDraging || background_ is not { } frame)
            return;
        autoRunCanvasGroup_.Show(true);
        var (offset, now) = (StickFrame.Offset(frame, touchPos_), Time.RealtimeSinceStartup);
        var (far, direction) = (offset.Length, StickFrame.Direction(offset));
        if (far >= innerRange_)
            lastTouchInOutRectTime_ = now;
        var runs = far >= innerRange_ || lastTouchInOutRectTime_ > 0 && now < lastTouchInOutRectTime_ + moveToWalkHoldTime_;
        var rests = !runs && far <= minMovingArea_;
        if (rests)
            direction = default;
        if (isOnlyWalk_)
            (runs, rests) = (false, false);
        if (runs)
            canTriggerOnlyWalk_ = false;
        else if (canTriggerOnlyWalk_ && now > startTouchTime_ + triggerOnlyWalkMinHoldTime_)
            isOnlyWalk_ = true;
        Show(direction, runs, rests);
        Steer(direction, !runs && !rests);
    }

    void Show(Vector2 direction, bool runs, bool rests)
    {
        curHandleRect_ = rests ? null : runs ? outHandle_ : innerHandle_;
        outHandleCanvasGroup_.Show(runs);
        innerHandleCanvasGroup_.Show(!runs && !rests);
        outMovingCanvasGroup_.Show(runs);
        innerWalkingCanvasGroup_.Show(!runs && !rests);
        imgParentCanvasGroup_.Show(true);
        if (curHandleRect_ is not { } handle)
            return;
        var distance = runs ? handleRange_.Y : handleRange_.X;
        (handle.LocalRotation, handle.LocalPosition) = (StickFrame.Turn(direction), new(direction.X * distance, direction.Y * distance, 0));
    }
}
