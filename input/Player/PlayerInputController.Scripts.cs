using static Orvex.ZInput.InputActionIds;

namespace Orvex.ZInput;

// What scripts and windows of others switch here.
partial class PlayerInputController
{
    /// <summary>Each tells whether the pointer is over a window that the interface doesn't know. The newest is asked.</summary>
    public List<Func<bool>> IsOverOtherUIDetectFunc = [];

    // Kept for scripts alone.
    public bool IgnoreKeyboard;
    public bool IgnoreRotAndStretch { get; set; }
    public int InputTouchCheckOverUICount { get; set; }

    bool IsOverOtherWindow => IsOverOtherUIDetectFunc is [.., var newest] && newest();

    /// <summary>All but the keys that leave screens and show the pointer.</summary>
    public void RegisterFightActions() => Subscribe(IsFightAction);
    public void UnRegisterFightActions() => Unsubscribe(IsFightAction);

    public void RegisterAttackActionss() => Subscribe(IsSlot);
    public void UnRegisterAttackActionss() => Unsubscribe(IsSlot);

    public void RegisterZoomAction() => Subscribe(static action => action == InputActionIds.Zoom);
    public void UnRegisterZoomAction() => Unsubscribe(static action => action == InputActionIds.Zoom);

    public void RegisterRotationAction() => Subscribe(static action => action == InputActionIds.Rotation);
    public void UnReisterRotationAction() => Unsubscribe(static action => action == InputActionIds.Rotation);

    public void SetCameraStretchIgnoreCheckUI(bool ignores) => ZCameraStretch.Instance.IsIgnoreCheckUI = ignores;

    // Scripts may call these, though nothing follows.
    public void Arrow(Vector2 dir) { }
    public void QteBegin(int id) { }

    static bool IsFightAction(int action) => action is not (ExitUI or MouseVisible);
    static bool IsSlot(int action) => Array.Exists(slots_, slot => slot.Action == action);

    /// <summary>Whoever is subscribed already stays so once.</summary>
    void Subscribe(Func<int, bool> isMeant)
    {
        Unsubscribe(isMeant);
        foreach (var (action, kind, handler, param1, param2) in subscriptions_)
            if (isMeant(action))
                ZInputManager.Instance.AddInputEventDelegate(handler, kind, action, param1, param2);
    }

    void Unsubscribe(Func<int, bool> isMeant)
    {
        foreach (var (action, kind, handler, _, _) in subscriptions_)
            if (isMeant(action))
                ZInputManager.Instance.RemoveInputEventDelegate(handler, kind, action);
    }
}
