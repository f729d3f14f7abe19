using Halvor;
using Halvor.Table;
using Orvex.ZGame.DI;
using VeltEngine;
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

    public override bool InitConfig(InteractionActionConfigDataBase configData)
    {
        var config = (InteractionActionMoveBaseConfigData)configData;
        if (!config.TryGet(1, out var type))
            return false;
        config.MoveToPositionType = (EMoveToPositionType)type;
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
                var target = config.MoveToPositionType == EMoveToPositionType.WorldPosition ? config.CfgPosition : host + config.CfgPosition;
                data.TargetPos = Reach(character, target - position);
                data.MoveDir = character.GetLocalAttrVirtualRot() * Vector3.Forward;
                return true;
            case EMoveToPositionType.NpcTalkPosition:
                // Back, if he stands too near.
                var missing = ZGlobalMgr<Global>.Instance.NpcBePushedRange - (position - host).Length;
                var away = ZInteractionMgr.GetValidMoveDir(new Vector3(position.X - host.X, 0, position.Z - host.Z).Normalized, character);
                data.TargetPos = missing > ShortestStep ? Reach(character, away * missing) : position;
                data.MoveDir = new Vector3(host.X - data.TargetPos.X, 0, host.Z - data.TargetPos.Z).Normalized;
                return true;
            default:
                return false;
        }
    }
}
