/*
 * Turns a held stick into walking or, when it is let go over the auto-run area, into a run that
 * goes on without a finger. A press ends an earlier run, a drag colours the auto-run sign, and the
 * release chooses between RunOn and StopAutoRun. The result reaches the game through the pad's
 * axes, its walk button and the player entity.
 */
using Orvex.ZGame;
using Orvex.ZInput;
using VeltEngine.EventSystems;

namespace Orvex.ZUi;

/// <summary>The stick that walks and runs. Let go over its upper end, the character runs on by itself.</summary>
public sealed partial class ZJoystick : MovementStick, IWidget
{
    const string Plain = "#FFFFFF", Chosen = "#85FFFF";

    [SerializeField] RectTransform? outMoving_, outHandle_, innerWalking_, innerHandle_, hold_, autoRunRect_;
    [SerializeField] CanvasGroup? outMovingCanvasGroup_, outHandleCanvasGroup_, innerWalkingCanvasGroup_, innerHandleCanvasGroup_, holdCanvasGroup_, autoRunCanvasGroup_;
    [SerializeField] ZImage? autoRunImg_;

    public string DefaultName => "ZJoystick";
    public string ShortName => "Joy";

    /// <summary>For scripts; each reset clears it.</summary>
    public bool IsHold { get; set; }

    public override void ResetJoystick()
    {
        base.ResetJoystick();
        SetWalking(false);
        foreach (var group in (ReadOnlySpan<CanvasGroup?>)[outMovingCanvasGroup_, innerWalkingCanvasGroup_, holdCanvasGroup_, innerHandleCanvasGroup_, outHandleCanvasGroup_, autoRunCanvasGroup_])
            group.Show(false);
        autoRunImg_?.SetColorByHex(Plain);
        ForgetSteps();
        IsHold = false;
    }

    public override void OnPointerDown(PointerEventData d)
    {
        // A second finger neither takes the stick over nor restarts the touch time while the first
        // one holds it.
        if (IsDraging)
            return;
        base.OnPointerDown(d);
        startTouchTime_ = Time.RealtimeSinceStartup;
        StopAutoRun();
    }

    public override void OnDrag(PointerEventData d)
    {
        base.OnDrag(d);
        // The sign follows the finger that holds the stick, so another finger's drag cannot make
        // it look chosen.
        if (IsHeldBy(d))
            autoRunImg_?.SetColorByHex(StickFrame.IsOver(d, autoRunRect_) ? Chosen : Plain);
    }

    public override void OnPointerUp(PointerEventData d)
    {
        if (!IsHeldBy(d))
            return;
        // The base release is left out here, since RunOn zeroes the axes and lets go by itself.
        if (StickFrame.IsOver(d, autoRunRect_))
        {
            RunOn();
            return;
        }
        base.OnPointerUp(d);
        StopAutoRun();
    }

    private protected override void FindParts()
    {
        Find(ref outMovingCanvasGroup_, outMoving_);
        Find(ref outHandleCanvasGroup_, outHandle_);
        Find(ref innerWalkingCanvasGroup_, innerWalking_);
        Find(ref innerHandleCanvasGroup_, innerHandle_);
        Find(ref holdCanvasGroup_, hold_);
        Find(ref autoRunCanvasGroup_, autoRunRect_);
        autoRunImg_ = autoRunImg_ ? autoRunImg_ : autoRunRect_?.GetComponent<ZImage>();
        // Half the width of the inner ring, so 60 for a width of 120, and 0 when there is no ring.
        innerRange_ = (innerWalking_?.SizeDelta.X ?? 0) / 2;
    }

    void RunOn()
    {
        autoRunImg_?.SetColorByHex(Chosen);
        // Whoever steers next ends the run; a stick that kept its direction would leave nobody else a say.
        Set(CustomPadElement.MoveX, 0);
        Set(CustomPadElement.MoveY, 0);
        SetWalking(false);
        PlayerInputController.Instance.Move(default);
        ZEntityMgr.Instance.PlayerEnt?.SetAutoRun(true);
        autoRunCanvasGroup_.Show(true);
        LetGo();
        // Set after LetGo, so that the handle ends unturned at the top of its range for as long as
        // nobody touches it.
        if (curHandleRect_ is { } handle)
            (handle.AnchoredPosition, handle.LocalRotation) = (new(0, handleRange_.Y), Quaternion.Identity);
    }

    void StopAutoRun()
    {
        // Instance is used only once the manager exists, while the sign is put back in either
        // case.
        if (ZEntityMgr.IsCreated)
            ZEntityMgr.Instance.PlayerEnt?.SetAutoRun(false);
        autoRunImg_?.SetColorByHex(Plain);
        autoRunCanvasGroup_.Show(false);
    }

    static void SetWalking(bool isWalking)
    {
        if (ZTouchManager.IsCreated)
            ZTouchManager.Instance.TouchController.TrySetButton((int)CustomPadElement.Button1, isWalking);
    }
}
