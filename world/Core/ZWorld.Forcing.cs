using Orvex.ZGame.Pure;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

// After a jump to another place the player's own state follows that of the server at once.
partial class ZWorld
{
    /// <param name="canForceSwitchSkill">also begins a skill anew that both sides are in</param>
    public void ForceSyncPlayerState(bool canForceSwitchSkill)
    {
        if (ZEntityMgr.Instance.PlayerEnt is not { } player)
            return;
        var state = (EActorState)player.GetAttrState();
        if (player.StateMachine.CurrentState == EActorState.ActorStateSkill && state == EActorState.ActorStateSkill && !canForceSwitchSkill)
            return;
        if (player.StateMachine.CurrentState is EActorState.ActorStateJump or EActorState.ActorStateFall)
            LocalAttrJumpSystem.SyncAttr(player);
        if (player.StateMachine.CurrentState == EActorState.ActorStateGlide)
        {
            player.SetLocalAttrGlideVelocityH(player.GetAttrGlideVelocityH());
            player.SetLocalAttrGlideVelocityV(player.GetAttrGlideVelocityV());
            player.SetLocalAttrGlideRotAngle(player.GetAttrGlideRotAngle());
        }
        player.PlayerCtrlComp?.ForceSwitchState(state);
    }

    public void ForceSyncPlayerPos(Vector3 pos, bool isStickGround, bool isChangeBlock)
    {
        if (ZEntityMgr.Instance.MainEnt is not { MoveModuleComp.MoveComp: { } mover } entity)
            return;
        mover.SimpleMove(pos, isStickGround, false, 0);
        mover.SimpleMoveGo(isStickGround);
        entity.SetLocalAttrVirtualTargetPos(entity.PureComponents.Get<AttrTargetPosComponent>().Value);
        mover.SimpleRot(Quaternion.Euler(0, entity.PureComponents.Get<AttrDirComponent>().Value.Y, 0));
        mover.SimpleRotGo(0);
        if (isChangeBlock)
            SceneBlockMgr.Instance.TryChangeBlock(null);
    }

    public void ForcePlayerStickGround() => ZEntityMgr.Instance.MainEnt?.MoveModuleComp?.MoveComp.StickOnGround(true);

    public void ForceInvokeAttrChanged() { }

    /// <summary>The player's stamina begins with that of the server.</summary>
    public void ForceRefreshAttrs()
    {
        if (ZEntityMgr.Instance.PlayerEnt is not { } player)
            return;
        player.SetLocalAttrMaxOriginEnergy(player.GetAttrMaxOriginEnergy());
        player.SetLocalAttrOriginEnergy(player.GetAttrOriginEnergy());
    }

    /// <summary>Who came by a teleport or came back to life stands.</summary>
    public void ForcePlayerAnim()
    {
        if (ZEntityMgr.Instance.PlayerEnt is { StateMachine.CurrentState: EActorState.ActorStateResurrection or EActorState.ActorStateTelePort } player)
            player.SetAttrAnimBaseWithLevel(AnimBaseData.Rent((ZAnim.EAnimBase)player.GetAttr<int>(EAttrModelType.EModelDefaultAnimState), -1, default, 0), EAnimBaseLevel.ENormal);
    }
}
