/*
 * Connects actions to their handlers and drives the controller through its life. Init waits for
 * the InputReady event, which subscribes the whole table; UnInit takes all of it back. Between
 * them Update runs once a frame: steering, touches, the keys for development, then the attack held
 * down. ResetInput ends what is still pressed by way of the ordinary release methods, so that
 * listeners hear of it.
 */
using DAraz;
using DAraz.Interface;
using Orvex.Launch;
using Orvex.ZGame;
using static Orvex.ZInput.EInputActionEventType;

namespace Orvex.ZInput;

/// <summary>Makes wishes of the player out of actions: where to go, when to jump, what to look at. Scripts and screens may wish too.</summary>
public sealed partial class PlayerInputController : ZSingleton<PlayerInputController>, ILifecycle, IUpdate, IPlayerInputController
{
    /// <summary>
    /// Kept in a field because UnInit must hand over the same object that Init has registered.
    /// </summary>
    readonly ZEventHandler eventHandler_;
    /// <summary>
    /// The one list for subscribing and unsubscribing, also of the parts that scripts switch. A new
    /// action belongs here, or UnInit won't remove it.
    /// </summary>
    readonly (int Action, EInputActionEventType Event, Action<InputActionEventArgs> Handler, float Param1, float Param2)[] subscriptions_;

    public PlayerInputController()
    {
        eventHandler_ = new(onInputixInputReady);
        // Filled in the constructor, as a field initializer can't use methods of the instance.
        // LockTarget stands twice to split one key by time: let go within 0.4 seconds it locks,
        // held for 0.4 seconds it cancels. Jump has a handler for the double press beside the
        // plain one, and each of the slots_ gets a press and a release.
        subscriptions_ =
        [
            (InputActionIds.Zoom, AxisActiveOrJustInactive, processZoom, 0, 0),
            (InputActionIds.Rotation, Vector2Active, processRotation, 0, 0),
            (InputActionIds.Jump, ButtonJustDoublePressed, processGodMode, 0, 0),
            (InputActionIds.Jump, ButtonJustPressed, processJumpPress, 0, 0),
            (InputActionIds.Jump, ButtonJustReleased, processJumpRelease, 0, 0),
            (InputActionIds.AutoRun, ButtonJustPressed, processAotuRunPress, 0, 0),
            (InputActionIds.Dash, ButtonJustPressed, processRushPress, 0, 0),
            (InputActionIds.Dash, ButtonJustReleased, processRushRelease, 0, 0),
            (InputActionIds.Resonance1, ButtonJustPressed, handleUseResonanceSkill1, 0, 0),
            (InputActionIds.Resonance1, ButtonJustReleased, handleUseResonanceSkill1Release, 0, 0),
            (InputActionIds.Resonance2, ButtonJustPressed, handleUseResonanceSkill2, 0, 0),
            (InputActionIds.Resonance2, ButtonJustReleased, handleUseResonanceSkill2Release, 0, 0),
            (InputActionIds.LockTarget, ButtonPressedForTimeJustReleased, processLockTarget, 0, LongestTap),
            (InputActionIds.LockTarget, ButtonJustPressedForTime, processCancelLockTarget, LongestTap, 0),
            (InputActionIds.AutoBattle, ButtonJustPressed, processAutoBattlePress, 0, 0),
            (InputActionIds.TrackQuest, ButtonPressedForTimeJustReleased, processTrackQuest, 0, LongestTap),
            (InputActionIds.QuickUse1, ButtonJustPressed, processQuickUseItem, 0, 0),
            (InputActionIds.Interact, ButtonJustPressed, handleInteract, 0, 0),
            (InputActionIds.NavigateInteraction, AxisJustChanged, handleNavigateInteraction, 0, 0),
            (InputActionIds.NavigateInteraction, AxisActiveOrJustInactive, handleNavigateInteraction, 0, 0),
            (InputActionIds.UseQuestItem, ButtonJustPressed, handleUseQuestItme, 0, 0),
            (InputActionIds.CancelMulAct, ButtonJustPressed, handleCancelMulAction, 0, 0),
            (InputActionIds.ExitUI, ButtonJustPressed, processUIBackKey, 0, 0),
            (InputActionIds.MouseVisible, EInputActionEventType.Update, handleMouseVisible, 0, 0),
            .. Array.ConvertAll(slots_, slot => (slot.Action, ButtonJustPressed, (Action<InputActionEventArgs>)processAttacksPressed, 0f, 0f)),
            .. Array.ConvertAll(slots_, slot => (slot.Action, ButtonJustReleased, (Action<InputActionEventArgs>)processAttacksReleased, 0f, 0f)),
        ];
    }

    public void Init()
    {
        ZWorld.Instance.RegWorldEvent(EEventLocalType.InputReady, eventHandler_);
        if (GameUpdater.Instance is { } updater)
            updater.OnFocus += OnApplicationFocus;
    }

    public void UnInit()
    {
        if (GameUpdater.Instance is { } updater)
            updater.OnFocus -= OnApplicationFocus;
        ZWorld.Instance.UnregWorldEvent(EEventLocalType.InputReady, eventHandler_);
        // The event may never have come, and then there is nothing to remove.
        if (ZInputManager.Instance.IsReady)
            Unsubscribe(static _ => true);
    }

    public void Update(float deltaTime)
    {
        // Runs each frame and overwrites the direction, so one given by a script through Move
        // lasts until here.
        Steer();
        for (var i = 0; i < ZTouchManager.Instance.TouchCount; i++)
            handleTouch(ZTouchManager.Instance.GetTouch(i)!);
        handleGM();
        longPressAttack(deltaTime);
    }

    /// <summary>Lets go of all that the character was told to do.</summary>
    public void ResetInput()
    {
        (inputDir_, longPressAttackIdx_) = (default, None);
        // Asked first, because Jump(false) fires events and ends an interaction even if nothing
        // was pressed. The direction above is cleared without an event.
        if (jumpIsPressed)
            Jump(false);
        // EndRush and not Rush(false), since a press of the key has begun the sprint in water too.
        if (rushIsPressed)
            EndRush();
        if (IsAttackPress)
            Attack(attackPressIdx_, false);
    }

    /// <summary>A scene begins or ends.</summary>
    public void OnStageChange(bool isEnter)
    {
        // Comes first, so that the releases go out before the states of the actions and the input
        // mode are cleared.
        ResetInput();
        ZInputManager.Instance.InputActionService.RestAllActionStates(false);
        ZInputMapModeMgr.Instance.ClearInputMode(isEnter ? EInputMode.Player : EInputMode.Default);
    }

    /// <summary>Nobody hears any more that a button is let go.</summary>
    public void OnApplicationFocus(bool isFocus)
    {
        // Only the long press is dropped; direction, jump, rush and a pressed attack stay, and
        // gaining focus changes nothing.
        if (!isFocus)
            longPressAttackIdx_ = None;
    }

    /// <summary>
    /// May run again: Subscribe removes each entry before it adds it, so a second InputReady
    /// doubles no handler.
    /// </summary>
    void onInputixInputReady() => Subscribe(static _ => true);

    static bool IsIgnored(EInputMask mask) => ZIgnoreMgr.Instance.IsInputIgnore(mask);
}
