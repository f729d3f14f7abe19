/*
 * Keeps a character in the looping sit pose and lets the input direction turn it on the seat.
 * OnBegin and SyncStageBegin both seat the character and hold the pose. Update starts one turn at
 * a time, sized by StepOf, and waits for the move type to change before it reads input again. How
 * far the character has turned is kept in the action's data, not in this service. OnEnd, which
 * OnAbort also runs, releases the pose and resets the move context.
 */
using Halvor;
using Halvor.Table;
using Orvex.Util;
using Orvex.ZAnim;
using Orvex.ZGame.DI;
using Zproto;

namespace Orvex.ZGame.Interaction.Action;

/// <summary>Stays seated until the player presses the key for standing up. The stick turns him in steps.</summary>
[RegisterService]
public sealed class InteractionActionSittingControl : InteractionActionLogicBase, IInteractionActionLogicUpdate
{
    public override EInteractionAction ActionType => EInteractionAction.EInteractionActionSittingControl;

    public override InteractionActionConfigDataBase NewConfigData() => new InteractionActionSittingControlConfigData();

    public override InteractionActionDataBase NewData() => new InteractionActionSittingControlData();

    /// <summary>
    /// Parameter 1 is required. Parameters 2 to 4 are required for ESitRotate only; the other types
    /// leave the three angles at 0.
    /// </summary>
    protected override bool OnInitConfig(InteractionActionConfigDataBase configData)
    {
        var config = (InteractionActionSittingControlConfigData)configData;
        if (!config.TryGet(1, out var type))
            return false;
        config.Type = (ESittingControlType)type;
        if (config.Type == ESittingControlType.ESitRotate)
        {
            if (!config.TryGetNumber(2, out var most) || !config.TryGetNumber(3, out var least) || !config.TryGetNumber(4, out var ignored))
                return false;
            (config.RotateMaxAngle, config.SingleRotateMinAngle, config.IgnoreRotateAngle) = (most, least, ignored);
        }
        config.CoolDown = ZGlobalMgr<Global>.Instance.StaticInteractionActionCooldown;
        return true;
    }

    public void Update(InteractionActionDataBase data, InteractionTemplate template, ZEntity character)
    {
        var (config, sitting) = ((InteractionActionSittingControlConfigData)data.ActionConfigData, (InteractionActionSittingControlData)data);
        if (sitting.IsRotating)
        {
            // The turn lasts as long as the virtual move type stays MoveSitRotate. The update that
            // sees it end still returns, so new input counts from the following one.
            sitting.IsRotating = character.GetLocalAttrVirtualMoveType() == EMoveType.MoveSitRotate;
            return;
        }
        // A character without player control yields the zero vector and so starts no turn. Y is
        // dropped because the turn is about the vertical axis only.
        var wish = ((character as PlayerEnt)?.PlayerCtrlComp?.GetInputDir() ?? default) with { Y = 0 };
        // The cooldown runs from the start of the last turn, not from its end.
        if (wish == Vector3.Zero || ZTimeUtils.FrameTime - sitting.LastRotateTime < config.CoolDown)
            return;
        var rotation = character.GetLocalAttrVirtualRot();
        // The sign tells the side, so the later steps must keep it.
        var turn = Vector3.SignedAngle((rotation * Vector3.Forward) with { Y = 0 }, wish, Vector3.Up);
        // The raw angle is tested before StepOf, which would otherwise raise a tiny deviation to a
        // full smallest step.
        if (MathF.Abs(turn) < config.IgnoreRotateAngle)
            return;
        // StepOf needs the sum before this turn, so RotatedAngle is raised only afterwards, and by
        // the limited step.
        turn = StepOf(config, sitting.RotatedAngle, turn);
        sitting.RotatedAngle += turn;
        character.MoveModuleComp?.MoveContext.SetSimpleRotate(Quaternion.Euler(0, rotation.EulerAngles.Y + turn, 0), true);
        character.SetLocalAttrVirtualMoveType(EMoveType.MoveSitRotate);
        (sitting.IsRotating, sitting.LastRotateTime) = (true, ZTimeUtils.FrameTime);
    }

    public override bool CanEnd(InteractionActionDataBase data, InteractionTemplate template, ZEntity character) => ((InteractionActionSittingControlData)data).IsEnd;

    protected override void OnEnd(InteractionActionDataBase data, InteractionTemplate template, ZEntity character)
    {
        HoldPose(character, false);
        CallLuaBridge.DispatchEvent(LuaEventDefine.ShowInteractionEndActionBtn, false);
        character.MoveModuleComp?.MoveContext.Reset();
    }

    protected override void OnAbort(InteractionActionDataBase data, InteractionTemplate template, ZEntity character) => OnEnd(data, template, character);

    /// <summary>Others may leave while they are seated.</summary>
    protected override void OnInteractionEnd(InteractionActionDataBase data, InteractionTemplate template, ZEntity character) => HoldPose(character, false);

    /// <summary>
    /// Takes the same seat and pose as OnBegin, but shows no button for standing up and leaves the
    /// IK type alone.
    /// </summary>
    public override void SyncStageBegin(InteractionActionDataBase data, InteractionTemplate template, ZEntity character)
    {
        HoldPose(character, true);
        Seat(template, character);
        character.SetInteractSitStage(EInteractSitStage.ELoop);
    }

    public override void SyncStageEnd(InteractionActionDataBase data, InteractionTemplate template, ZEntity character) => HoldPose(character, false);

    /// <summary>At least the smallest step, and no farther than the seat allows altogether.</summary>
    internal static float StepOf(InteractionActionSittingControlConfigData config, float before, float turn)
    {
        // With a smallest step of 15, a turn of 5 becomes 15 and a turn of -5 becomes -15.
        if (MathF.Abs(turn) < config.SingleRotateMinAngle)
            turn = turn > 0 ? config.SingleRotateMinAngle : -config.SingleRotateMinAngle;
        // The sum is limited, not the step: with a maximum of 60, 50 already turned and a turn of
        // 30, the sum 80 is cut to 60 and the step is 10. The result can thus be smaller than the
        // smallest step.
        return config.RotateMaxAngle == 0 ? turn : Math.Clamp(before + turn, -config.RotateMaxAngle, config.RotateMaxAngle) - before;
    }

    protected override void OnBegin(InteractionActionDataBase data, InteractionTemplate template, ZEntity character)
    {
        Seat(template, character);
        character.Model?.SetAttr(EAttrModelType.EModelAnimIKType, 0);
        character.SetInteractSitStage(EInteractSitStage.ELoop);
        HoldPose(character, true);
        CallLuaBridge.DispatchEvent(LuaEventDefine.ShowInteractionEndActionBtn, true);
    }

    static void Seat(InteractionTemplate template, ZEntity character)
    {
        // A seat position of zero means that there is none; the character then stays where it is
        // and only the animation changes.
        if (template.GetSitPosition() is var seat && seat != Vector3.Zero && character.MoveModuleComp is { } body)
        {
            character.SetLocalAttrVirtualTargetPos(seat);
            body.MoveComp.SimpleMove(seat, false, false, 0);
            body.MoveComp.SimpleMoveGo(false);
            DisableDynamicBoneOneFrame(character);
        }
        character.SetAttrAnimBase(AnimBaseData.Rent(EAnimBase.ESitLoop, -1, default, 0));
    }

    /// <summary>Gestures move only the upper body then, and the feet look for no ground.</summary>
    static void HoldPose(ZEntity character, bool isSeated)
    {
        // Without a model there are no flags to set, so both seating and leaving skip this
        // quietly.
        if (character.Model is not { } model)
            return;
        using var writer = AttrComponentUtil.GetWriterNotifyNo<ModelAttrActionInfoComponent>(model);
        (writer.Value.IsForceUpper, writer.Value.IsStopIK) = (isSeated, isSeated);
    }
}
