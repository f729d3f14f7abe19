/*
 * Follows two fingers and reports how the distance between them changes. Touch events of the world
 * enter at handleTouch, which sends them by phase to Begin, Move or End. Each followed finger
 * takes one of two slots; once both are filled, isMoving_ lets Move report, and isTouch_ remembers
 * that an OnEndTouchEvent is owed. ClearAll drops listeners and state together.
 */
using Orvex.ZGame;
using Orvex.ZInput;

namespace Orvex.ZUi;

/// <summary>Two fingers that come down together, and move to and from each other.</summary>
public sealed class ZDoubleTouchGesture : VeltBehaviour, IWidget
{
    const float MAX_TOUCH_INTERVAL = 0.5f, factor_ = 0.04f;

    /// <summary>
    /// True accepts fingers that come down over UI, false only those beside it. Just the coming
    /// down is tested, so a followed finger may slide over UI later.
    /// </summary>
    [SerializeField] bool ignoreUi_ = true;

    readonly ZEventHandler<ZTouch> eventHandler_;
    readonly (int Id, float Since, Vector2 Place)?[] fingers = new (int, float, Vector2)?[2];
    bool initDirty_, isMoving_, isTouch_;

    /// <summary>The second may come as late as it wants.</summary>
    public bool IgnoreInterval;

    public ZDoubleTouchGesture() => eventHandler_ = new(handleTouch);

    public string DefaultName => "DGesture";
    public string ShortName => "DGesture";

    public ZVeltEvent OnBeginMoveEvent { get; } = new();

    /// <summary>How much farther from each other the fingers are.</summary>
    public ZVeltEventFloat OnMoveEvent { get; } = new();
    public ZVeltEvent OnEndMoveEvent { get; } = new();

    /// <summary>Both have left.</summary>
    public ZVeltEvent OnEndTouchEvent { get; } = new();

    public void Init()
    {
        if (initDirty_)
            return;
        initDirty_ = true;
        ZWorld.Instance.RegWorldEvent(EEventLocalType.InputTouch, eventHandler_);
    }

    public void UnInit()
    {
        if (!initDirty_)
            return;
        initDirty_ = false;
        if (ZWorld.IsCreated)
            ZWorld.Instance.UnregWorldEvent(EEventLocalType.InputTouch, eventHandler_);
        ClearAll();
    }

    public void ClearAll()
    {
        // Goes before resetState, so an OnEndTouchEvent raised there does not reach the listeners
        // removed here.
        RemoveAllListeners();
        resetState();
    }

    public void RemoveAllListeners()
    {
        OnBeginMoveEvent.RemoveAllListeners();
        OnMoveEvent.RemoveAllListeners();
        OnEndMoveEvent.RemoveAllListeners();
        OnEndTouchEvent.RemoveAllListeners();
    }

    /// <summary>Whoever heard of a beginning hears of the end.</summary>
    public void resetState()
    {
        (fingers[0], fingers[1], isMoving_) = (null, null, false);
        EndTouch();
    }

    protected override void Awake() => Init();

    protected override void OnDestroy() => UnInit();

    void handleTouch(ZTouch touch)
    {
        // Checked at each touch event while no pair is moving. A finger down at 10.0 s can be
        // joined at 10.4, but an event at 10.6 clears the slots and is itself dropped.
        if (!isMoving_ && !IgnoreInterval && (IsLate(0) || IsLate(1)))
        {
            resetState();
            return;
        }
        switch (touch.Phase)
        {
            case TouchPhase.Began when ignoreUi_ || !touch.IsOverUI: Begin(touch); break;
            case TouchPhase.Moved or TouchPhase.Stationary: Move(touch); break;
            case TouchPhase.Ended or TouchPhase.Canceled: End(touch); break;
        }
    }

    bool IsLate(int slot) => fingers[slot] is { } finger && Time.RealtimeSinceStartup - finger.Since > MAX_TOUCH_INTERVAL;

    /// <summary>
    /// An empty slot gives null, which equals no id, so -1 means that the finger is not followed.
    /// </summary>
    int SlotOf(ZTouch touch) => Array.FindIndex(fingers, finger => finger?.Id == touch.FingerId);

    void Begin(ZTouch touch)
    {
        // An id that comes down while it still has a slot clears both slots, and is not stored
        // either.
        if (SlotOf(touch) >= 0)
        {
            resetState();
            return;
        }
        if (Array.IndexOf(fingers, null) is var free and >= 0)
            fingers[free] = (touch.FingerId, Time.RealtimeSinceStartup, touch.Position);
        if (fingers[0] == null || fingers[1] == null)
            return;
        (isMoving_, isTouch_) = (true, true);
        OnBeginMoveEvent.Invoke();
    }

    void Move(ZTouch touch)
    {
        var last = Distance();
        // Since is kept, so the interval goes on counting from when the finger came down.
        if (SlotOf(touch) is var slot and >= 0)
            fingers[slot] = fingers[slot]!.Value with { Place = touch.Position };
        // With a ScreenRatio of 2, fingers that go from 200 to 300 apart give 100 / 2 * 0.04 = 2;
        // coming closer gives a negative number.
        if (isMoving_)
            OnMoveEvent.Invoke((Distance() - last) / ZUiRoot.Instance.ScreenRatio * factor_);
    }

    void End(ZTouch touch)
    {
        if (SlotOf(touch) is not (var slot and >= 0))
            return;
        // The first of the pair to leave ends the movement, while OnEndTouchEvent waits until both
        // slots are empty.
        if (isMoving_)
            OnEndMoveEvent.Invoke();
        (fingers[slot], isMoving_) = (null, false);
        if (fingers[0] == null && fingers[1] == null)
            EndTouch();
    }

    void EndTouch()
    {
        // A finger that never had a partner has no end to report, and a pair reports its end just
        // once.
        if (!isTouch_)
            return;
        isTouch_ = false;
        OnEndTouchEvent.Invoke();
    }

    float Distance() => fingers is [{ } one, { } other] ? (one.Place - other.Place).Length : 0;
}
