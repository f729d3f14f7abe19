/*
 * Applies what the server decides about the local player: position, jumps, revival, skills and
 * interactions. Most handlers write a component of the player, or of its vehicle, and leave the
 * effect to those who read it; skill ends are published as ForceChangeSkillEvent instead. Handlers
 * that need the player drop the notification while there is none.
 */
using Halvor;
using Halvor.Table;
using Orvex;
using Orvex.ZGame;
using Orvex.ZGame.Pure;
using Quilmet.ZRpc;
using Tiderun;
using Zproto;

namespace Zservice;

public sealed partial class WorldNtfImpl
{
    /// <summary>The server says where the player is. A small difference is left to the movement.</summary>
    public void ForcedPullBack(IStubCall call, Position curPos, bool force)
    {
        if (Player is not { } player)
            return;
        var position = new Vector3(curPos.X, curPos.Y, curPos.Z);
        // Written before the test below, so the server's position is kept even when the player is
        // not moved.
        using (var writer = player.PureComponents.Write<AttrPosComponent>())
            writer.Value.Value = position;
        var tolerance = ZGlobalMgr<Global>.Instance.RunVelocity;
        // Both sides are squared, which saves the root. With a RunVelocity of 6, a distance of 5
        // gives 25 <= 36 and is ignored, while 7 gives 49 and moves the player.
        if (!force && (player.GetAttrGoPosition() - position).SquaredLength <= tolerance * tolerance)
            return;
        world.ForceSyncPlayerPos(position, isStickGround: true, isChangeBlock: true);
        world.ForceSyncPlayerState(canForceSwitchSkill: false);
    }

    public void BounceJump(IStubCall call, int bounceJumpId, long axisRefUuid, float velDirX, float velDirY, float velDirZ)
    {
        if (Player is not { } player)
            return;
        ZEntity? target = player;
        // A driver passes the jump to the vehicle, whatever the driver's own state. On foot, a
        // dead or teleporting player does not jump.
        if (player.IsVehicleController)
            target = ZEntityMgr.Instance.MainEnt;
        else if ((EActorState)player.PureComponents.Get<LocalAttrStateComponent>().State
            is EActorState.ActorStateDead or EActorState.ActorStateTelePort or EActorState.ActorStateFallTelePort)
            return;
        if (target == null)
            return;

        var velocity = new Vector3(velDirX, velDirY, velDirZ);
        // The velocity is relative to the axis entity and is turned by its rotation. If that
        // entity is unknown, the values are taken as they are.
        if (ZEntityMgr.Instance.TryGetEntity(axisRefUuid, out var axis))
            velocity = axis.PureComponents.Get<LocalAttrVirtualRotComponent>().Value * velocity;
        using (var jump = target.PureComponents.Write<BounceJumpDataComponent>())
            jump.Value = new() { JumpId = bounceJumpId, BounceVelocity = velocity };
        using (var control = target.PureComponents.Write<JumpCtrlDataComponent>())
            control.Value.IsBounced = true;
        // Comes last, when both writers are closed, so that the jump finds its data in place.
        target.CtrlCompBase?.ForceSwitchState(EActorState.ActorStateJump);
    }

    public void NotifyReviveUser(IStubCall call, long vActorUuid)
    {
        if (Player is not { } player)
            return;
        using var writer = player.PureComponents.Write<ReviveComponent>();
        writer.Value.ReviveUuid = vActorUuid;
    }

    public void SyncServerSkillStageEnd(IStubCall call, ServerSkillStageEnd? skillStageEndInfo)
    {
        if (skillStageEndInfo is { } info)
            Publish(new(false, Player, info.SkillUuid, (int)info.StageId, (int)info.NewStageId));
    }

    /// <summary>
    /// True marks the end of the whole skill, so no stages are given; SyncServerSkillStageEnd
    /// passes false with the old and the new stage.
    /// </summary>
    public void SyncServerSkillEnd(IStubCall call, int skillUuid) => Publish(new(true, Player, skillUuid));

    public void SyncServerSkillSingingTimeSub(IStubCall call, int skillUuid, int time)
    {
        // Drops the time if another skill is running. With skillUuid 7, a running 7 or 0 goes on,
        // and 8 returns.
        if (Player is not { PureComponents: var components } || components.Get<LocalSkillComponent>().SkillUuid is var running && running != 0 && running != skillUuid)
            return;
        using var writer = components.Write<SingGuideComponent>(components.Value.IsAlive ? WriteNotify.Delay : WriteNotify.No);
        // The time comes in milliseconds: 2500 becomes 2.5. Dividing by an int would cut it to 2.
        writer.Value.InitValue = time / 1000f;
    }

    /// <summary>The player has asked for an interaction, and may have changed its mind since.</summary>
    public void NotifyPlayerBeginInteraction(IStubCall call, NotifyPlayerBeginInteractionParam? vParam)
    {
        if (interactions == null || Player is not { } player)
            return;
        var asked = player.PureComponents.Get<InteractionPlayerInfoComponent>();
        // The answer counts only if the player is still requesting, with the same template and the
        // same object; a late one is dropped.
        if (asked is { CharInteractionState: ECharInteractionState.ERequesting, InteractingTemplate: { } template }
            && interactions.GetInteractionCfgId(template) == vParam!.TemplateId
            && player.PureComponents.Get<LocalAttrInteractionComponent>().Uuid == (long)vParam.ObjectId)
            interactions.OnBeginInteraction(player, template);
    }

    static void Publish(ForceChangeSkillEvent change) => GlobalBroker.GetPublisher<ForceChangeSkillEvent>().Publish(change);
}
