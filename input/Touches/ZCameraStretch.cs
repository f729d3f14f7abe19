/*
 * Zooms the camera by the change in distance between two fingers. AdjustCamera gathers the
 * fingers, and the second one sets IsMoving, which opens the way to Pinch. When either finger
 * lifts, Clear forgets both but keeps the inertia, and Update lets the zoom fade out. Zooming goes
 * through doZoom to the PlayerInputController.
 */
using DAraz;
using DAraz.Interface;
using Halvor;
using Halvor.Table;
using VeltEngine;

namespace Orvex.ZInput;

/// <summary>Two fingers that come down together bring the camera nearer or take it away.</summary>
public sealed class ZCameraStretch : ZSingleton<ZCameraStretch>, ILifecycle, IInitAsync, IUpdate
{
    const float ZOOM_TOUCH_FACTOR = 0.01f, INERTIA_CHANGE_RATE = 0.95f, MIN_INERTIA = 0.1f;

    struct Finger
    {
        public int Id;
        public Vector2 Position;
        public float DownTime;
        public bool IsOverUI;
    }

    /// <summary>
    /// Two at most, in the order they came down, so the first one's DownTime tells how long the
    /// pair has been awaited.
    /// </summary>
    readonly List<Finger> fingers_ = [];
    float maxTouchInterval_ = 0.5f, inertiaValue_;

    /// <summary>Both fingers are down.</summary>
    public bool IsMoving { get; private set; }

    /// <summary>One of them came down on a screen, which then keeps the camera as it is.</summary>
    public bool IsBeginTouchUI { get; private set; }

    public bool IsIgnoreCheckUI { get; set; }

    public void Init() { }

    public VeltTask InitAsync()
    {
        // Until this has run, the interval is the half second set in the field.
        maxTouchInterval_ = ZGlobalMgr<Global>.Instance.ZoomTriggerTime;
        return VeltTask.Completed;
    }

    public void UnInit() { }

    public void Update(float deltaTime)
    {
        if (IsMoving || inertiaValue_ == 0)
            return;
        // Fades by a twentieth a call. Below 0.1, or once inertia is switched off, a last zoom of
        // zero is sent and Update rests.
        inertiaValue_ *= INERTIA_CHANGE_RATE;
        if (!ZCameraRotate.HasInertia || MathF.Abs(inertiaValue_) < MIN_INERTIA)
            inertiaValue_ = 0;
        doZoom(inertiaValue_);
    }

    public void AdjustCamera(ZTouch touch)
    {
        // A lone finger that waits too long is dropped together with the touch at hand. As only
        // Began adds a finger, one that is still held must lift and come down again to count. A
        // complete pair has no time limit.
        if (!IsMoving && fingers_.Count > 0 && Time.RealtimeSinceStartup - fingers_[0].DownTime > maxTouchInterval_)
        {
            Clear(true);
            return;
        }
        var index = fingers_.FindIndex(finger => finger.Id == touch.FingerId);
        switch (touch.Phase)
        {
            // Who runs has a finger on the stick.
            case TouchPhase.Began when fingers_.Count < 2 && PlayerInputController.Instance.InputDir == Vector2.Zero:
                fingers_.Add(new() { Id = touch.FingerId, Position = touch.Position, DownTime = Time.RealtimeSinceStartup, IsOverUI = touch.IsOverUI });
                IsMoving = fingers_.Count == 2;
                IsBeginTouchUI = IsMoving && (fingers_[0].IsOverUI || fingers_[1].IsOverUI);
                break;
            case TouchPhase.Moved or TouchPhase.Stationary when IsMoving && index >= 0:
                Pinch(index, touch.Position);
                break;
            case TouchPhase.Ended or TouchPhase.Canceled when index >= 0:
                Clear(false);
                break;
        }
    }

    public void Clear(bool clearInertia)
    {
        fingers_.Clear();
        IsMoving = IsBeginTouchUI = false;
        doZoom(0);
        if (clearInertia)
            ClearInertia();
    }

    public void ClearInertia() => inertiaValue_ = 0;

    void Pinch(int index, Vector2 position)
    {
        // Measured before the new position is stored, or the difference would be zero. Touches
        // arrive one by one, so each finger adds its own share.
        var old = (fingers_[0].Position - fingers_[1].Position).Length;
        fingers_[index] = fingers_[index] with { Position = position };
        // The position is already updated here, so the zoom does not jump if IsIgnoreCheckUI is
        // switched on during the pinch.
        if (IsBeginTouchUI && !IsIgnoreCheckUI)
            return;
        // Positive when the fingers part: from 200 to 230 at a ratio of 1 the way is 30, which
        // doZoom passes on as 0.3.
        var way = ((fingers_[0].Position - fingers_[1].Position).Length - old) * (ZTransformUtility.View?.ScreenRatio ?? 1);
        inertiaValue_ = ZCameraRotate.HasInertia ? way : 0;
        doZoom(way);
    }

    static void doZoom(float way) => PlayerInputController.Instance.Zoom(way * ZOOM_TOUCH_FACTOR);
}
