/*
 * Works out the spot and facing for a walk that the base class carries out. OnInitConfig reads the
 * kind of target and perhaps a position; GetTargetPosByActionData, which the base calls through
 * Find, turns them into TargetPos and MoveDir. For a talk the spot is the present place, with a
 * step back if needed.
 */
using Halvor;
using Halvor.Table;
using Orvex.ZGame.DI;
using Zproto;

namespace Orvex.ZGame.Interaction.Action;

/// <summary>Walks to a place, or to where one stands well for a talk.</summary>
[RegisterService]
public sealed class InteractionActionLogicMoveToPosition : InteractionActionLogicPlayerMoveBase
{
    /// <summary>Nobody takes a step that is shorter.</summary>
    const float ShortestStep = 0.15f;

    public override EInteractionAction ActionType => EInteractionAction.EInteractionActionMoveToPosition;

    public override InteractionActionConfigDataBase NewConfigData() => new InteractionActionMoveBaseConfigData();

    public override InteractionActionDataBase NewData() => new InteractionActionMoveBaseData();

    protected override bool OnInitConfig(InteractionActionConfigDataBase configData)
    {
        var config = (InteractionActionMoveBaseConfigData)configData;
        if (!config.TryGet(1, out var type))
            return false;
        config.MoveToPositionType = (EMoveToPositionType)type;
        // Five entries are the action's number, the type and three coordinates. With fewer,
        // CfgPosition stays zero, so a relative target is the host's own position.
        if (config.ActionParam.Length >= 5)
            config.CfgPosition = config.PlaceAt(2);
        return true;
    }

    protected override bool GetTargetPosByActionData(InteractionActionMoveBaseData data, InteractionTemplate template, ZEntity character)
    {
        var config = (InteractionActionMoveBaseConfigData)data.ActionConfigData;
        var position = character.GetLocalAttrVirtualPos();
        var host = template.GetHostPosition();
        switch (config.MoveToPositionType)
        {
            case EMoveToPositionType.TargetRelativePosition or EMoveToPositionType.WorldPosition:
                data.TargetPos = config.MoveToPositionType == EMoveToPositionType.WorldPosition ? config.CfgPosition : host + config.CfgPosition;
                data.MoveDir = character.GetLocalAttrVirtualRot() * Vector3.Forward;
                return true;
            case EMoveToPositionType.NpcTalkPosition:
                // Back, if he stands too near.
                var missing = ZGlobalMgr<Global>.Instance.NpcBePushedRange - (position - host).Length;
                // With a range of 2 and a distance of 1.5, 0.5 is missing and he steps back that
                // far; at 1.9 only 0.1 is missing and he stays. Beyond the range the value is
                // negative, so he stays as well.
                data.TargetPos = missing > ShortestStep ? Reach(character, WayFrom(host, character) * missing) : position;
                // Taken from the new spot, so TargetPos must be set first; without the height he
                // looks level.
                data.MoveDir = new Vector3(host.X - data.TargetPos.X, 0, host.Z - data.TargetPos.Z).Normalized;
                return true;
            default:
                return false;
        }
    }

    /// <summary>The player steps back in a way that his stick could send him.</summary>
    static Vector3 WayFrom(Vector3 host, ZEntity character)
    {
        var away = character.GetLocalAttrVirtualPos() - host;
        if ((character as PlayerEnt)?.PlayerCtrlComp is not { } control)
            return ZInteractionMgr.Instance.GetValidMoveDir((away with { Y = 0 }).Normalized, character);
        float[] pushes = [-1, 0, 1];
        // Of the nine stick positions, the one whose direction has the largest dot product with
        // away wins.
        return pushes.SelectMany(x => pushes.Select(y => control.GetInputDir(x, y))).MaxBy(way => Vector3.Dot(way, away));
    }
}
