/*
 * Tints the icon by whether the skill can be used now. checkStateEnableUse turns the actor's state
 * into stateEndableUsed_, and refreshIconColor joins that with isDisable_ and isInCd_.
 * checkFlowCtrlEnaleUse, for slots flagged for it on PC, then sets a colour of its own.
 */
using Orvex.Core;
using Orvex.ZGame;
using Zproto;

namespace Orvex.ZUi;

// What cannot be used now is dim.
partial class ZUISkillSlotDataUpdateHandler
{
    static bool AllowsSkills(EActorState state) => state is EActorState.ActorStateDefault or EActorState.ActorStateSkill or EActorState.ActorStateJump
        or EActorState.ActorStateRush or EActorState.ActorStateFall or EActorState.ActorStateRide or EActorState.ActorStateRideControl;

    void checkStateEnableUse(bool forceRefresColor)
    {
        if (Player is not { } player || slotKey_ == 0 || isHideUI_)
            return;
        var state = player.StateMachine.CurrentState;
        // Update asks on every frame, so an unchanged state ends here unless the caller forces it.
        if (state == beforeFrameState_ && !forceRefresColor)
            return;
        (stateEndableUsed_, beforeFrameState_) = (AllowsSkills(state), state);
        refreshIconColor();
    }

    void refreshIconColor()
    {
        if (!skillIcon_)
            return;
        var isUsable = !isDisable_ && stateEndableUsed_;
        var tint = isUsable ? onNormalColor : onDisableColor;
        if (!GameContext.IsPlayInPCMode || !alphaRoot_)
            skillIcon_!.SetColor(tint);
        else if (isInCd_)
            skillIcon_!.SetColor(onDisableColor);
        else
        {
            skillIcon_!.SetColor(tint);
            Fade(isUsable ? rootNormalAlpha : rootDisableAlpha);
        }
    }

    void checkFlowCtrlEnaleUse()
    {
        if (!checkFlowCanUseFlag_ || !GameContext.IsPlayInPCMode || !skillIcon_ || Player is not { } player)
            return;
        // Being in the flow state already counts as well as being able to enter it. A player
        // without the control component fails the second test, since null is not ESuccess.
        var canFloat = player.StateMachine.CurrentState == EActorState.ActorStateFlow
            || player.GetComponent<PlayerCtrlComp>()?.CanEnterState(EActorState.ActorStateFlow) == ECheckEnterResult.ESuccess;
        skillIcon_!.SetColor(canFloat ? onNormalColor : onDisableColor);
    }
}
