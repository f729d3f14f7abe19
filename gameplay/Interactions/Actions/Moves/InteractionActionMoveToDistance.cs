/*
 * Finds a spot at a set distance from the host for the walk of the base class. OnInitConfig reads
 * the distance and how to measure and face; GetTargetPosByActionData compares the wanted distance
 * with the present one and passes the difference to Reach as a step. Its false result, for a
 * distance type it doesn't know, makes the base's check fail.
 */
using System.Globalization;
using DAraz;
using Orvex.ZGame.DI;
using Zproto;

namespace Orvex.ZGame.Interaction.Action;

/// <summary>Walks so near to the host, or so far away.</summary>
[RegisterService]
public sealed class InteractionActionMoveToDistance : InteractionActionLogicPlayerMoveBase
{
    public override EInteractionAction ActionType => EInteractionAction.EInteractionActionMoveToDistance;

    public override InteractionActionConfigDataBase NewConfigData() => new InteractionActionMoveBaseConfigData();

    public override InteractionActionDataBase NewData() => new InteractionActionMoveBaseData();

    protected override bool OnInitConfig(InteractionActionConfigDataBase configData)
    {
        var config = (InteractionActionMoveBaseConfigData)configData;
        if (!config.TryGet(1, out var type) || !float.TryParse(config.ActionParam[2], CultureInfo.InvariantCulture, out var distance) || config.ActionParam.Length < 4)
            return false;
        // Only the number 1 switches it on; other numbers and unreadable text leave it off.
        config.UseIkParam = config.TryGet(3, out var isUsed) && isUsed == 1;
        (config.MoveToDistanceType, config.Distance) = ((EMoveToDistanceType)type, distance);
        config.PosType = config.TryGet(4, out var place) ? (EPosType)place : default;
        config.MoveDirType = config.TryGet(5, out var facing) ? (EMoveDirType)facing : default;
        return true;
    }

    protected override bool GetTargetPosByActionData(InteractionActionMoveBaseData data, InteractionTemplate template, ZEntity character)
    {
        var config = (InteractionActionMoveBaseConfigData)data.ActionConfigData;
        var position = character.GetLocalAttrVirtualPos();
        var host = config.PosType switch
        {
            EPosType.EEntityPos => template.GetHostPosition(),
            EPosType.EEntityPosOffset => template.GetHostPosition() + template.InterCfg!.TriggerOffsets,
            _ => Vector3.Zero,
        };
        data.MoveDir = config.MoveDirType switch
        {
            EMoveDirType.EFaceToObj => ZInteractionMgr.Instance.GetValidMoveDir(host - position, character),
            EMoveDirType.ESameDir => template.GetHostRotation() * Vector3.Forward,
            _ => Vector3.Zero,
        };
        // The character's own offset is added to the table's distance: 1.5 with an offset of 0.2
        // gives 1.7.
        var wanted = config.Distance + (config.UseIkParam ? ZInteractionMgr.Instance.GetInteractionIKOffset(template.InterCfg!, character) : 0);
        var distance = (host - position).Length;
        // Every other type is refused before a target is set, though MoveDir has been written by
        // then.
        if (config.MoveToDistanceType is not (EMoveToDistanceType.ExactDistance or EMoveToDistanceType.InDistance))
        {
            ZDebug.LogError("invalid moveType:{0}, interactionCfgId={1}", config.MoveToDistanceType, template.InteractionCfgId);
            return false;
        }
        // With 2 wanted and a distance of 5 the step is 3 towards the host. At a distance of 1,
        // InDistance is content and stays, while ExactDistance steps 1 away. Equal distances give
        // a zero step.
        var way = distance >= wanted ? ZInteractionMgr.Instance.GetValidMoveDir((host - position).Normalized, character) * (distance - wanted)
            : config.MoveToDistanceType == EMoveToDistanceType.InDistance ? Vector3.Zero
            : ZInteractionMgr.Instance.GetValidMoveDir((position - host).Normalized, character) * (wanted - distance);
        data.TargetPos = Reach(character, way);
        return true;
    }
}
