/*
 * Moves a character between standing and a seat while the sit or stand-up clip plays. OnBegin
 * takes normal movement away, chooses RiseFrom or SitOn by the stage, and leaves target and clip
 * length in the data. Update then drives Move and Turn frame by frame, and UpdateChar does the
 * same for others; CanEnd waits until both report the end and the clip's time is over. OnEnd gives
 * normal movement back. It is reached from the end, an abort, the interaction's end and the sync
 * end, and IsValid makes sure that it acts once for each begin.
 */
using DAraz;
using Orvex.Util;
using Orvex.Utility;
using Orvex.ZAnim;
using Orvex.ZGame.DI;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame.Interaction.Action;

/// <summary>Sits down on a seat of the scene, or stands up from it.</summary>
[RegisterService]
public sealed class InteractionActionLogicMoveToStaticObj : InteractionActionLogicBase, IInteractionActionLogicUpdate, IInteractionActionLogicUpdateChar
{
    const string SitDown = "emo_sit_start", StandUp = "emo_sit_end";
    /// <summary>
    /// ArrivedPow is compared with a squared distance, so arrival means closer than about 0.032.
    /// </summary>
    const float ArrivedPow = 0.001f, Turned = 2, TurnSpeed = 360;

    public override EInteractionAction ActionType => EInteractionAction.EInteractionActionMoveToStaticObj;

    public override InteractionActionConfigDataBase NewConfigData() => new InteractionActionMoveToStaticObjConfigData();

    public override InteractionActionDataBase NewData() => new InteractionActionMoveToStaticObjData();

    protected override bool OnInitConfig(InteractionActionConfigDataBase configData)
    {
        // Ten entries are the action's number, the stage, two positions of three numbers each, the
        // move type and its parameter; twelve add the turn type and its parameter.
        const int needed = 10, withTurn = 12;
        var config = (InteractionActionMoveToStaticObjConfigData)configData;
        if (config.ActionParam.Length < needed)
            return false;
        // A parameter that can't be read counts as 0 and doesn't make the result false; only too
        // short a list does.
        config.TryGet(1, out var stage);
        config.TryGet(8, out var move);
        (config.SitStageType, config.MoveType, config.MoveParam) = ((ESitStageType)stage, (EInteractionMoveType)move, config.Number(9));
        (config.CfgPositionF, config.CfgPositionM) = (config.PlaceAt(2), config.PlaceAt(5));
        if (config.ActionParam.Length >= withTurn)
        {
            config.TryGet(10, out var turn);
            (config.RotateType, config.RotateParam) = ((EInteractionRotateType)turn, config.Number(11));
        }
        return true;
    }

    protected override bool OnCheck(InteractionActionDataBase data, InteractionTemplate template, ZEntity character)
    {
        // The zero vector stands for no seat, here and in OnBegin.
        if (template.GetSitPosition() != Vector3.Zero)
            return true;
        ZDebug.LogError("sit position is zero, HostUuid={0}, posId={1}", template.HostUuid, template.PosId);
        return false;
    }

    public void Update(InteractionActionDataBase data, InteractionTemplate template, ZEntity character)
    {
        if (character.MoveModuleComp is not { } body)
            return;
        var (config, move) = ((InteractionActionMoveToStaticObjConfigData)data.ActionConfigData, (InteractionActionMoveToStaticObjData)data);
        if (config.MoveType == EInteractionMoveType.ESpeedMove)
            Move(move, config.MoveParam, character, body);
        // SitOn sets MoveDir for this turn type; otherwise SitOn or RiseFrom has already marked
        // the turn as done.
        if (config.RotateType == EInteractionRotateType.ERotateBackToTarget && config.SitStageType == ESitStageType.EStart)
            Turn(move, character, body);
    }

    public void UpdateChar(InteractionActionDataBase data, InteractionTemplate template, ZEntity character) => Update(data, template, character);

    public override bool CanEnd(InteractionActionDataBase data, InteractionTemplate template, ZEntity character)
    {
        var move = (InteractionActionMoveToStaticObjData)data;
        // A start at 10 with a clip of 1.2 seconds can end only after 11.2, even if the character
        // arrived sooner.
        return move.IsMoveEnd && move.IsRotateEnd && ZTimeUtils.FrameTime - data.StartTime > move.AnimDuration;
    }

    protected override void OnEnd(InteractionActionDataBase data, InteractionTemplate template, ZEntity character)
    {
        // An action that never began has taken nothing away.
        if (!((InteractionActionMoveToStaticObjData)data).IsValid)
            return;
        ((InteractionActionMoveToStaticObjData)data).IsValid = false;
        character.MoveModuleComp?.MoveContext.Reset();
        character.MoveModuleComp?.MoveGOContext.Reset();
        // Whoever has died meanwhile is shown by that state.
        if (character.StateMachine.CurrentState is EActorState.ActorStateInteraction or EActorState.ActorStateDefault)
            character.StateMoveComp?.Init(EActorState.ActorStateInteraction);
        if (character is PlayerEnt { PlayerCtrlComp.CharCtrl: { } feet })
            feet.IsInWalkMode = true;
    }

    protected override void OnAbort(InteractionActionDataBase data, InteractionTemplate template, ZEntity character) => OnEnd(data, template, character);

    protected override void OnInteractionEnd(InteractionActionDataBase data, InteractionTemplate template, ZEntity character) => OnEnd(data, template, character);

    /// <summary>
    /// Begin, not OnBegin, so that StartTime is set for synced characters, too.
    /// </summary>
    public override void SyncStageBegin(InteractionActionDataBase data, InteractionTemplate template, ZEntity character) => Begin(data, template, character);

    public override void SyncStageEnd(InteractionActionDataBase data, InteractionTemplate template, ZEntity character) => OnEnd(data, template, character);

    protected override void OnBegin(InteractionActionDataBase data, InteractionTemplate template, ZEntity character)
    {
        var (config, move) = ((InteractionActionMoveToStaticObjConfigData)data.ActionConfigData, (InteractionActionMoveToStaticObjData)data);
        // Set before anything is taken away, so that OnEnd will undo it even if the seat turns out
        // to be missing below.
        move.IsValid = true;
        character.StateMoveComp?.UnInit(EActorState.ActorStateInteraction);
        if (character is PlayerEnt { PlayerCtrlComp.CharCtrl: { } feet })
            feet.IsInWalkMode = false;
        var seat = template.GetSitPosition();
        if (seat == Vector3.Zero)
            return;
        // Offsets grow with the body: 0.5 at a height of 1.2 becomes 0.6. Without a pinch
        // component the size is 1.
        var size = character.Model?.GetZModelComp<PinchComp>()?.PinchHeight ?? 1;
        var offset = (character.Model?.ModelGender == EModelGender.EF ? config.CfgPositionF : config.CfgPositionM) * size;
        if (config.SitStageType == ESitStageType.EEnd)
            RiseFrom(seat + character.GetLocalAttrVirtualRot() * offset, move, character);
        else
            SitOn(seat, offset, config, move, template, character);
        var clip = config.SitStageType == ESitStageType.EEnd ? StandUp : SitDown;
        if (character.Model?.AnimComp is { } moves && moves.TryGetFullClipName(clip, out var whole))
            move.AnimDuration = ZAnimClipManager.Instance.GetClipLength(whole);
        else if (character.IsPlayer)
            ZDebug.LogError("{0}, full clipName not found", clip);
    }

    static void RiseFrom(Vector3 place, InteractionActionMoveToStaticObjData move, ZEntity character)
    {
        // The character is put on the spot first, so MoveModuleComp must exist here; Update can
        // then move him on to TargetPos.
        character.MoveModuleComp!.MoveComp.SimpleMove(place, false, false, 0);
        character.MoveModuleComp.MoveComp.SimpleMoveGo(false);
        DisableDynamicBoneOneFrame(character);
        move.TargetPos = ZPhysics.TryGetGroundStickPointBySphere(place, character.Model?.GetAttrGoRadius() ?? 0, out var ground, true, false, 0, true) ? ground : place;
        character.SetInteractSitStage(EInteractSitStage.EEnd);
        // CanEnd needs this set here, as Turn doesn't run for this stage.
        move.IsRotateEnd = true;
        character.SetAttrAnimBase(AnimBaseData.Rent(EAnimBase.ESitEnd, -1, default, 0));
    }

    static void SitOn(
        Vector3 seat, Vector3 offset, InteractionActionMoveToStaticObjConfigData config, InteractionActionMoveToStaticObjData move, InteractionTemplate template, ZEntity character)
    {
        var rotation = character.GetLocalAttrVirtualRot();
        if (config.RotateType == EInteractionRotateType.ERotateBackToTarget)
        {
            // Points from the host to the character, so he sits with his back to the host; the
            // height is dropped to keep it level.
            move.MoveDir = ((character.GetLocalAttrVirtualPos() - template.GetHostPosition()) with { Y = 0 }).Normalized;
            rotation = ZMathExtension.LookRotation(move.MoveDir);
            // Both virtual rotations take the goal at once, while Turn brings the model's own
            // rotation round over the following frames.
            character.SetLocalAttrVirtualRot(rotation);
            character.SetLocalAttrVirtualTargetRot(rotation);
        }
        else
            move.IsRotateEnd = true;
        // Needs the rotation from above: a seat at (10, 0, 5), no turn and an offset of (0, 0,
        // 0.5) give (10, 0, 4.5). Standing up adds the offset instead.
        move.TargetPos = seat - rotation * offset;
        character.SetInteractSitStage(EInteractSitStage.EStart);
        character.SetAttrAnimBase(AnimBaseData.Rent(SitDown, 0, 0, false, true));
    }

    /// <summary>Nobody goes farther in a frame than there is left.</summary>
    static void Move(InteractionActionMoveToStaticObjData move, float speed, ZEntity character, MoveModuleComp body)
    {
        var left = move.TargetPos - character.GetLocalAttrVirtualPos();
        // Arrival is judged by the model's position, not the virtual one used for left. A
        // horizontal hit also counts as the end, so an obstacle doesn't hold the action up.
        move.IsMoveEnd = (character.GetAttrGoPosition() - move.TargetPos).SquaredLength < ArrivedPow
            || ((EMoveResult)character.GetAttr<int>(EAttrLocalType.EContextMoveResult)).HasFlag(EMoveResult.EHorHitHappened);
        if (move.IsMoveEnd)
        {
            body.MoveContext.ResetMove();
            body.MoveGOContext.ResetMove();
            return;
        }
        // With 0.05 left and a frame of 0.02 seconds the speed is held to 2.5. The lower bound
        // keeps a zero DeltaTime from dividing by zero.
        speed = MathF.Min(speed, left.Length / MathF.Max(Time.DeltaTime, float.Epsilon));
        body.MoveContext.SetSpeedMove(speed, left.Normalized, 0, true);
        body.MoveGOContext.SetSpeedMove(speed, left.Normalized, 0, true);
    }

    static void Turn(InteractionActionMoveToStaticObjData move, ZEntity character, MoveModuleComp body)
    {
        move.IsRotateEnd = Vector3.Angle(character.GetAttrGoRotation() * Vector3.Forward, move.MoveDir) < Turned;
        if (move.IsRotateEnd)
        {
            body.MoveContext.ResetRotate();
            body.MoveGOContext.ResetRotate();
            return;
        }
        var rotation = ZMathExtension.LookRotation(move.MoveDir);
        body.MoveContext.SetAngleSpeedRotate(rotation, TurnSpeed, true);
        body.MoveGOContext.SetAngleSpeedRotate(rotation, TurnSpeed, true);
    }
}
