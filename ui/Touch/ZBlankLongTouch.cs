/*
 * Raises OnLongPressEvent once touches have stayed still and off the UI for longer than
 * longPressWaitTime_. The world's touch event reaches handleTouch, which only sets flags; Update
 * reads them, counts the time and clears isTouch_, so a frame without a touch event counts as no
 * finger. ClearAll also puts Enabled back to what Init found.
 */
using Orvex.ZGame;
using Orvex.ZInput;

namespace Orvex.ZUi;

/// <summary>A finger that rests on the world for a while, beside all views.</summary>
public sealed class ZBlankLongTouch : VeltBehaviour, IWidget
{
    [SerializeField] float longPressWaitTime_ = 0.3f;

    readonly ZEventHandler<ZTouch> eventHandler_;
    bool initDirty_, initEnabled_, isTouch_, canLongTouch_ = true;
    float touchTime_;
    ZVeltEvent? onLongPressEvent_;

    public ZBlankLongTouch() => eventHandler_ = new(handleTouch);

    public string DefaultName => "ZBlankLongTouch";
    public string ShortName => "ZBlankLongTouch";

    public ZVeltEvent OnLongPressEvent => onLongPressEvent_ ??= new();

    public void Init()
    {
        if (initDirty_)
            return;
        (initDirty_, initEnabled_) = (true, Enabled);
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
        onLongPressEvent_?.RemoveAllListeners();
        (Enabled, touchTime_, isTouch_, canLongTouch_) = (initEnabled_, 0, false, true);
    }

    protected override void Awake() => Init();

    protected override void OnDestroy() => UnInit();

    protected override void Update()
    {
        // With frames of 0.125 s and a wait of 0.3 s, the third frame reaches 0.375 and fires. The
        // press is then spent until a frame without a touch.
        if (!isTouch_)
            (canLongTouch_, touchTime_) = (true, 0);
        else if (!canLongTouch_)
            touchTime_ = 0;
        else if ((touchTime_ += Time.DeltaTime) > longPressWaitTime_)
        {
            (touchTime_, canLongTouch_) = (0, false);
            onLongPressEvent_?.Invoke();
        }
        isTouch_ = false;
    }

    void handleTouch(ZTouch touch)
    {
        isTouch_ = true;
        // One finger that moves, ends or lies over UI spoils the press for all of them.
        canLongTouch_ &= touch.Phase is TouchPhase.Began or TouchPhase.Stationary && !touch.IsOverUI;
    }
}
