/*
 * Turns the camera with one finger and lets it run on afterwards. AdjustCamera takes the touches,
 * remembers the first finger that comes down off the UI and passes its moves to Drag, which
 * rotates at once and notes an inertia. When that finger lifts, Clear ends the drag but leaves the
 * inertia, and Update then shrinks it call by call. ZCameraStretch shares HasInertia.
 */
using DAraz;
using DAraz.Interface;
using Orvex.Core;
using Orvex.Utility;
using VeltEngine;
using VeltEngine.EventSystems;

namespace Orvex.ZInput;

/// <summary>A finger that is dragged turns the camera, which goes on for a moment after it is lifted. Ways are in canvas units.</summary>
public sealed class ZCameraRotate : ZSingleton<ZCameraRotate>, ILifecycle, IUpdate
{
    const float MAX_SET_INERTIA = 5, MIN_INERTIA = 0.1f, INERTIA_FACTOR = 0.5f, INERTIA_CHANGE_RATE = 0.92f, INERTIA_ANGLE = 30;
    const float PAD_SCREEN_RATE = 1.7f, PAD_SCREEN_FACTOR = 1.6f, PHONE_SCREEN_FACTOR = 1.3f;

    Vector2 lastPos_, inertiaValue_;
    int? lastFingerId_;
    float screenFactor_ = 1;

    /// <summary>The finger has left the place where it came down.</summary>
    public bool IsMoving { get; private set; }

    internal static bool HasInertia => !GameContext.IsPlayInPCMode && ZSettingUtility.GetSettingValueBool(EnumSettingID.CameraInertia, out _);

    /// <summary>
    /// The cast keeps the fraction of the ratio. 2048 by 1536 gives 1.33, below 1.7, so the factor
    /// is 1.6; 2400 by 1080 gives 2.22 and 1.3. It is worked out here only, not when the screen
    /// changes.
    /// </summary>
    public void Init() => screenFactor_ = GameContext.IsPlayInPCMode ? 1 : (float)Screen.Width / Screen.Height < PAD_SCREEN_RATE ? PAD_SCREEN_FACTOR : PHONE_SCREEN_FACTOR;

    public void UnInit() { }

    public void Update(float deltaTime)
    {
        if (IsMoving || inertiaValue_ == Vector2.Zero)
            return;
        // From the largest value, 5, it takes 47 calls to fall below 0.1. Both parts must be that
        // small before it ends, and the zero is still sent once so that the controller gets a
        // rotation of nothing.
        inertiaValue_ *= INERTIA_CHANGE_RATE;
        if (!HasInertia || MathF.Abs(inertiaValue_.X) < MIN_INERTIA && MathF.Abs(inertiaValue_.Y) < MIN_INERTIA)
            inertiaValue_ = default;
        doRotation(inertiaValue_);
    }

    public void AdjustCamera(ZTouch touch)
    {
        switch (touch.Phase)
        {
            // Further fingers are ignored until this one lifts. Its touch also stops a camera that
            // is still running on.
            case TouchPhase.Began when lastFingerId_ == null && !touch.IsOverUI:
                (lastFingerId_, lastPos_, inertiaValue_) = (touch.FingerId, touch.Position, default);
                break;
            case TouchPhase.Moved or TouchPhase.Stationary when touch.FingerId == lastFingerId_:
                Drag(touch.Position);
                break;
            case TouchPhase.Ended or TouchPhase.Canceled when touch.FingerId == lastFingerId_:
                Clear(false);
                break;
        }
    }

    public void Clear(bool clearInertia)
    {
        (lastFingerId_, IsMoving) = (null, false);
        doRotation(default);
        if (clearInertia)
            inertiaValue_ = default;
    }

    public void ClearInertia(bool x, bool y) => inertiaValue_ = new(x ? 0 : inertiaValue_.X, y ? 0 : inertiaValue_.Y);

    void Drag(Vector2 position)
    {
        var way = position - lastPos_;
        // Until the threshold is passed lastPos_ stays where the finger came down, so slow small
        // moves add up and the first turn covers the whole way. After that each move counts, and a
        // finger that rests before it lifts leaves no inertia.
        if (ZTransformUtility.View is not { } view || !IsMoving && way.Length <= (EventSystem.Current?.PixelDragThreshold ?? 0) / view.ScreenRatio)
            return;
        (lastPos_, IsMoving) = (position, true);
        // With a design width of 1920 on a screen 960 wide, 10 pixels become 20 units.
        way = new(way.X * view.ScreenDesignSize.X / view.CurScreenSize.X, way.Y * view.ScreenDesignSize.Y / view.CurScreenSize.Y);
        inertiaValue_ = HasInertia ? InertiaOf(way * INERTIA_FACTOR) : default;
        doRotation(way);
    }

    /// <summary>A swipe that is nearly level or upright goes on as if it were.</summary>
    static Vector2 InertiaOf(Vector2 way)
    {
        // The angle lies between 0 and 90. Below 30 the upright part is dropped, above 60 the
        // level one. A way of (10, 2) has about 11 degrees and gives (5, 0) after clamping.
        var angle = MathF.Atan2(MathF.Abs(way.Y), MathF.Abs(way.X)) * Mathf.Rad2Deg;
        return new(angle > 90 - INERTIA_ANGLE ? 0 : Math.Clamp(way.X, -MAX_SET_INERTIA, MAX_SET_INERTIA),
            angle < INERTIA_ANGLE ? 0 : Math.Clamp(way.Y, -MAX_SET_INERTIA, MAX_SET_INERTIA));
    }

    void doRotation(Vector2 way) => PlayerInputController.Instance.Rotation(way * screenFactor_);
}
