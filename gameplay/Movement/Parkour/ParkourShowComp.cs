/*
 * Keeps the effects and the material glow of a moving character in step with its state. Update
 * compares state, speed and jump with what is already shown in each frame, and changes only what
 * differs. Lines, wind and the hand effect are for whoever hosts the component, while the glow is
 * for the player alone. Update skips riders and leaves effects untouched in states it doesn't
 * know, so OnExitState has to end what still lasts.
 */
using Halvor;
using Halvor.Table;
using Orvex.Define;
using Orvex.ZEffect;
using DAraz;
using DAraz.Interface;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Lets the player's character glow while it runs, jumps and climbs faster than others.</summary>
public sealed class ParkourShowComp : ZComponent, IUpdate
{
    /// <summary>
    /// Belongs to lastJumpType_; null makes FindJump look it up again.
    /// </summary>
    ParkourJumpConfig? jumpConfig_;
    EJumpType lastJumpType_;
    EPedalWallDirectionType pedalWallLastDirState_;
    long pedalWallHandEffectId_;

    public void Update(float deltaTime)
    {
        if (Host.IsRiding)
            return;
        ShowSpeed();
        if (Host.IsPlayer && TryChoose(out var glow))
            Glow(glow);
    }

    /// <summary>Feet draw lines, and wind passes who is fast.</summary>
    void ShowSpeed()
    {
        var (state, isRunning) = (Host.StateMachine.CurrentState, Host.GetLocalAttrVirtualMoveType() == EMoveType.MoveParkourRun);
        // Other states keep their effects as they are; without this return, the calls below would
        // switch them off.
        if (state is not (EActorState.ActorStateDefault or EActorState.ActorStateJump or EActorState.ActorStateFall or EActorState.ActorStatePedalWall or EActorState.ActorStateLevitation))
            return;
        // On the ground the lines need a run that really moves. In the air the jump's row decides;
        // bounce and ride jumps have no row by type in the manager, so they draw none.
        MoveEffects.ShowWhile(Host, StringConstDefine.EFFECT_PARKOUR_FOOT, state switch
        {
            EActorState.ActorStateDefault => isRunning && !Mathf.Approximately(Host.GetAttrVirtualMoveVelocity(), 0),
            EActorState.ActorStateJump or EActorState.ActorStateFall => ZParkourDataMgr.Instance.TryGetJumpConfig(Host.GetLocalAttrJumpType(), out var jump) && jump.IsShowFootLine,
            _ => false,
        });
        var parkour = ZGlobalMgr<GlobalParkour>.Instance;
        // Wind needs both the last phase and the real speed, not just the intended one. Squares
        // are compared to spare the root: a limit of 10 needs a squared length of 100.
        MoveEffects.ShowWhile(Host, StringConstDefine.EFFECT_PARKOUR_RUN_FAST, isRunning && Host.GetAttr<int>(EAttrLocalType.EParkourRunStep) == ZParkourDataMgr.Instance.ParkourRunMaxStep
            && Host.GetAttr<Vector3>(EAttrLocalType.EContextMoveGORealSpeed).SquaredLength >= parkour.ParkourRunWindEffectSpeedLimit * parkour.ParkourRunWindEffectSpeedLimit);
        MoveEffects.ShowWhile(Host, StringConstDefine.EFFECT_LEVITATION_BODY, state == EActorState.ActorStateLevitation);
        ShowHand(state == EActorState.ActorStatePedalWall ? ZParkourDataMgr.Instance.GetDirectionType(Host.GetAttr<Vector2>(EAttrLocalType.EParkourPedalWallInputDir)) : default);
    }

    /// <summary>Who runs sideways along a wall lets a hand glide over it.</summary>
    void ShowHand(EPedalWallDirectionType direction)
    {
        // Called in every frame, so an unchanged direction has to leave the running effect alone,
        // or it would restart each time.
        if (direction == pedalWallLastDirState_)
            return;
        pedalWallLastDirState_ = direction;
        // The old effect goes first, because its id is about to be overwritten and is the only
        // handle to it.
        ShowEffects.Remove(ref pedalWallHandEffectId_);
        if (direction is EPedalWallDirectionType.Left or EPedalWallDirectionType.Right && Host.Model is { } model)
            pedalWallHandEffectId_ = model.PlayLasting(StringConstDefine.EFFECT_PEDALWALL_HAND, direction == EPedalWallDirectionType.Right ? "ep_l_effect01_point" : "ep_r_effect01_point");
    }

    /// <param name="rot">into the wall</param>
    public void PlayPedalWallFootEffect(bool isRight, Quaternion rot)
    {
        var context = EffectContext.Rent(StringConstDefine.EFFECT_PEDALWALL_FOOT, EEffectType.Normal, EShowInfoType.EHit);
        context.BindTrans = isRight ? "ep_l_foot01_point" : "ep_r_foot01_point";
        (context.PosModel, context.ScaleModel, context.RotModel, context.OffsetModel) = (EffectContext.EPosModel.FollowParentOnStart, EScaleModel.None, EffectContext.ERotModel.None, EOffsetModel.None);
        context.Rotation = rot;
        ZEffectManager.Instance.AddEffect(Host, context);
    }

    /// <summary>The parkour run begins.</summary>
    public void PlayConvergeEffect() => MoveEffects.Show(Host, StringConstDefine.EFFECT_PARKOUR_ROOT_ACCUMULATE);

    /// <summary>A jump has begun. The steps of some blur the picture.</summary>
    public void OnEnterState()
    {
        // Only the shimmy jump of the player has blurs.
        if (!Host.IsPlayer || Host.StateMachine.CurrentState != EActorState.ActorStateJump || Host.GetLocalAttrJumpType() != EJumpType.EShimmy)
            return;
        var (blurs, step) = (ZGlobalMgr<GlobalParkour>.Instance.ShimmyJumpCameraBlurBuffs, Host.GetLocalAttrJumpStep());
        // A step outside the list, or a 0 in it, means no blur: with three entries, step 3 shows
        // nothing.
        if (step >= 0 && step < blurs.Length && blurs[step] != 0)
            MoveEffects.Show(Host, blurs[step]);
    }

    /// <summary>A state that glows has ended.</summary>
    public void OnExitState()
    {
        // The next state may be one in which ShowSpeed returns early, and then nothing else would
        // end these.
        foreach (var buff in (ReadOnlySpan<int>)[StringConstDefine.EFFECT_PARKOUR_FOOT, StringConstDefine.EFFECT_PARKOUR_RUN_FAST, StringConstDefine.EFFECT_LEVITATION_BODY])
            MoveEffects.ShowWhile(Host, buff, false);
        ShowHand(default);
        // The default has no brightness, so it switches the glow off. Where none is open, no data
        // needs to be set.
        if (Host.IsPlayer && Current is { IsOpen: true })
            Glow(default);
    }

    public override void OnDestroy()
    {
        // The hand effect is held by its id here, so it has to be removed before the component
        // goes.
        ShowHand(default);
        jumpConfig_ = null;
        lastJumpType_ = EJumpType.EDefault;
    }

    /// <summary>
    /// Read back from the host, so that Glow compares with what is set there and not with a copy of
    /// its own.
    /// </summary>
    ModelRunningMatData? Current => Host.GetAttr<ModelRunningMatData>(EAttrModelType.EModelRunningMatBrightness);

    /// <returns>false where the glow stays as it is</returns>
    bool TryChoose(out FootLightConfig glow)
    {
        glow = default;
        var parkour = ZParkourDataMgr.Instance;
        switch (Host.StateMachine.CurrentState)
        {
            // The condition always holds; it only gives the move type a name.
            case EActorState.ActorStateDefault when Host.GetLocalAttrVirtualMoveType() is var moveType:
                // The phase comes from the present speed, so the glow fades back through the
                // phases when the runner slows down.
                if (moveType == EMoveType.MoveParkourRun)
                    parkour.TryGetRunFlConfig(parkour.GetParkourRunStep(Host.GetAttrVirtualMoveVelocity()), out glow);
                else
                    parkour.TryGetMoveConfig(moveType, out glow);
                // True even if nothing was found: a move without a glow of its own, such as plain
                // walking, switches it off.
                return true;
            case EActorState.ActorStateJump or EActorState.ActorStateFall:
                // Without a row the glow from before the jump stays.
                if (FindJump() is not { } jump)
                    return false;
                jump.TryGetFlConfig(Host.GetLocalAttrJumpStep(), out glow);
                // Glow in the air is steady, whatever the row says about breathing.
                glow = glow with { IsOpenBreath = false };
                return true;
            case EActorState.ActorStatePedalWall:
                glow = parkour.TryGetPedalWallConfig();
                return true;
            default:
                // Levitation answers true with the default, which puts the glow out; the remaining
                // states leave it alone.
                return Host.StateMachine.CurrentState == EActorState.ActorStateLevitation;
        }
    }

    /// <summary>
    /// Update asks in every frame, so the row is looked up only when the type changes or the last
    /// search failed.
    /// </summary>
    ParkourJumpConfig? FindJump()
    {
        var type = Host.GetLocalAttrJumpType();
        if (jumpConfig_ != null && type == lastJumpType_)
            return jumpConfig_;
        lastJumpType_ = type;
        // A failure leaves jumpConfig_ null, so the next frame searches and logs again.
        if (!ZParkourDataUtil.TryGetJumpConfig(Host, type, out jumpConfig_))
            ZDebug.LogError("[CanEnterFrom] cannot find jump config by jumpType:{0}", type);
        return jumpConfig_;
    }

    void Glow(in FootLightConfig glow)
    {
        var isOpen = glow.Brightness > 0;
        // Two dark glows are equal whatever their other values; lit ones must match in brightness
        // and breathing. This keeps Update from renting and setting new data in each frame.
        if (Current is { } current && current.IsOpen == isOpen
            && (!isOpen || Mathf.Approximately(current.Brightness, glow.Brightness) && current.IsOpenBreath == glow.IsOpenBreath))
            return;
        Host.SetAttr(EAttrModelType.EModelRunningMatBrightness, ModelRunningMatData.Rent(isOpen, glow.Brightness, glow.BrightHeight, glow.IsOpenBreath));
    }
}
