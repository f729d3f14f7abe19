/*
 * Turns wishes of the player, from keys or from scripts, into events for the world or for Lua, and
 * into calls of the managers for interaction, the mouse and god mode. Methods that can be refused
 * ask IsIgnored first and then return without telling the caller. Handlers of actions go through
 * the public method where there is one, so keys and scripts meet the same checks. Only the change
 * of god mode waits for something: it is set on the player at once, then kept or undone by the
 * answer of the server.
 */
using Orvex.Core;
using Orvex.ZGame;
using VeltEngine;
using Zproto;

namespace Orvex.ZInput;

// What other parts of the game do when the player asks for it.
partial class PlayerInputController
{
    /// <summary>Seconds.</summary>
    const float LongestTap = 0.4f;

    const long GodModeId = 1001;
    /// <summary>
    /// Each mask takes the bit at the place of its number in EInputMask. Such a number must stay
    /// below 64, since a shift of a ulong counts modulo 64 and would hit another bit.
    /// </summary>
    const ulong GodIgnoresInput = 1ul << (int)EInputMask.Jump | 1ul << (int)EInputMask.Rush | 1ul << (int)EInputMask.Skill | 1ul << (int)EInputMask.Flow | 1ul << (int)EInputMask.Interact;

    public void QuickUseItem(int quickId)
    {
        if (!IsIgnored(EInputMask.QuickUseItem))
            CallLuaBridge.DispatchEvent(LuaEventDefine.InputQuickUseItem, quickId);
    }

    public void UseQuestItem()
    {
        if (!IsIgnored(EInputMask.UseQuestItem))
            CallLuaBridge.DispatchEvent(LuaEventDefine.InputUseQuestItem);
    }

    public void ChangeWeapon()
    {
        if (!IsIgnored(EInputMask.ChangeWeapon))
            ZWorld.Instance.FireWorldEvent(EEventLocalType.InputWeaponChanged);
    }

    public void ChangeDimension()
    {
        if (!IsIgnored(EInputMask.Dimension))
            CallLuaBridge.DispatchEvent(LuaEventDefine.InputChangeDimension);
    }

    /// <summary>Something that two do together, hand in hand. It can always be ended.</summary>
    public void PlayMultAction(bool isEnter)
    {
        if (isEnter && IsIgnored(EInputMask.MultAction))
            return;
        ZStatusSwitchMgr.Instance.SetStateActive(EStatusSwitch.StatusHoldHand, isEnter);
        ZWorld.Instance.FireWorldEvent(EEventLocalType.InputMultAction, isEnter);
    }

    /// <summary>
    /// Asks no mask, just as PlayMultAction lets the end through unasked.
    /// </summary>
    public void CancelMulAction() => CallLuaBridge.DispatchEvent(LuaEventDefine.CancelMulAction);

    /// <summary>Runs to a place by itself, or stops doing so.</summary>
    public void AutoMove(bool isEnter, Vector3 pos)
    {
        // The mask holds for stopping too: while AutoMove is ignored, a call with isEnter false
        // does nothing either.
        if (IsIgnored(EInputMask.AutoMove))
            return;
        // Without a player the direction is zero. From (1, 0, 1) to (4, 0, 5) the way is (3, 0,
        // 4), which goes out as (0.6, 0, 0.8).
        var way = ZEntityMgr.Instance.PlayerEnt is { } player ? pos - player.GetLocalAttrVirtualPos() : default;
        ZWorld.Instance.FireWorldEvent(EEventLocalType.InputAutoMove, isEnter, isEnter ? EAutoMoveType.ERunToTargetPos : EAutoMoveType.ENone, pos, way.Normalized);
    }

    public void Fishing(bool isPressed) => ZWorld.Instance.FireWorldEvent(EEventLocalType.InputFishing, isPressed);
    public void TakePhoto() => CallLuaBridge.DispatchEvent(LuaEventDefine.TakePhoto);
    public void SetPhotoViewShowOrHide() => CallLuaBridge.DispatchEvent(LuaEventDefine.PhotoViewShowOrHide);
    public void SetPhotoPlayerMoveShield() => CallLuaBridge.DispatchEvent(LuaEventDefine.PhotoPlayerMoveShield);

    /// <summary>Scripts ask this of the keys for chat and map, which gamepads hold for something else.</summary>
    public bool CheckChatAndMapAction(InputActionEventArgs args) => args.ActionId is not (InputActionIds.Chat or InputActionIds.EnableMap)
        || args.EventType == (args.IsCurrentInputSource(EInputDeviceType.Joystick) ? EInputActionEventType.ButtonPressedForTimeJustReleased : EInputActionEventType.ButtonJustPressed);

    /// <summary>The server decides who may fly.</summary>
    public async VeltTask DoGodMod(EGodMode toGodMode)
    {
        // Keeps the present mode in from, to go back to it if the server refuses. A wish for the
        // mode that already holds ends here, so nothing is sent.
        if (ZEntityMgr.Instance.PlayerEnt is not { } player || ZWorld.Instance.GodMode is var from && from == toGodMode)
            return;
        player.SetAttr(EAttrType.AttrGMGod, (int)toGodMode);
        // Whatever isn't a success counts as a refusal, a null answer too. The masks and the
        // camera are touched only after this, so a refusal has just the attribute to undo.
        if (await ZWorld.Instance.SendGm("godSwitch", $"{{\"isOpen\" : {(int)toGodMode}}}", true) is not { Success: true })
        {
            player.SetAttr(EAttrType.AttrGMGod, (int)from);
            return;
        }
        var isFlying = toGodMode == EGodMode.EGodFly;
        // Entering and leaving give the same bits, source and id, so that leaving takes back just
        // what entering has set. Change them together or the keys stay ignored.
        ZIgnoreMgr.Instance.SetInputIgnore(GodIgnoresInput, isFlying, EIgnoreMaskSource.EGm, GodModeId);
        if (!isFlying)
        {
            CameraManager.Instance.ResetDamping();
            return;
        }
        CameraManager.Instance.SetDamping(0);
        player.PlayerCtrlComp?.ForceSwitchState(EActorState.ActorStateDefault);
    }

    void processGodMode(InputActionEventArgs args)
    {
        // From EGod this leads to EGodFly, from other modes but ENone to EGod. The Jump mask isn't
        // asked, because DoGodMod has it ignored during flight and a double press must still end
        // that.
        if (ZWorld.Instance.GodMode is not EGodMode.ENone and var mode)
            DoGodMod(mode == EGodMode.EGod ? EGodMode.EGodFly : EGodMode.EGod).Forget();
    }

    /// <summary>Does what is chosen among all that can be done here, or ends what the character is held to.</summary>
    public void Interact()
    {
        if (IsIgnored(EInputMask.Interact))
            return;
        ZInteractionMgr.Instance.OnSubmit();
        EndInteractionAction();
    }

    public void OnNavigateInteraction(float value)
    {
        if (!IsIgnored(EInputMask.Interact))
            ZInteractionMgr.Instance.OnNavigateInteraction(value);
    }

    void handleInteract(InputActionEventArgs args) => Interact();

    /// <summary>A wheel tells how far it has turned, a key or a button of a gamepad steps through the list.</summary>
    void handleNavigateInteraction(InputActionEventArgs args)
    {
        if (IsOverOtherWindow)
            return;
        // Two subscriptions lead here, and each kind of device uses one of them while the other
        // passes 0. A key at -0.4 gives -1 when the axis changes and 0 while it is active, so
        // holding it takes one step. A wheel at 0.5 gives 0 for the change and 0.5 while active.
        if (args.IsCurrentInputSource(EInputDeviceType.Joystick) || args.IsCurrentInputSource(EInputDeviceType.Keyboard))
            OnNavigateInteraction(args.EventType == EInputActionEventType.AxisJustChanged ? MathF.Sign(args.GetAxis()) : 0);
        else
            OnNavigateInteraction(args.EventType == EInputActionEventType.AxisJustChanged ? 0 : args.GetAxis());
    }

    void processQuickUseItem(InputActionEventArgs args) => QuickUseItem(1);
    void handleUseQuestItme(InputActionEventArgs args) => UseQuestItem();
    void handleCancelMulAction(InputActionEventArgs args) => CancelMulAction();
    void processTrackQuest(InputActionEventArgs args) => CallLuaBridge.DispatchEvent(LuaEventDefine.InputTrackQuestKey);
    void processUIBackKey(InputActionEventArgs args) => CallLuaBridge.DispatchEvent(LuaEventDefine.InputUIBackKey);

    /// <summary>The pointer shows as long as its key is held.</summary>
    void handleMouseVisible(InputActionEventArgs args)
    {
        // Subscribed to Update and not to a press, so the release gets here as well: GetButton is
        // then false and the Keyboard source stops asking for the pointer.
        if (GameContext.IsPlayInPCMode)
            ZMouseManager.Instance.SetMouseVisibleSource(EMouseLockSource.Keyboard, args.GetButton());
    }
}
