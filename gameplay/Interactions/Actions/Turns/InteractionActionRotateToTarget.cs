/*
 * Turns the character, the host or both, as the config says. OnBegin sets the character's rotation
 * in Turn and tells the host who begins to talk with it. LetGo, run on abort and at the
 * interaction's end, sends the host the event that closes the talk. Turn also handles seated
 * characters, who are put back on the seat in the sit loop.
 */
using Orvex.Utility;
using Orvex.ZAnim;
using Orvex.ZGame.DI;
using Orvex.ZGame.Rotate;
using Zproto;

namespace Orvex.ZGame.Interaction.Action;

/// <summary>Those who deal with each other turn to each other. The next action does not wait for it.</summary>
[RegisterService]
public class InteractionActionRotateToTarget : InteractionActionLogicBase
{
    public override EInteractionAction ActionType => EInteractionAction.EInteractionActionRotateToTarget;

    public sealed override InteractionActionConfigDataBase NewConfigData() => new InteractionActionRotateConfigData();

    /// <summary>
    /// Parameters 1 and 2 are required. Without 3, RotateType keeps the enum's zero value; unless 4
    /// is 1, MoveType stays MoveRotate.
    /// </summary>
    protected override bool OnInitConfig(InteractionActionConfigDataBase configData)
    {
        var config = (InteractionActionRotateConfigData)configData;
        if (!config.TryGet(1, out var character))
            return false;
        config.IsCharRotate = character == 1;
        if (!config.TryGet(2, out var host))
            return false;
        config.IsObjRotate = host == 1;
        if (config.TryGet(3, out var type))
            config.RotateType = (ERotateType)type;
        if (config.TryGet(4, out var isSitting) && isSitting == 1)
            config.MoveType = EMoveType.MoveSitRotate;
        return true;
    }

    protected override void OnAbort(InteractionActionDataBase data, InteractionTemplate template, ZEntity character) => LetGo(data, template, character);

    protected override void OnInteractionEnd(InteractionActionDataBase data, InteractionTemplate template, ZEntity character) => LetGo(data, template, character);

    public override void SyncStageBegin(InteractionActionDataBase data, InteractionTemplate template, ZEntity character) => Begin(data, template, character);

    protected override void OnBegin(InteractionActionDataBase data, InteractionTemplate template, ZEntity character)
    {
        var config = (InteractionActionRotateConfigData)data.ActionConfigData;
        // A rider is not turned, but the host still is if the config asks for it.
        if (config.IsCharRotate && !character.IsRiding)
            Turn(config, template, character);
        if (!config.IsObjRotate)
            return;
        ZNpcBehaviourMgr.Instance.SwitchNpcState(template.Host);
        template.Host?.FireEvent(EEventLocalType.NpcBeginTalk, character.Uuid);
    }

    static void Turn(InteractionActionRotateConfigData config, InteractionTemplate template, ZEntity character)
    {
        var way = template.GetHostPosition() - character.GetLocalAttrVirtualPos();
        // Without this, a host standing higher or lower would tilt the character.
        way.Y = 0;
        // With the host at (3, 2, 4) and the character at the origin, way is (3, 0, 4):
        // FaceToTarget looks along (0.6, 0, 0.8) and BackToTarget along (-0.6, 0, -0.8). The other
        // two named cases follow the host's rotation, wherever the character stands.
        var rotation = ZMathExtension.LookRotation(config.RotateType switch
        {
            ERotateType.FaceToTarget => way.Normalized,
            ERotateType.BackToTarget => -way.Normalized,
            ERotateType.SameDirection => template.GetHostRotation() * Vector3.Forward,
            ERotateType.OppositeDirection => template.GetHostRotation() * Vector3.Back,
            _ => Vector3.Zero,
        });
        character.SetLocalAttrVirtualRot(rotation);
        // The target gets the same rotation, so that no older target is left to turn to.
        character.SetLocalAttrVirtualTargetRot(rotation);
        character.SetLocalAttrVirtualMoveType(config.MoveType);
        if (config.MoveType != EMoveType.MoveSitRotate)
            return;
        character.SetInteractSitStage(EInteractSitStage.ELoop);
        // A seat position of zero means no seat; the stage is then already ELoop, but neither
        // place nor animation changes.
        if (template.GetSitPosition() is var seat && seat != Vector3.Zero && character.MoveModuleComp is { } body)
        {
            body.MoveComp.SimpleMove(seat, false, false, 0);
            body.MoveComp.SimpleMoveGo(false);
            DisableDynamicBoneOneFrame(character);
            character.SetAttrAnimBase(AnimBaseData.Rent(EAnimBase.ESitLoop, -1, default, 0));
        }
    }

    /// <summary>When others leave, the host still has time for the player.</summary>
    static void LetGo(InteractionActionDataBase data, InteractionTemplate template, ZEntity character)
    {
        // The player's own leaving always ends the talk. If somebody else leaves while the
        // player's uuid is still in the set, no event is sent; if it is not, the host is released.
        if (((InteractionActionRotateConfigData)data.ActionConfigData).IsObjRotate && (character.IsPlayer || !template.InteractionCharUuidSet.Contains(ZEntityMgr.Instance.PlayerUuid)))
            template.Host?.FireEvent(EEventLocalType.NpcEndTalk);
    }
}
