/*
 * Keeps the actor rising after a jump while the jump key is held and EnergyMgr allows it, and then
 * hands over to the fall. PlayerCtrlJump asks for it when the jump ends, and CtrlLevitationComp is
 * active between OnEnter and OnExit.
 */
using Zproto;

namespace Orvex.ZGame;

/// <summary>Rises on from the top of a jump while its key is held.</summary>
public sealed class PlayerCtrlLevitation : PlayerCtrlBase
{
    public override EStatusSwitch SwitchCheckStatus => EStatusSwitch.ActorStateLevitation;

    static bool IsKeyHeld => PlayerInputController.Instance.IsPressingJump();

    /// <summary>
    /// Once the actor falls, pressing the key again does not lead here; it takes another jump.
    /// </summary>
    public override ECheckEnterResult CanEnterFrom(EActorState fromState) =>
        LockComp.IsLevitationUnlocked && fromState == EActorState.ActorStateJump && IsKeyHeld ? AskStatus() : ECheckEnterResult.EFailed;

    public override bool CheckExit(float deltaTime) => !IsKeyHeld || !EnergyMgr.CheckAbilityEnable(EMotionAbility.ELevitation);

    public override EActorState GetNextState() => EActorState.ActorStateFall;

    public override void OnEnter(EActorState fromState)
    {
        base.OnEnter(fromState);
        Host.SetLocalAttrInBattleShow(false);
        Comp<CtrlLevitationComp>().Init(fromState);
    }

    public override void OnExit(EActorState toState)
    {
        Comp<CtrlLevitationComp>().UnInit(toState);
        base.OnExit(toState);
    }
}
