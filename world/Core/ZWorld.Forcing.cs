using Halvor;
using Halvor.Table;
using Orvex.ZAnim;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

// After a jump to another place, or where the server insists, the player follows at once.
partial class ZWorld
{
    /// <param name="canForceSwitchSkill">begins a skill anew that the player uses already</param>
    public void ForceSyncPlayerState(bool canForceSwitchSkill)
    {
        if (ZEntityMgr.Instance.PlayerEnt is not { } player)
            return;
        var state = (EActorState)player.GetAttrState();
        switch (player.StateMachine.CurrentState)
        {
            case EActorState.ActorStateSkill when state == EActorState.ActorStateSkill && !canForceSwitchSkill:
                return;
            case EActorState.ActorStateJump or EActorState.ActorStateFall:
                LocalAttrJumpSystem.SyncAttr(player);
                break;
            case EActorState.ActorStateGlide:
                player.SetLocalAttrGlideVelocityH(player.GetAttrGlideVelocityH());
                player.SetLocalAttrGlideVelocityV(player.GetAttrGlideVelocityV());
                player.SetLocalAttrGlideRotAngle(player.GetAttrGlideRotAngle());
                break;
        }
        player.PlayerCtrlComp?.ForceSwitchState(state);
    }

    /// <summary>Puts an entity and what is drawn of it to a place.</summary>
    public void ForceSyncEntPosAndRot(ZEntity ent, Vector3 pos, bool isStickGround, bool isGOStickGround)
    {
        var body = ent.GetComponent<MoveComp>()!;
        body.SimpleMove(pos, isStickGround, false, 0);
        body.SimpleMoveGo(isGOStickGround);
        ent.SetLocalAttrVirtualTargetPos(ent.GetAttrTargetPos());
        body.SimpleRot(Quaternion.Euler(0, ent.GetAttrDirY(), 0));
        body.SimpleRotGo(0);
    }

    public void ForceSyncPlayerPos(Vector3 pos, bool isStickGround, bool isChangeBlock)
    {
        if (ZEntityMgr.Instance.MainEnt is not { } entity)
            return;
        ForceResetPlayerIK();
        ForceSyncEntPosAndRot(entity, pos, isStickGround, isStickGround);
        if (StageMgr.Instance.IsSwitching && entity.Model is { } model)
        {
            model.SetAttrGoPosition(entity.GetAttrGoPosition(), WriteNotify.Now);
            if (!model.HasParent())
                model.ForceCorrectGoTransPositionAndRotation();
        }
        if (isChangeBlock)
            SceneBlockMgr.Instance.TryChangeBlock(null);
    }

    /// <summary>The feet look for new ground.</summary>
    public void ForceResetPlayerIK() => ZEntityMgr.Instance.MainEnt?.Model?.AnimIKComp?.ResetIK();

    /// <summary>Who has lost his mount on the way arrives on foot, does not jump off it there, and is seen from behind as others are.</summary>
    public void EndLostRide()
    {
        if (ZEntityMgr.Instance.PlayerEnt is not { IsRiding: true } player || player.GetAttrRideId() != 0)
            return;
        player.PlayerCtrlComp?.ForceStopRiding(true, false);
        ZModelManager.Instance.DestroySummonModel(player, ESummonModelType.ERide);
        CameraManager.Instance.SetCameraId(ZGlobalMgr<Global>.Instance.TransferDefaultCameraId);
    }

    public void ForcePlayerStickGround() => ZEntityMgr.Instance.MainEnt?.GetComponent<MoveComp>()!.StickOnGround(true);

    /// <summary>Who leads the player by the hand comes along.</summary>
    public void ForceInvokeAttrChanged()
    {
        if (ZEntityMgr.Instance.PlayerEnt is { } player && player.GetAttr<int>(EAttrLocalType.EMultiActionState) == (int)EMultActionState.BeInvited)
            ZEntityMgr.Instance.GetEntity(player.GetAttr<int>(EAttrLocalType.EHandInHandOtherEntType), player.GetAttr<long>(EAttrLocalType.EHandInHandOtherId))?.CheckAttrChanged();
    }

    public void ForceRefreshAttrs()
    {
        if (ZEntityMgr.Instance.PlayerEnt is not { } player)
            return;
        player.SetLocalAttrMaxOriginEnergy(player.GetAttrMaxOriginEnergy());
        player.SetLocalAttrOriginEnergy(player.GetAttrOriginEnergy());
    }

    /// <summary>Plays anew what a player does that comes back to life or arrives.</summary>
    public void ForcePlayerAnim()
    {
        if (ZEntityMgr.Instance.PlayerEnt is not { Model: { } model, StateMachine.CurrentState: (EActorState.ActorStateResurrection or EActorState.ActorStateTelePort) and var state } player)
            return;
        // Who stood first would have to lie down again to get up.
        var seen = state == EActorState.ActorStateResurrection ? EAnimBase.EStiffStandup : (EAnimBase)model.GetAttr<int>(EAttrModelType.EModelDefaultAnimState);
        model.SetAttrAnimBase(AnimBaseData.Rent(seen, -1, default, 0));
        model.SetAttr(EAttrModelType.EModelAnimIKType, (int)(player.IsRiding ? EAnimIKType.ERide : EAnimIKType.EMove));
    }
}
