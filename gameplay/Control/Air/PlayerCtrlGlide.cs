/*
 * Guards the way into and out of gliding, while CtrlGlideComp runs between OnEnter and OnExit.
 * Entry asks for ability, energy and height before it looks at the state being left, so a caller
 * hears of missing energy even when that state would not do. Touching the ground, or losing the
 * ability or the energy, ends the glide.
 */
using Zproto;

namespace Orvex.ZGame;

/// <summary>Flies under a glider.</summary>
public sealed class PlayerCtrlGlide : PlayerCtrlBase
{
    public override EStatusSwitch SwitchCheckStatus => EStatusSwitch.ActorStateGlide;

    /// <summary>
    /// The automatic flow mark opens the glider as well, without the attribute.
    /// </summary>
    bool IsAble => Host.GetIsAutoFlow() || Host.GetAttr<int>(EAttrType.AttrCanGlide, true) >= 1;

    public override ECheckEnterResult CanEnterFrom(EActorState fromState)
    {
        if (!IsAble)
            return ECheckEnterResult.EFailed;
        if (!EnergyMgr.CheckAbilityStartable(EMotionAbility.EGlide, EJumpType.EDefault, 0))
            return ECheckEnterResult.EEnergyNotEnough;
        if (!IsHighEnough(Global.GlideAllowHeight))
            return ECheckEnterResult.ENotHighEnough;
        return fromState == EActorState.ActorStateFlow ? AskStatus() : ECheckEnterResult.EFailed;
    }

    public override bool CheckExit(float deltaTime) => !IsAble || CharCtrl.IsGrounded || !EnergyMgr.CheckAbilityEnable(EMotionAbility.EGlide);

    /// <summary>Who lands rolls on.</summary>
    public override EActorState GetNextState() => CharCtrl.IsGrounded ? EActorState.ActorStateRush : EActorState.ActorStateFall;

    public override void OnEnter(EActorState fromState)
    {
        base.OnEnter(fromState);
        CharCtrl.IsInWalkMode = false;
        Comp<CtrlGlideComp>().Init(fromState);
    }

    public override void OnExit(EActorState toState)
    {
        Comp<CtrlGlideComp>().UnInit(toState);
        // Switched back on only after the component has finished its own UnInit.
        CharCtrl.IsInWalkMode = true;
        base.OnExit(toState);
    }
}
